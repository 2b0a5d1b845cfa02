# Whoever lives: as Painted, with edges that stand out from the ground, and a light of its own for the moment of a hit.
kind surface
color _Color 1 1 1 1
color _GlowColor 0 0 0 1
float _Rim 1.5
float _Gloss 0.08
float _BrightForColorMask 1
---
void surface(inout Surface s) {
    s.albedo *= _Color.rgb * _BrightForColorMask;
    s.emission = _GlowColor.rgb;
    s.rim = _Rim;
    s.gloss = _Gloss;
}
