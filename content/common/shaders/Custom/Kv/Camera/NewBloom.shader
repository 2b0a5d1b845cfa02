# Blurs a picture: pass 0 copies it, 2 blurs from top to bottom and 3 from side to side.
kind post
texture _MainTex
float _BlurSize 1
---
void surface(inout Surface s) {
    vec2 way = Pass == 2 ? vec2(0.0, 1.0) : vec2(1.0, 0.0);
    way *= Pass < 2 ? 0.0 : _BlurSize;
    way /= vec2(textureSize(_MainTex, 0));
    vec3 sum = paint(_MainTex, s.uv).rgb * 0.294;
    sum += (paint(_MainTex, s.uv + way * 1.4).rgb + paint(_MainTex, s.uv - way * 1.4).rgb) * 0.235;
    sum += (paint(_MainTex, s.uv + way * 3.3).rgb + paint(_MainTex, s.uv - way * 3.3).rgb) * 0.118;
    s.albedo = sum;
    s.alpha = 1.0;
}
