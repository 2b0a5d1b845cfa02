# Dissolves a painted surface: holes grow with _Progress from 0 to 1, with edges in up to three colours. _FactorA to
# _FactorC say where each colour begins; 1 is the edge itself.
kind surface
cutout
sides both
color _Color 1 1 1 1
float _Progress 0
texture _DissolveMap
color _ColorA 1 0.92 0.016 1
color _ColorB 1 0 0 1
color _ColorC 0 0 0 1
float _FactorA 0.7
float _FactorB 0.8
float _FactorC 0.9
---
float grain(vec3 at) {
    vec3 cell = floor(at);
    vec3 part = fract(at);
    part = part * part * (3.0 - 2.0 * part);
    float sum = 0.0;
    for (int i = 0; i < 8; i++) {
        vec3 corner = vec3(i & 1, (i >> 1) & 1, i >> 2);
        float value = fract(sin(dot(cell + corner, vec3(12.9898, 78.233, 37.719))) * 43758.5453);
        vec3 share = mix(1.0 - part, part, corner);
        sum += value * share.x * share.y * share.z;
    }
    return sum;
}

void surface(inout Surface s) {
    s.albedo *= _Color.rgb;
    float strength = (grain(s.position * 9.0) * 0.7 + grain(s.position * 23.0) * 0.3) * paint(_DissolveMap, s.uv).r;
    float progress = _Progress * 1.001;
    if (strength < progress)
        discard;
    // From 0, far away from holes, to 1 at their edges.
    float heat = progress <= 0.0 ? 0.0 : 1.0 - clamp((strength - progress) * 4.0, 0.0, 1.0);
    vec3 edge = heat > _FactorC ? _ColorC.rgb : heat > _FactorB ? _ColorB.rgb : _ColorA.rgb;
    if (heat > _FactorA) {
        s.albedo = edge;
        s.emission = edge;
    }
}
