uniform sampler2D Source;
uniform sampler2D Glow;
uniform float GlowStrength;

void main() {
    vec4 source = texelFetch(Source, ivec2(atUv * vec2(textureSize(Source, 0))), 0);
    vec3 color = screenColor(toneMapped(source.rgb + texture(Glow, atUv).rgb * GlowStrength));
    // Dithering: noise of half a colour step hides banding.
    float noise = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    pixel = vec4(color + (noise - 0.5) / 255.0, source.a);
}
