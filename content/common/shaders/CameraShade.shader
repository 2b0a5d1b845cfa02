# One colour over the whole picture. _Alpha is its opacity.
kind unlit
queue overlay
blend alpha
depth none
sides both
color _Color 0.03 0.02 0.08 1
float _Alpha 0
---
void surface(inout Surface s) {
    s.albedo = _Color.rgb;
    s.alpha = _Alpha;
}
