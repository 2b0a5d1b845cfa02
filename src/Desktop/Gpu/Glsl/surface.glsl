in vec3 atPosition;
in vec2 atUv;
#ifndef SCREEN
in vec3 atNormal;
in vec4 atColor;
#endif

out vec4 pixel;

struct Surface {
    vec3 position; // place in the world
    vec3 normal;
    vec3 view;     // towards the eye
    vec2 uv;
    vec3 albedo;   // starts as the vertex colour
    float alpha;
    vec3 emission; // emitted light, added at the end
    float rim;     // how strongly edges reflect the sky
    float gloss;   // how strongly the sun is mirrored
    float cover;   // for additive blending: how much of the background is hidden
};

vec3 linearColor(vec3 c) { return c * (c * (c * 0.305306011 + 0.682171111) + 0.012522878); }

vec3 screenColor(vec3 c) {
    vec3 a = sqrt(c);
    vec3 b = sqrt(a);
    vec3 d = sqrt(b);
    return 0.662002687 * a + 0.684122060 * b - 0.323583601 * d - 0.0225411470 * c;
}

// Tone mapping: colours up to a limit stay unchanged; brighter ones are compressed and shift towards white.
vec3 toneMapped(vec3 c) {
    const float start = 0.76;
    float peak = max(c.r, max(c.g, c.b));
    if (peak <= start)
        return c;
    float room = 1.0 - start;
    float bent = 1.0 - room * room / (peak + room - start);
    float whitening = 1.0 - 1.0 / (0.12 * (peak - bent) + 1.0);
    return mix(c * (bent / peak), vec3(bent), whitening);
}

// Makes objects between the camera and its target transparent by dithering. "watched" is the target's position and the
// radius to keep clear.
void openView(vec4 watched, vec3 position) {
    vec3 way = watched.xyz + vec3(0.0, 0.6, 0.0) - EyeTime.xyz;
    vec3 here = position - EyeTime.xyz;
    float along = dot(here, way) / dot(way, way);
    float aside = length(here - way * along) / max(watched.w, 0.001);
    float dots = fract(52.9829189 * fract(dot(floor(gl_FragCoord.xy), vec2(0.06711056, 0.00583715))));
    if (along > 0.0 && along < 0.97 && aside < 0.8 + 0.6 * dots)
        discard;
}

// Reads a texture's colour, converted to linear light if the shader calculates with that.
vec4 paint(sampler2D image, vec2 uv) {
    vec4 c = texture(image, uv);
#if defined(SURFACE) || defined(UNLIT) || defined(SKY)
    c.rgb = linearColor(c.rgb);
#endif
    return c;
}
