# Draws by itself what glows, for a camera that looks for it. The materials' values are those of their own shaders.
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
    // A little nearer than it is: the depth that it is compared with is its own, but of a finer picture.
    vec3 way = Eye - v.position;
    v.position += way * min(_Forward / length(way), 0.5);
}
