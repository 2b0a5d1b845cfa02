uniform sampler2D Source;
uniform sampler2D Glow;
uniform float GlowStrength;
uniform vec2 Offset; // of the picture's lower left corner

#ifdef SMOOTHED
// Stands in for several samples a pixel: where an edge runs through a pixel, it blends along that edge.
float brightness(vec3 c) { return sqrt(min(dot(c, vec3(0.15, 0.75, 0.1)), 1.0)); }

float brightnessAt(ivec2 texel) { return brightness(texelFetch(Source, texel, 0).rgb); }

vec3 smoothed(vec3 middle) {
    ivec2 texel = ivec2(gl_FragCoord.xy - Offset);
    float nw = brightnessAt(texel + ivec2(-1, 1));
    float ne = brightnessAt(texel + ivec2(1, 1));
    float sw = brightnessAt(texel + ivec2(-1, -1));
    float se = brightnessAt(texel + ivec2(1, -1));
    float own = brightness(middle);
    float darkest = min(own, min(min(nw, ne), min(sw, se)));
    float brightest = max(own, max(max(nw, ne), max(sw, se)));
    vec2 along = vec2(nw + ne - sw - se, nw + sw - ne - se);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.02), -6.0, 6.0) / vec2(textureSize(Source, 0));

    // Two reads nearby and two further out. A loop, since some drivers run through an "if" in any case.
    int reads = brightest - darkest > 0.05 ? 4 : 0;
    vec3 near = vec3(0.0);
    vec3 all = vec3(0.0);
    for (int i = 0; i < reads; i++) {
        float place = (i < 2 ? 1.0 / 6.0 : 0.5) * ((i & 1) == 0 ? -1.0 : 1.0);
        vec3 read = textureLod(Source, atUv + along * place, 0.0).rgb;
        near += i < 2 ? read * 0.5 : vec3(0.0);
        all += read * 0.25;
    }
    // What lies beyond the edge's own colours was read from some other thing.
    float blended = brightness(all);
    vec3 result = blended < darkest || blended > brightest ? near : all;
    return reads == 0 ? middle : result;
}
#endif

void main() {
    vec4 source = texture(Source, atUv);
#ifdef SMOOTHED
    source.rgb = smoothed(source.rgb);
#endif
    vec3 color = screenColor(toneMapped(source.rgb + texture(Glow, atUv).rgb * GlowStrength));
    // Half a step of noise hides the steps between shades.
    float noise = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    pixel = vec4(color + (noise - 0.5) / 255.0, source.a);
}
