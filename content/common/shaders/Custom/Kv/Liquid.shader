# Fills a sprite with a moving liquid with bubbles. The part above it is dark.
kind widget
queue transparent
blend alpha
depth none
sides both
texture _MainTex
texture _BubbleTex
float _IsLiquid 1
float _Hight 0.5
# The sprite's rectangle in _MainTex.
float _WidthRate 1
float _HeightRate 1
float _XOffset 0
float _YOffset 0
---
// Rising bubbles in some cells of a grid.
float bubbles(vec2 at, float size, float speed) {
    vec2 grid = vec2(at.x + sin(at.y * 9.0 + Time) * 0.02, at.y - Time * speed) * size;
    vec2 cell = floor(grid);
    float chance = fract(sin(dot(cell, vec2(12.9, 78.2))) * 43758.5);
    return paint(_BubbleTex, fract(grid)).a * step(0.7, chance);
}

void surface(inout Surface s) {
    vec4 color = paint(_MainTex, s.uv);
    s.alpha *= color.a;
    vec2 at = (s.uv - vec2(_XOffset, _YOffset)) / vec2(_WidthRate, _HeightRate);
    float full = _Hight + sin(at.x * 9.0 + Time * 2.6) * 0.018 + sin(at.x * 5.0 - Time * 1.7) * 0.014;
    float below = smoothstep(0.0, 0.012, full - at.y);
    float rim = smoothstep(0.05, 0.01, abs(full - 0.02 - at.y));
    float foam = bubbles(at, 5.0, 0.2) * 0.6 + bubbles(at + 0.37, 8.0, 0.12) * 0.4;
    vec3 dark = color.rgb * 0.28;
    vec3 liquid = s.albedo * (0.65 + 0.5 * at.y) * (0.6 + 0.4 * color.rgb);
    liquid += (foam * 0.6 + rim * 0.45) * below;
    s.albedo = _IsLiquid > 0.5 ? mix(dark, liquid, below) : s.albedo * color.rgb;
}
