# A gradient from the horizon's colour to the zenith's, with a warm glow around the sun.
kind sky
queue sky
# The share of an evening sky that is blended in.
float _SkyBoxRate 0
color _DuskyTop 0.07 0.09 0.24 1
color _DuskyHorizon 0.25 0.3 0.55 1
---
void surface(inout Surface s) {
    vec3 way = -s.view;
    float height = max(way.y, 0.0);
    vec3 top = mix(SkyTop.rgb, _DuskyTop.rgb, _SkyBoxRate);
    vec3 horizon = mix(SkyHorizon.rgb, _DuskyHorizon.rgb, _SkyBoxRate);
    vec3 sky = mix(horizon, top, 1.0 - pow(1.0 - height, 3.0));
    float near = max(dot(way, -Sun.xyz), 0.0);
    s.albedo = sky + SunColor.rgb * (0.12 * pow(near, 8.0) + 0.5 * pow(near, 200.0));
}
