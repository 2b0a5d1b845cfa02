# Draws by itself what glows, for a camera that looks for it. The materials' values are those of their own shaders.
kind unlit
queue transparent
blend additive
depth none
sides both
tag RenderType Glow
color _Color 1 1 1 1
texture _MainTex
---
void surface(inout Surface s) {
    vec4 paint = paint(_MainTex, s.uv) * _Color;
    s.albedo *= paint.rgb;
    s.alpha *= paint.a;
}
