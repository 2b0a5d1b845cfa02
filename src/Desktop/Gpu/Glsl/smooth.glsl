// Stands in for several samples a pixel: where an edge runs through a pixel, it blends along that edge.
uniform sampler2D Source;

float brightness(vec3 c) { return dot(c, vec3(0.25, 0.6, 0.15)); }

float brightnessAt(ivec2 texel) { return brightness(texelFetch(Source, texel, 0).rgb); }

void main() {
    ivec2 texel = ivec2(atUv * vec2(textureSize(Source, 0)));
    vec4 middle = texelFetch(Source, texel, 0);
    float nw = brightnessAt(texel + ivec2(-1, 1));
    float ne = brightnessAt(texel + ivec2(1, 1));
    float sw = brightnessAt(texel + ivec2(-1, -1));
    float se = brightnessAt(texel + ivec2(1, -1));
    float own = brightness(middle.rgb);
    float darkest = min(own, min(min(nw, ne), min(sw, se)));
    float brightest = max(own, max(max(nw, ne), max(sw, se)));
    vec2 along = vec2(nw + ne - sw - se, nw + sw - ne - se);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.02), -6.0, 6.0) / vec2(textureSize(Source, 0));

    // Two reads nearby and two further out. A loop, since some drivers run through an "if" in any case.
    int reads = brightest - darkest > 0.05 ? 4 : 0;
    vec4 near = vec4(0.0);
    vec4 all = vec4(0.0);
    for (int i = 0; i < reads; i++) {
        float place = (i < 2 ? 1.0 / 6.0 : 0.5) * ((i & 1) == 0 ? -1.0 : 1.0);
        vec4 read = textureLod(Source, atUv + along * place, 0.0);
        near += i < 2 ? read * 0.5 : vec4(0.0);
        all += read * 0.25;
    }
    // What lies beyond the edge's own colours was read from some other thing.
    float blended = brightness(all.rgb);
    vec4 result = blended < darkest || blended > brightest ? near : all;
    pixel = reads == 0 ? middle : result;
}
