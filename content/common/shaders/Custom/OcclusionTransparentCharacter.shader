# The same for figures, whose edges stay bright so that they remain recognisable.
kind surface
queue transparent
blend alpha
color _Color 1 1 1 0.5
float _Rim 0.9
---
void surface(inout Surface s) {
    s.albedo *= _Color.rgb;
    s.alpha = _Color.a;
    s.rim = _Rim;
}
