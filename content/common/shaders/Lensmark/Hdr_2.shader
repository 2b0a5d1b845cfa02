# Blurs along "_scaler": a size of the glow has a material of its own.
kind post
texture _MainTex
vector _scaler 1 0 0 0
---
void surface(inout Surface s) {
    vec2 way = _scaler.xy / vec2(textureSize(_MainTex, 0));
    vec3 sum = paint(_MainTex, s.uv).rgb * 0.294;
    sum += (paint(_MainTex, s.uv + way * 1.4).rgb + paint(_MainTex, s.uv - way * 1.4).rgb) * 0.235;
    s.albedo = sum + (paint(_MainTex, s.uv + way * 3.3).rgb + paint(_MainTex, s.uv - way * 3.3).rgb) * 0.118;
}
