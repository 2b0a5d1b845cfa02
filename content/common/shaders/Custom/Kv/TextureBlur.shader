# A blurred picture.
kind widget
queue transparent
blend alpha
depth none
sides both
texture _MainTex
float _IsGray 0
# The blur's radius, as a share of the picture.
float _Offset 0
float _Alpha 1
float _ColorIntensity 1
---
void surface(inout Surface s) {
    vec4 sum = vec4(0.0);
    float weights = 0.0;
    for (int x = -2; x <= 2; x++) {
        for (int y = -2; y <= 2; y++) {
            float weight = exp(-float(x * x + y * y) / 3.0);
            sum += paint(_MainTex, s.uv + vec2(x, y) * _Offset / 2.0) * weight;
            weights += weight;
        }
    }
    vec4 color = sum / weights;
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), _IsGray);
    s.albedo *= color.rgb * _ColorIntensity;
    s.alpha *= color.a * _Alpha;
}
