# A picture covered by a colour with holes.
kind widget
queue transparent
blend alpha
depth none
sides both
texture _MainTex
float _IsGray 0
color _MaskColor 0 0 0 0
float _UVPosX 0.5
float _UVPosY 0.5
float _CircleMode 0
float _Radius 0.5
float _RectMode 0
float _RectX 0.5
float _RectY 0.5
float _ImageMode 0
texture _ImageMask
---
float inside(float distance, float edge) {
    float pixel = fwidth(distance);
    return 1.0 - smoothstep(edge - pixel, edge + pixel, distance);
}

void surface(inout Surface s) {
    vec4 color = paint(_MainTex, s.uv);
    s.alpha *= color.a;
    s.albedo *= mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), _IsGray);

    vec2 way = s.uv - vec2(_UVPosX, _UVPosY);
    float hole = _CircleMode * inside(length(way), _Radius);
    hole = max(hole, _RectMode * inside(abs(way.x), _RectX / 2.0) * inside(abs(way.y), _RectY / 2.0));
    if (_ImageMode > 0.5)
        hole = max(hole, paint(_ImageMask, way + 0.5).a);
    s.albedo = mix(s.albedo, _MaskColor.rgb, _MaskColor.a * (1.0 - hole));
}
