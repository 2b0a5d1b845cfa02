# Clear ice that grows from the ground, beginning when a BlockSign shows it.
kind unlit
queue transparent
blend alpha
depth test
color _Color 1 1 1 1
float _StartTime 0
float _Growth 2.2
---
void surface(inout Surface s) {
    vec3 facet = normalize(cross(dFdx(s.position), dFdy(s.position)));
    facet *= sign(dot(facet, s.view));
    float edge = pow(1.0 - max(dot(facet, s.view), 0.0), 2.0);
    float top = (Time - _StartTime) * _Growth;
    float grown = smoothstep(0.0, 0.25, top - s.position.y);
    float frost = smoothstep(0.3, 0.0, abs(top - s.position.y - 0.1));
    float glint = pow(max(dot(reflect(Sun.xyz, facet), s.view), 0.0), 40.0);
    s.albedo *= _Color.rgb * (0.55 + 0.45 * max(dot(facet, -Sun.xyz), 0.0));
    s.albedo += SkyHorizon.rgb * edge * 0.35 + SunColor.rgb * glint + vec3(frost);
    s.alpha = clamp(0.5 + edge * 0.4 + glint + frost, 0.0, 1.0) * grown;
}
