# Fills a sprite with the HP from the left, followed by the shield. The rest stays transparent.
kind widget
queue transparent
blend alpha
depth none
sides both
texture _MainTex
texture _HpTex
texture _ShieldTex
color _HpCol 1 1 1 1
color _ShieldCol 1 1 1 1
float _Hp 1
float _Shield 0
# Whether the shield reaches the bar's end.
float _IsOver 0
# The sprite's rectangle in _MainTex.
float _WidthRate 1
float _HeightRate 1
float _XOffset 0
float _YOffset 0
---
void surface(inout Surface s) {
    vec2 at = (s.uv - vec2(_XOffset, _YOffset)) / vec2(_WidthRate, _HeightRate);
    float end = _IsOver > 0.5 ? 1.0 : _Hp + _Shield;
    // The textures are as high as the bar and repeat along it.
    vec2 fill = vec2(fract(at.x * 12.0), at.y);
    // The sprite's colour applies to the HP only.
    s.albedo = at.x < _Hp ? s.albedo * paint(_HpTex, fill).rgb * _HpCol.rgb : paint(_ShieldTex, fill).rgb * _ShieldCol.rgb;
    s.alpha *= paint(_MainTex, s.uv).a * (at.x < end ? 1.0 : 0.0);
}
