# Blurs the light of glowing objects: passes 0 and 1 in wide steps of "_Offset" texels, 2 and 3 quickly.
kind post
texture _MainTex
float _Offset 1
float _BlurSize 1
---
vec3 around(vec2 uv, vec2 way) {
    return paint(_MainTex, uv + way).rgb + paint(_MainTex, uv - way).rgb;
}

void surface(inout Surface s) {
    vec2 way = (Pass == 0 || Pass == 3 ? vec2(1.0, 0.0) : vec2(0.0, 1.0)) / vec2(textureSize(_MainTex, 0));
    vec3 middle = paint(_MainTex, s.uv).rgb;
    if (Pass < 2) {
        way *= _Offset;
        s.albedo = middle * 0.227 + around(s.uv, way) * 0.195 + around(s.uv, way * 2.0) * 0.122
            + around(s.uv, way * 3.0) * 0.054 + around(s.uv, way * 4.0) * 0.0155;
    } else {
        s.albedo = middle * 0.4 + around(s.uv, way * _BlurSize) * 0.3;
    }
    s.alpha = 1.0;
}
