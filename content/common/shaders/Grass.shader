# Blades, flowers and reeds: visible from both sides and lit like the ground below.
kind surface
sides both
color _Color 1 1 1 1
color _PlanteColor 1 1 1 1
float _Sway 0.11
vector _Watched 0 0 0 0
---
void surface(inout Surface s) {
    s.normal = vec3(0.0, 1.0, 0.0);
    s.albedo *= _Color.rgb * _PlanteColor.rgb;
}
--- vertex
void vertex(inout Vertex v) {
    float gust = sin(dot(v.position.xz, vec2(0.35, 0.22)) - Time * 1.3);
    float flutter = sin(dot(v.position.xz, vec2(2.1, 2.6)) + Time * 3.4);
    float bend = _Sway * min(max(v.local.y, 0.0), 1.5) * (0.6 + gust + 0.5 * flutter);
    v.position.xz += vec2(0.8, 0.45) * bend;

    // Bends it away from the character that the camera follows.
    vec2 aside = v.position.xz - _Watched.xz;
    float trodden = smoothstep(_Watched.w, 0.0, length(aside)) * min(max(v.local.y, 0.0), 1.0);
    v.position.xz += normalize(aside + 0.001) * (0.6 * trodden);
    v.position.y -= 0.5 * trodden;
}
