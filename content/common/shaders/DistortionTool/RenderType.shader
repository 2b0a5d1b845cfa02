# Draws how hot the air is, for a camera that looks for it. The materials' values are those of "Particles/Heat".
kind unlit
queue transparent
blend additive
depth none
sides both
tag RenderType Distortion
texture _MainTex
float _Heat 1
---
void surface(inout Surface s) {
    s.alpha *= paint(_MainTex, s.uv).a;
    s.albedo = vec3(_Heat);
}
