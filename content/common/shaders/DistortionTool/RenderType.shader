# Draws the heat of the air for the distortion camera. The materials' values are those of "Particles/Heat".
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
    // Moved a little towards the camera, since it is compared with the depth of a picture with a higher resolution.
    vec3 way = Eye - v.position;
    v.position += way * min(_Forward / length(way), 0.5);
}
