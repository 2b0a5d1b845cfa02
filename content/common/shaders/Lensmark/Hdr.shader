# Makes a picture smaller: the mean of four places around each.
kind post
texture _MainTex
vector _texelSize 0 0 0 0
---
void surface(inout Surface s) {
    vec2 t = _texelSize.xy;
    s.albedo = 0.25 * (paint(_MainTex, s.uv + t).rgb + paint(_MainTex, s.uv - t).rgb
        + paint(_MainTex, s.uv + vec2(t.x, -t.y)).rgb + paint(_MainTex, s.uv - vec2(t.x, -t.y)).rgb);
}
