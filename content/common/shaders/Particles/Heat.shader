# Hot air: invisible itself, but distorts the picture behind it, if the quality is high enough.
kind unlit
queue transparent
blend alpha
depth test
sides both
tag RenderType Distortion
texture _MainTex
float _Heat 1
---
void surface(inout Surface s) {
    discard;
}
