// A smaller copy; the first one keeps only what is brighter than white.
uniform sampler2D Source;
uniform vec2 Texel;
uniform float Threshold;

void main() {
    vec3 c = texture(Source, atUv + Texel * vec2(-1.0, -1.0)).rgb + texture(Source, atUv + Texel * vec2(1.0, -1.0)).rgb
        + texture(Source, atUv + Texel * vec2(-1.0, 1.0)).rgb + texture(Source, atUv + Texel * vec2(1.0, 1.0)).rgb;
    c *= 0.25;
    float peak = max(c.r, max(c.g, c.b));
    // Limits very bright single pixels, which would flicker while they move.
    c *= max(peak - Threshold, 0.0) / max(peak, 0.001) / (1.0 + max(peak - 8.0, 0.0) * 0.2);
    pixel = vec4(c, 1.0);
}
