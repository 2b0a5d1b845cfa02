# Hot air: nothing by itself, but where the picture is good enough, what stands behind it trembles.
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
