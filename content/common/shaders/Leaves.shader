# Crowns and bushes: cut like everything that grows here, and swaying in the wind, the more the higher they are.
kind surface
color _Color 1 1 1 1
float _Sway 0.03
float _Rim 0.5
vector _Watched 0 0 0 0
---
// Crowns open before what the camera follows, dot by dot.
void openView(vec3 position) {
    vec3 way = _Watched.xyz + vec3(0.0, 0.6, 0.0) - Eye;
    vec3 here = position - Eye;
    float along = dot(here, way) / dot(way, way);
    float aside = length(here - way * along) / max(_Watched.w, 0.001);
    float dots = fract(52.9829189 * fract(dot(floor(gl_FragCoord.xy), vec2(0.06711056, 0.00583715))));
    if (along < 0.97 && aside < 0.8 + 0.6 * dots)
        discard;
}

void surface(inout Surface s) {
    openView(s.position);
    vec3 facet = normalize(cross(dFdx(s.position), dFdy(s.position)));
    facet = dot(facet, s.view) < 0.0 ? -facet : facet;
    s.normal = normalize(mix(s.normal, facet, 0.7));
    s.albedo *= _Color.rgb;
    s.rim = _Rim;
    // Thin leaves let some of the sun through.
    s.emission = s.albedo * SunColor.rgb * (0.1 * max(dot(s.view, Sun.xyz), 0.0));
}
--- vertex
void vertex(inout Vertex v) {
    // One broad gust that runs over the land, and a quick flutter of its own for each place.
    float gust = sin(dot(v.position.xz, vec2(0.35, 0.22)) - Time * 1.3);
    float flutter = sin(dot(v.position, vec3(2.1, 1.7, 2.6)) + Time * 3.4);
    float bend = _Sway * min(max(v.local.y, 0.0), 3.0) * (0.6 + gust + 0.35 * flutter);
    v.position.xz += vec2(0.8, 0.45) * bend;
}
