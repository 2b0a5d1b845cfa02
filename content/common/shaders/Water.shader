# Clear at the shore, deep in the middle, as the corners are painted; ripples catch sun and sky.
kind surface
queue transparent-100
blend alpha
depth test
color _Color 1 1 1 1
float _Waves 0.03
---
// Two crossing trains of ripples, each a slope in x and z.
vec2 ripples(vec2 place) {
    vec2 a = place * 1.7 + vec2(Time * 0.5, Time * 0.3);
    vec2 b = vec2(place.x * 0.8 - place.y, place.x + place.y * 0.8) * 1.3 - Time * 0.4;
    return 0.5 * vec2(cos(a.x + sin(a.y * 1.3)), cos(a.y + sin(a.x * 1.1)))
        + 0.5 * vec2(cos(b.x + sin(b.y * 1.4)), cos(b.y + sin(b.x * 1.2)));
}

void surface(inout Surface s) {
    vec2 slope = ripples(s.position.xz);
    vec3 normal = normalize(vec3(slope.x * 0.12, 1.0, slope.y * 0.12));
    float facing = max(dot(normal, s.view), 0.0);
    float mirror = 0.06 + 0.6 * pow(1.0 - facing, 4.0);
    vec3 sky = mix(SkyHorizon.rgb, SkyTop.rgb, max(reflect(-s.view, normal).y, 0.0));
    float crest = smoothstep(0.75, 0.95, slope.x * slope.y + 0.35 * (slope.x + slope.y));
    float glint = pow(max(dot(reflect(Sun.xyz, normal), s.view), 0.0), 180.0);

    s.albedo *= _Color.rgb;
    s.normal = vec3(0.0, 1.0, 0.0);
    s.emission = sky * mirror + SunColor.rgb * (glint * 2.0) + vec3(0.14) * crest;
    s.alpha = clamp(s.alpha * _Color.a + mirror + crest * 0.25, 0.0, 1.0);
}
--- vertex
void vertex(inout Vertex v) {
    v.position.y += _Waves * sin(dot(v.position.xz, vec2(0.9, 0.7)) + Time * 1.1) * v.color.a;
}
