# Post-processing of a battle's picture, with a pass for each step: 0 reduces its size, 2 and 3 blur vertically and
# horizontally, 4 to 6 add the bloom of bright areas ("_Bloom") and of glowing objects ("_Bloom2"), 7 applies a radial
# blur, 8 distorts the picture behind hot air.
kind post
texture _MainTex

# The colours of the bloom: contrast around a middle value, and saturation.
float _Contrast 1
float _ContrastAvgColor 0.5
float _Saturation 1
float _BlurSize 1

texture _Bloom
float _BloomTransparency 0.3
float _ContrastBloom 1
float _ContrastAvgColorBloom 0
texture _Bloom2
float _GlowAdd 1
texture _Vignette
float _VignetteAlpha 0

texture _MotionBlurTex
float _MotionBlurScreenPosX 0.5
float _MotionBlurScreenPosY 0.5
float _MotionBlurPower 0.1
float _MotionBlurRange 1.5
float _MotionBlurLum 0.01
float _MotionBlurResidueTime 1
float _OpenMotionBlur 0

texture _DistortionMaskTex
texture _DistortionNoiseTex
float _DistortionHeatTime 0.08
float _DistortionHeatForce 0.013
---
vec3 around(vec2 uv, vec2 way) {
    return paint(_MainTex, uv + way).rgb + paint(_MainTex, uv - way).rgb;
}

vec3 small(vec2 uv) {
    vec2 texel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec3 c = 0.25 * (around(uv, texel) + around(uv, vec2(texel.x, -texel.y)));
    c = mix(vec3(dot(c, vec3(0.25, 0.6, 0.15))), c, _Saturation);
    return max(mix(vec3(_ContrastAvgColor), c, _Contrast), 0.0);
}

vec3 blurred(vec2 uv, vec2 way) {
    way *= _BlurSize / vec2(textureSize(_MainTex, 0));
    return paint(_MainTex, uv).rgb * 0.294 + around(uv, way * 1.4) * 0.235 + around(uv, way * 3.3) * 0.118;
}

// Adds light to dark colours; white ones stay as they are.
vec3 addLight(vec3 color, vec3 light) {
    return color + light * (1.0 - clamp(color, 0.0, 1.0));
}

vec3 bloom(vec2 uv) {
    vec3 light = paint(_Bloom, uv).rgb;
    return max(mix(vec3(_ContrastAvgColorBloom), light, _ContrastBloom), 0.0) * _BloomTransparency;
}

vec3 darkEdges(vec3 color, vec2 uv) {
    return color * mix(vec3(1.0), paint(_Vignette, uv).rgb, _VignetteAlpha);
}

vec3 outwards(vec2 uv) {
    vec2 way = uv - vec2(_MotionBlurScreenPosX, _MotionBlurScreenPosY);
    vec2 size = vec2(textureSize(_MainTex, 0));
    float strength = max(_MotionBlurResidueTime, _OpenMotionBlur);
    float share = clamp(length(way * vec2(size.x / size.y, 1.0)) * _MotionBlurRange, 0.0, 1.0) * strength;
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 6; i++)
        sum += paint(_MotionBlurTex, uv - way * (_MotionBlurPower * strength * float(i) / 5.0)).rgb;
    return mix(paint(_MainTex, uv).rgb, sum / 6.0 * (1.0 + _MotionBlurLum), share);
}

vec3 trembling(vec2 uv) {
    float heat = min(paint(_DistortionMaskTex, uv).r, 1.0);
    vec2 noise = paint(_DistortionNoiseTex, fract(uv * 3.0 - vec2(0.0, Time * _DistortionHeatTime * 5.0))).rg - 0.5;
    return paint(_MainTex, uv + noise * (heat * _DistortionHeatForce)).rgb;
}

void surface(inout Surface s) {
    if (Pass == 0)
        s.albedo = small(s.uv);
    else if (Pass == 2)
        s.albedo = blurred(s.uv, vec2(0.0, 1.0));
    else if (Pass == 3)
        s.albedo = blurred(s.uv, vec2(1.0, 0.0));
    else if (Pass == 4)
        s.albedo = darkEdges(addLight(paint(_MainTex, s.uv).rgb, bloom(s.uv)), s.uv);
    else if (Pass == 5)
        s.albedo = addLight(paint(_MainTex, s.uv).rgb, paint(_Bloom2, s.uv).rgb * _GlowAdd);
    else if (Pass == 6)
        s.albedo = darkEdges(addLight(paint(_MainTex, s.uv).rgb, bloom(s.uv) + paint(_Bloom2, s.uv).rgb * _GlowAdd), s.uv);
    else if (Pass == 7)
        s.albedo = outwards(s.uv);
    else if (Pass == 8)
        s.albedo = trembling(s.uv);
    s.alpha = 1.0;
}
