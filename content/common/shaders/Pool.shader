# Still, dark water that reflects the sky, or the scene if a PlaneReflection provides that picture ("_OpenRef"). A Wave
# spreads up to three rings on it: their centres, radii and widths.
kind unlit
queue geometry+20
color _Color 0.05 0.14 0.26 1
color _WaterColor 1 1 1 1
texture _ReflectionTex
float _OpenRef 0
float _SkyBoxRate 0
float _UseWave 0
float _DistanceFactor 250
float _TimeFactor -10
float _TotalFactor 100
float _WaveWidth 0.005
vector _StartPosX 0.5 0.5 0.5 0
vector _StartPosY 0.5 0.5 0.5 0
vector _CurWaveDis 0 0 0 0
---
vec2 ring(vec2 uv, float x, float y, float radius) {
    vec2 way = uv - vec2(x, y);
    float far = length(way);
    float near = clamp(1.0 - abs(far - radius) / _WaveWidth, 0.0, 1.0);
    float fading = clamp(1.0 - radius * 5.0, 0.0, 1.0);
    return way / max(far, 0.001) * (sin(far * _DistanceFactor + Time * _TimeFactor) * near * fading);
}

void surface(inout Surface s) {
    vec2 p = s.position.xz;
    vec2 slope = 0.12 * vec2(sin(p.x * 1.7 + p.y * 0.9 + Time * 0.8), sin(p.y * 1.9 - p.x * 0.7 - Time * 0.6));
    if (_UseWave > 0.0)
        slope += (ring(s.uv, _StartPosX.x, _StartPosY.x, _CurWaveDis.x) + ring(s.uv, _StartPosX.y, _StartPosY.y, _CurWaveDis.y)
            + ring(s.uv, _StartPosX.z, _StartPosY.z, _CurWaveDis.z)) * (_TotalFactor * 0.01);
    vec3 normal = normalize(vec3(slope.x * 0.1, 1.0, slope.y * 0.1));

    vec3 mirrored = mix(SkyHorizon.rgb, SkyTop.rgb, max(reflect(-s.view, normal).y, 0.0));
    mirrored = mix(mirrored, vec3(0.04, 0.07, 0.2), _SkyBoxRate);
    if (_OpenRef > 0.0)
        mirrored = texture(_ReflectionTex, gl_FragCoord.xy / Picture.xy + slope * 0.012).rgb;
    float share = 0.25 + 0.75 * pow(1.0 - max(dot(normal, s.view), 0.0), 2.0);
    float crest = max(slope.x + slope.y, 0.0);
    s.albedo = mix(_Color.rgb * _WaterColor.rgb, mirrored, share) + mirrored * (crest * 0.25);
}
