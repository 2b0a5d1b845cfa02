# Flat, distant ground: only vertex colours, without rim light or gloss, since it fills most of a picture.
kind surface
color _Color 1 1 1 1
color _GroundColor 1 1 1 1
---
void surface(inout Surface s) {
    s.albedo *= _Color.rgb * _GroundColor.rgb;
}
