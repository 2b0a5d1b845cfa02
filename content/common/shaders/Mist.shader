# Drifting coloured mist, partly transparent.
kind unlit
queue transparent
blend alpha
depth test
sides both
color _Color 1 1 1 1
float _Drift 0.5
---
void surface(inout Surface s) {
    float around = atan(s.position.x, s.position.z);
    float wave = 0.5 + 0.25 * sin(around * 14.0 + Time * _Drift) + 0.25 * sin(around * 23.0 - Time * _Drift * 1.7 + s.position.y * 3.0);
    s.albedo *= _Color.rgb;
    s.alpha *= _Color.a * (0.55 + 0.75 * wave);
}
