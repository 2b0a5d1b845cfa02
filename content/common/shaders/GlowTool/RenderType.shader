# Draws only glowing objects, for the glow camera. The materials' values are those of their own shaders.
kind unlit
queue transparent
blend additive
depth test
sides both
tag RenderType Glow
color _Color 1 1 1 1
texture _MainTex
float _Forward 0.4
---
void surface(inout Surface s) {
    vec4 paint = paint(_MainTex, s.uv) * _Color;
    s.albedo *= paint.rgb;
    s.alpha *= paint.a;
}
--- vertex
void vertex(inout Vertex v) {
    // Moved a little towards the camera, since it is compared with the depth of a picture with a higher resolution.
    vec3 way = Eye - v.position;
    v.position += way * min(_Forward / length(way), 0.5);
}
