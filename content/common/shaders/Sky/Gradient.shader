# From the horizon's colour to the zenith's, with a warm glow around the sun.
kind sky
queue sky
---
void surface(inout Surface s) {
    vec3 way = -s.view;
    float height = max(way.y, 0.0);
    vec3 sky = mix(SkyHorizon.rgb, SkyTop.rgb, 1.0 - pow(1.0 - height, 3.0));
    float near = max(dot(way, -Sun.xyz), 0.0);
    s.albedo = sky + SunColor.rgb * (0.12 * pow(near, 8.0) + 0.5 * pow(near, 200.0));
}
