# Adds the glow to the picture.
kind post
texture _MainTex
texture _MainTex1
---
void surface(inout Surface s) {
    s.albedo = paint(_MainTex, s.uv).rgb + paint(_MainTex1, s.uv).rgb;
}
