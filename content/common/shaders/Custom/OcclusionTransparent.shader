# Makes a painted object transparent, so that it doesn't hide what is behind it. _Color's alpha is its opacity.
kind surface
queue transparent
blend alpha
color _Color 1 1 1 0.5
---
void surface(inout Surface s) {
    s.albedo *= _Color.rgb;
    s.alpha = _Color.a;
}
