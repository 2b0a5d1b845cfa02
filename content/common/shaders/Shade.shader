# A soft dark spot on the ground below an object.
kind unlit
queue transparent-200
blend alpha
depth test
color _Color 0.1 0.12 0.2 0.45
---
void surface(inout Surface s) {
    vec2 place = s.uv * 2.0 - 1.0;
    float dark = clamp(1.0 - dot(place, place), 0.0, 1.0);
    s.albedo = _Color.rgb;
    s.alpha = _Color.a * dark * dark * (3.0 - 2.0 * dark);
}
