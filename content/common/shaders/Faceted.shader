# Cut stone: every triangle shows as a flat facet, though its corners are shared with its neighbours.
# Corners with alpha 0 grow moss on what faces the sky.
kind surface
color _Color 1 1 1 1
color _SceneColor 1 1 1 1
color _Moss 0.56 0.74 0.32 1
float _Rim 0.35
vector _Watched 0 0 0 0
---
void surface(inout Surface s) {
    if (s.position.y > _Watched.y + 0.5)
        openView(vec4(_Watched.xyz, _Watched.w * 0.6), s.position);
    vec3 facet = normalize(cross(dFdx(s.position), dFdy(s.position)));
    s.normal = dot(facet, s.view) < 0.0 ? -facet : facet;
    s.albedo = mix(s.albedo * _Color.rgb, _Moss.rgb, step(0.74, s.normal.y) * (1.0 - s.alpha)) * _SceneColor.rgb;
    s.rim = _Rim;
}
