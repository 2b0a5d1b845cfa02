# Shines by itself, brighter than white, and lights up the air around it.
kind unlit
tag RenderType Glow
color _Color 1 1 1 1
float _Brightness 2.2
---
void surface(inout Surface s) {
    // Facing the eye it is hottest, towards its edges it keeps its colour.
    float middle = max(dot(s.normal, s.view), 0.0);
    s.albedo *= _Color.rgb * _Brightness * (0.6 + 0.6 * middle * middle);
}
