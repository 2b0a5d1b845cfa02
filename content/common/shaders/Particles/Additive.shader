# Fire, sparks, magic: adds light to the background and darkens that a little, to stay visible on pale stone.
kind unlit
tag RenderType Glow
queue transparent+10
blend additive
depth test
sides both
color _Color 1 1 1 1
texture _MainTex
float _Forward 0.4
float _Brightness 1.5
float _Cover 0.9
---
void surface(inout Surface s) {
    vec4 paint = paint(_MainTex, s.uv * _MainTex_ST.xy + _MainTex_ST.zw) * _Color;
    s.albedo *= paint.rgb * _Brightness;
    s.alpha *= paint.a;
    s.cover = _Cover;
}
--- vertex
void vertex(inout Vertex v) {
    // Moved a little towards the camera, so that the ground doesn't cut it off in a straight line.
    vec3 way = Eye - v.position;
    v.position += way * min(_Forward / length(way), 0.5);
}
