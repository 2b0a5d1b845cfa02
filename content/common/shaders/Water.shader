# Water whose transparency comes from the vertices: clear at the shore, deep in the middle. Reflects the sun and the
# sky.
kind surface
queue transparent-100
blend alpha
depth test
color _Color 1 1 1 1
color _WaterColor 1 1 1 1
float _Waves 0.03
---
// The water's height, for drawing only: two series of waves that distort each other.
float height(vec2 p) {
    return sin(p.x * 2.3 + 1.2 * sin(p.y * 1.6 + Time * 0.7)) + sin(p.y * 2.7 + 1.3 * sin(p.x * 1.4 - Time * 0.5) + Time * 0.4);
}

void surface(inout Surface s) {
    vec2 p = s.position.xz;
    float here = height(p);
    vec2 slope = vec2(height(p + vec2(0.06, 0.0)) - here, height(p + vec2(0.0, 0.06)) - here) / 0.06;
    vec3 normal = normalize(vec3(-slope.x * 0.05, 1.0, -slope.y * 0.05));
    float mirror = 0.05 + 0.6 * pow(1.0 - max(dot(normal, s.view), 0.0), 4.0);
    vec3 sky = mix(SkyHorizon.rgb, SkyTop.rgb, max(reflect(-s.view, normal).y, 0.0));

    // A few thin bright lines, like brush strokes.
    float patches = smoothstep(0.1, 0.7, sin(p.x * 0.8 + Time * 0.25) * sin(p.y * 0.9 - Time * 0.2) + 0.25);
    float line = smoothstep(0.16, 0.04, abs(here - 0.75)) * patches * s.alpha;
    float glint = pow(max(dot(reflect(Sun.xyz, normal), s.view), 0.0), 220.0);

    s.albedo *= _Color.rgb * _WaterColor.rgb;
    s.normal = vec3(0.0, 1.0, 0.0);
    s.emission = sky * mirror + SunColor.rgb * glint + vec3(0.3) * line;
    s.alpha = clamp(s.alpha * _Color.a + mirror + line * 0.3, 0.0, 1.0);
}
--- vertex
void vertex(inout Vertex v) {
    v.position.y += _Waves * sin(dot(v.position.xz, vec2(0.9, 0.7)) + Time * 1.1) * v.color.a;
}
