# Living figures: like Painted, with brighter edges that stand out from the ground, and a glow for the moment of a hit.
# _SideColor marks friends and opponents.
kind surface
color _Color 1 1 1 1
color _GlowColor 0 0 0 1
color _SideColor 0 0 0 0
float _Rim 1.5
float _Gloss 0.08
float _BrightForColorMask 1
float _Brightness 1
---
void surface(inout Surface s) {
    s.albedo *= _Color.rgb * (_BrightForColorMask * _Brightness);
    float edge = 1.0 - max(dot(s.normal, s.view), 0.0);
    s.emission = _GlowColor.rgb + _SideColor.rgb * (_SideColor.a * edge * edge * edge);
    s.rim = _Rim * _Brightness;
    s.gloss = _Gloss * _Brightness;
}
