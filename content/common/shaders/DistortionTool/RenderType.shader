# Draws how hot the air is, for a camera that looks for it. The materials' values are those of "Particles/Heat".
kind unlit
queue transparent
blend additive
depth test
sides both
tag RenderType Distortion
texture _MainTex
float _Forward 0.4
float _Heat 1
---
void surface(inout Surface s) {
    s.alpha *= paint(_MainTex, s.uv).a;
    s.albedo = vec3(_Heat);
}
--- vertex
void vertex(inout Vertex v) {
    // A little nearer than it is: the depth that it is compared with is its own, but of a finer picture.
    vec3 way = Eye - v.position;
    v.position += way * min(_Forward / length(way), 0.5);
}
