# Darkness with a hole, either a picture, a rectangle or a circle. Positions are shares of the widget, from the lower
# left.
kind widget
queue transparent
blend alpha
depth none
sides both
# The rectangle's edges; for a circle, _left and _right are its centre.
float _left 0
float _right 0
float _top 0
float _bottom 0
float _IsCircle 0
# Without a picture, the whole shape is open.
float _HaveImageMask 0
texture _ImageMask
# The picture's rectangle in its texture. _XOffset is also the circle's radius, as a share of the widget's height.
float _IsSprite 0
float _WidthRate 1
float _HeightRate 1
float _XOffset 0
float _YOffset 0
# Borders of a sliced picture that aren't stretched, as shares of the picture and of the hole: left, right, top, bottom.
float _IsSimpleOrFilledType 1
vector _BorderSourceRate
vector _BorderTargetRate
---
float unstretch(float at, float sourceLow, float sourceHigh, float low, float high) {
    if (at < low) return at * sourceLow / low;
    if (at > 1.0 - high) return 1.0 - (1.0 - at) * sourceHigh / high;
    return mix(sourceLow, 1.0 - sourceHigh, (at - low) / max(1.0 - low - high, 0.0001));
}

float circle(vec2 at) {
    vec2 pixel = fwidth(at);
    vec2 way = at - vec2(_left, _right);
    way.x *= pixel.y / pixel.x;
    return 1.0 - smoothstep(_XOffset - pixel.y, _XOffset + pixel.y, length(way));
}

float picture(vec2 at) {
    vec2 part = (at - vec2(_left, _top)) / vec2(_right - _left, _bottom - _top);
    vec2 inside = step(vec2(0.0), part) * step(part, vec2(1.0));
    vec4 from = _BorderSourceRate;
    vec4 to = _BorderTargetRate;
    if (_IsSimpleOrFilledType < 0.5)
        part = vec2(unstretch(part.x, from.x, from.y, to.x, to.y), unstretch(part.y, from.w, from.z, to.w, to.z));
    part = clamp(part, 0.0, 1.0);
    if (_IsSprite > 0.5)
        part = vec2(_XOffset, _YOffset) + part * vec2(_WidthRate, _HeightRate);
    // Half-transparent parts of the picture count as fully open.
    float cover = _HaveImageMask > 0.5 ? min(paint(_ImageMask, part).a * 4.0, 1.0) : 1.0;
    return inside.x * inside.y * cover;
}

void surface(inout Surface s) {
    s.alpha *= 1.0 - (_IsCircle > 0.5 ? circle(s.uv) : picture(s.uv));
}
