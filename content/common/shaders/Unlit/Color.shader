# One colour without lighting. It may be transparent.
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
