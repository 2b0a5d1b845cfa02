# Keeps only the bright parts of a picture.
kind post
texture _MainTex
---
void surface(inout Surface s) {
    vec3 c = paint(_MainTex, s.uv).rgb;
    float peak = max(c.r, max(c.g, c.b));
    s.albedo = c * (max(peak - 0.9, 0.0) / max(peak, 0.001));
}
