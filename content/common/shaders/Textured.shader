# Like Painted, with a texture multiplied by the vertex colours.
kind surface
color _Color 1 1 1 1
color _SceneColor 1 1 1 1
color _Emission 0 0 0 1
color _GlowColor 0 0 0 1
texture _MainTex
float _Rim 0.6
float _Gloss 0.08
float _Brightness 1
---
void surface(inout Surface s) {
    vec4 paint = paint(_MainTex, s.uv * _MainTex_ST.xy + _MainTex_ST.zw) * _Color;
    s.albedo *= paint.rgb * _SceneColor.rgb * _Brightness;
    s.alpha *= paint.a;
    s.emission = _Emission.rgb + _GlowColor.rgb;
    s.rim = _Rim * _Brightness;
    s.gloss = _Gloss * _Brightness;
}
