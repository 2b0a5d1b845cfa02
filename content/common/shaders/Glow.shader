# Emits light brighter than white, which causes bloom.
kind unlit
tag RenderType Glow
color _Color 1 1 1 1
float _Brightness 2.2
---
void surface(inout Surface s) {
    // Brightest where the surface faces the camera, and closer to its own colour at the edges.
    float middle = max(dot(s.normal, s.view), 0.0);
    s.albedo *= _Color.rgb * _Brightness * (0.6 + 0.6 * middle * middle);
}
