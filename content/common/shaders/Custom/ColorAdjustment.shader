# Shifts the colours of a picture.
kind post
texture _MainTex
vector _Amounts 0 0 0 0
---
void surface(inout Surface s) {
    s.albedo = max(paint(_MainTex, s.uv).rgb * (1.0 + _Amounts.rgb) * (1.0 + _Amounts.a), 0.0);
    s.alpha = 1.0;
}
