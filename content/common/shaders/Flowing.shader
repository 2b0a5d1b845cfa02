# Like Painted, with light that moves along equipment. Better equipment is brighter.
kind surface
color _Color 1 1 1 1
color _Color3 0 0 0 1
color _Color4 0 0 0 1
color _GlowColor 0 0 0 1
float _Power 0
float _Power2 4
float _Speed 1
float _Brightness 1
---
void surface(inout Surface s) {
    s.albedo *= _Color.rgb * _Brightness;
    s.rim = 0.6 * _Brightness;
    s.gloss = 0.25 * _Brightness;
    // Two waves of different lengths, so that the pattern hardly repeats.
    float along = dot(s.position, vec3(5.0, 9.0, 5.0));
    float first = pow(0.5 + 0.5 * sin(along - Time * _Speed), _Power2);
    float second = pow(0.5 + 0.5 * sin(along * 0.6 + Time * _Speed * 1.3), _Power2);
    s.emission = _GlowColor.rgb + _Power * (_Color3.rgb * first + _Color4.rgb * second);
}
