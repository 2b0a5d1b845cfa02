# One plain colour, whatever the light. It may let through what is behind.
kind unlit
queue transparent
blend alpha
depth test
sides both
color _Color 1 1 1 1
---
void surface(inout Surface s) {
    s.albedo *= _Color.rgb;
    s.alpha *= _Color.a;
}
