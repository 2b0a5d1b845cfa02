# Cut stone: triangles are shown as flat facets, although they share vertices. On vertices with alpha 0, moss grows on
# surfaces that face up.
kind surface
color _Color 1 1 1 1
color _SceneColor 1 1 1 1
color _Moss 0.56 0.74 0.32 1
float _Rim 0.35
float _Brightness 1
vector _Watched 0 0 0 0
---
void surface(inout Surface s) {
    if (s.position.y > _Watched.y + 0.5)
        openView(vec4(_Watched.xyz, _Watched.w * 0.6), s.position);
    vec3 facet = normalize(cross(dFdx(s.position), dFdy(s.position)));
    s.normal = dot(facet, s.view) < 0.0 ? -facet : facet;
    s.albedo = mix(s.albedo * _Color.rgb, _Moss.rgb, step(0.74, s.normal.y) * (1.0 - s.alpha)) * _SceneColor.rgb * _Brightness;
    s.rim = _Rim * _Brightness;
}
