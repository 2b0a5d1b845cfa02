# A figure's shadow: its shape, projected along the light onto the ground. Scenes can set the light's
# direction and the tint; by default the light is the sun.
kind unlit
queue cutout+40
blend multiply
depth test
once
sides both
vector _LightDir 0 0 0 0
color _ShadowColor 0.38 0.46 0.72 0.92
float _ShadowFalloff 0.25
---
void surface(inout Surface s) {
    s.albedo = mix(vec3(1.0), _ShadowColor.rgb, _ShadowColor.a * s.alpha);
}
--- vertex
void vertex(inout Vertex v) {
    vec3 light = _LightDir.y < 0.0 ? _LightDir.xyz : Sun.xyz;
    float height = max(v.position.y, 0.0);
    v.position += light * (height / -light.y);
    // Higher parts have a lighter shadow.
    v.color.a = 1.0 / (1.0 + _ShadowFalloff * height);
    // Raised, and moved a little towards the camera, so that low things on the ground, such as flagstones, don't cover it.
    v.position.y = 0.04;
    vec3 way = Eye - v.position;
    v.position += way * (0.08 / length(way));
}
