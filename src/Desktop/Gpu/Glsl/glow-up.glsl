// Adds a wider, softer copy to the next finer one.
uniform sampler2D Source;
uniform vec2 Texel;

void main() {
    vec2 t = Texel * 0.75;
    pixel = vec4(0.25 * (texture(Source, atUv + vec2(t.x, t.y)).rgb + texture(Source, atUv + vec2(-t.x, t.y)).rgb
        + texture(Source, atUv + vec2(t.x, -t.y)).rgb + texture(Source, atUv + vec2(-t.x, -t.y)).rgb), 1.0);
}
