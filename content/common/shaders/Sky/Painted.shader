# A sky with its own colours, independent of the fog, with drifting clouds and stars. Low quality has neither.
kind sky
queue sky
color _Top 0.22 0.5 0.88 1
color _Horizon 0.74 0.87 0.96 1
color _Clouds 1 1 1 0.8
float _Cover 0.5
float _Stars 0
---
float scatter(vec2 cell) {
    return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453);
}

float wool(vec2 at) {
    vec2 cell = floor(at);
    vec2 part = fract(at);
    part = part * part * (3.0 - 2.0 * part);
    return mix(
        mix(scatter(cell), scatter(cell + vec2(1.0, 0.0)), part.x),
        mix(scatter(cell + vec2(0.0, 1.0)), scatter(cell + vec2(1.0, 1.0)), part.x), part.y);
}

void surface(inout Surface s) {
    vec3 way = -s.view;
    float height = max(way.y, 0.0);
    vec3 sky = mix(_Horizon.rgb, _Top.rgb, 1.0 - pow(1.0 - height, 3.0));
    float near = max(dot(way, -Sun.xyz), 0.0);
    sky += SunColor.rgb * (0.12 * pow(near, 8.0) + 0.5 * pow(near, 200.0));
#if DETAIL >= 200
    vec2 across = vec2(atan(way.x, way.z), height) * 30.0;
    vec2 star = fract(across) - 0.5;
    float chance = scatter(floor(across));
    float twinkle = 0.7 + 0.3 * sin(Time * 2.0 + chance * 400.0);
    sky += vec3(_Stars * twinkle * step(0.86, chance) * smoothstep(0.07, 0.02, length(star)) * smoothstep(0.08, 0.4, height));

    // Clouds as one flat layer above the viewer, which looks compressed near the horizon.
    vec2 place = way.xz / (height + 0.16) * 1.3 + vec2(Time * 0.012, 0.0);
    float cloud = wool(place) * 0.55 + wool(place * 2.3 + 7.0) * 0.3 + wool(place * 5.1) * 0.15;
    float edge = 1.0 - _Cover;
    float body = smoothstep(edge, edge + 0.06, cloud) * 0.6 + smoothstep(edge + 0.1, edge + 0.18, cloud) * 0.4;
    sky = mix(sky, _Clouds.rgb, body * _Clouds.a * smoothstep(0.0, 0.12, height));
#endif
    s.albedo = sky;
}
