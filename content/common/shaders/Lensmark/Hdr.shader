# Reduces a picture's size: each pixel is the average of four samples.
kind post
texture _MainTex
vector _texelSize 0 0 0 0
---
void surface(inout Surface s) {
    vec2 t = _texelSize.xy;
    s.albedo = 0.25 * (paint(_MainTex, s.uv + t).rgb + paint(_MainTex, s.uv - t).rgb
        + paint(_MainTex, s.uv + vec2(t.x, -t.y)).rgb + paint(_MainTex, s.uv - vec2(t.x, -t.y)).rgb);
}
