# The default surface: vertex colours with soft lighting.
kind surface
color _Color 1 1 1 1
color _SceneColor 1 1 1 1
color _Emission 0 0 0 1
color _GlowColor 0 0 0 1
float _Rim 0.6
float _Gloss 0.08
float _Brightness 1
---
void surface(inout Surface s) {
    s.albedo *= _Color.rgb * _SceneColor.rgb * _Brightness;
    s.alpha *= _Color.a;
    s.emission = _Emission.rgb + _GlowColor.rgb;
    s.rim = _Rim * _Brightness;
    s.gloss = _Gloss * _Brightness;
}
