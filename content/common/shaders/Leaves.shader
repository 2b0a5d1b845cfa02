# Treetops and bushes, with partly flat facets. They sway in the wind, more with the height.
kind surface
color _Color 1 1 1 1
color _PlanteColor 1 1 1 1
float _Sway 0.03
float _Rim 0.5
vector _Watched 0 0 0 0
---
void surface(inout Surface s) {
    openView(_Watched, s.position);
    vec3 facet = normalize(cross(dFdx(s.position), dFdy(s.position)));
    facet = dot(facet, s.view) < 0.0 ? -facet : facet;
    s.normal = normalize(mix(s.normal, facet, 0.7));
    s.albedo *= _Color.rgb * _PlanteColor.rgb;
    s.rim = _Rim;
    // Thin leaves let some of the sun through.
    s.emission = s.albedo * SunColor.rgb * (0.1 * max(dot(s.view, Sun.xyz), 0.0));
}
--- vertex
void vertex(inout Vertex v) {
    // A broad gust that moves over the land, and a quick flutter that differs from place to place.
    float gust = sin(dot(v.position.xz, vec2(0.35, 0.22)) - Time * 1.3);
    float flutter = sin(dot(v.position, vec3(2.1, 1.7, 2.6)) + Time * 3.4);
    float bend = _Sway * min(max(v.local.y, 0.0), 3.0) * (0.6 + gust + 0.35 * flutter);
    v.position.xz += vec2(0.8, 0.45) * bend;
}
