# A sprite with a band of light that moves across it.
kind widget
queue transparent
blend alpha
depth none
sides both
texture _MainTex
float _IsGray 0
float _IsFLow 0
# In widget widths per second. If negative, the light moves to the right.
float _SpeedX -0.4
float _SpeedY 0
float _TimeStart 0
# Convert a world position to one on the widget, from 0 to 1.
vector _Across
vector _Up
---
void surface(inout Surface s) {
    vec4 color = paint(_MainTex, s.uv);
    s.albedo *= color.rgb;
    s.alpha *= color.a;
    s.albedo = mix(s.albedo, vec3(dot(s.albedo, vec3(0.299, 0.587, 0.114))), _IsGray);

    // The band is slanted, and invisible at the start and end of each run.
    vec4 place = vec4(s.position, 1.0);
    float at = (dot(_Across, place) + dot(_Up, place) * 0.25 + 0.25) / 1.75;
    float way = fract(at + (Time - _TimeStart) * (_SpeedX + _SpeedY));
    float light = smoothstep(0.11, 0.0, min(way, 1.0 - way));
    s.albedo += s.albedo * light * _IsFLow * 0.9 + light * light * _IsFLow * 0.25;
}
