# A character's picture, cut out by a mask, above a background picture.
kind widget
queue transparent
blend alpha
depth none
sides both
texture _MainTex
float _IsGray 0
float _Lum 0.7
texture _CharactorMaskTex
texture _CharactorTex
# The visible part: width, left edge, height, lower edge.
vector _Pos
---
void surface(inout Surface s) {
    vec4 ground = paint(_MainTex, s.uv);
    vec4 figure = paint(_CharactorTex, s.uv * _Pos.xz + _Pos.yw);
    figure.a *= paint(_CharactorMaskTex, s.uv).a;
    vec3 color = mix(ground.rgb * _Lum, figure.rgb, figure.a);
    s.albedo *= mix(color, vec3(dot(color, vec3(0.299, 0.587, 0.114))), _IsGray);
    s.alpha *= max(ground.a, figure.a);
}
