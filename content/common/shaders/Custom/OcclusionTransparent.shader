# Lets one see what is behind a painted thing: _Color's alpha says how much of it is left.
kind surface
queue transparent
blend alpha
color _Color 1 1 1 0.5
---
void surface(inout Surface s) {
    s.albedo *= _Color.rgb;
    s.alpha = _Color.a;
}
