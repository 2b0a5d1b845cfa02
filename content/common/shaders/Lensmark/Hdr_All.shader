# Combines the sizes of the glow.
kind post
texture _MainTex
texture _MainTex1
texture _MainTex2
texture _MainTex3
---
void surface(inout Surface s) {
    s.albedo = 0.25 * (paint(_MainTex, s.uv).rgb + paint(_MainTex1, s.uv).rgb + paint(_MainTex2, s.uv).rgb + paint(_MainTex3, s.uv).rgb);
}
