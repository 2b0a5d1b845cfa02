# Smoke, dust, leaves in the air: covers what is behind it.
kind unlit
queue transparent
blend alpha
depth test
sides both
color _Color 1 1 1 1
texture _MainTex
float _Forward 0.4
---
void surface(inout Surface s) {
    vec4 paint = paint(_MainTex, s.uv * _MainTex_ST.xy + _MainTex_ST.zw) * _Color;
    s.albedo *= paint.rgb;
    s.alpha *= paint.a;
}
--- vertex
void vertex(inout Vertex v) {
    // Moved a little towards the camera, so that the ground doesn't cut it off in a straight line.
    vec3 way = Eye - v.position;
    v.position += way * min(_Forward / length(way), 0.5);
}
