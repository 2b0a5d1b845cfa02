uniform sampler2DShadow ShadowMap;

#ifdef SHADOWED
in vec3 atShadow;
#endif

#define SunDirection Sun.xyz

// How much sunlight reaches the point, 0 to 1. Several filtered samples of the shadow map make soft edges.
float sunReaching() {
#ifdef SHADOWED
    float texel = SunColor.w;
    vec3 p = vec3(atShadow.xy, min(atShadow.z, 1.0)); // No shadow beyond the map.
#if defined(SOFTWARE) || DETAIL < 200
    float lit = texture(ShadowMap, p);
#elif DETAIL < 300
    float lit = (texture(ShadowMap, p + vec3(-0.9, -0.4, 0.0) * texel) + texture(ShadowMap, p + vec3(0.8, -0.6, 0.0) * texel)
        + texture(ShadowMap, p + vec3(0.1, 1.0, 0.0) * texel)) / 3.0;
#else
    vec2 at = p.xy / texel - 0.5;
    vec2 whole = floor(at);
    vec2 part = at - whole;
    vec2 near = 3.0 - 2.0 * part; // weights of a 3 x 3 tent, read as 2 x 2
    vec2 far = 1.0 + 2.0 * part;
    vec2 a = (whole + 0.5 + (2.0 - part) / near - 1.0) * texel;
    vec2 b = (whole + 0.5 + part / far + 1.0) * texel;
    float lit = (near.x * near.y * texture(ShadowMap, vec3(a, p.z))
        + far.x * near.y * texture(ShadowMap, vec3(b.x, a.y, p.z))
        + near.x * far.y * texture(ShadowMap, vec3(a.x, b.y, p.z))
        + far.x * far.y * texture(ShadowMap, vec3(b, p.z))) / 16.0;
#endif
    vec2 off = abs(p.xy - 0.5);
    return max(off.x, off.y) > 0.5 ? 1.0 : mix(1.0, lit, Sun.w);
#else
    return 1.0;
#endif
}

uniform vec4 ProbeSky; // The light from above and below: a light probe's, or else AmbientSky and AmbientGround.
uniform vec4 ProbeGround;

vec3 ambient(vec3 normal) {
    return mix(ProbeGround.rgb, ProbeSky.rgb, normal.y * 0.5 + 0.5);
}

vec3 lampLight(vec3 position, vec3 normal) {
    vec3 sum = vec3(0.0);
#ifdef LAMPS
    int count = int(Picture.z);
    // Copied without an array index, because LampPlaces[i] is very slow in software rendering.
    vec4 place = LampPlaces[0];
    vec3 color = LampColors[0].rgb;
    for (int i = 0; i < count; i++) {
        vec3 way = place.xyz - position;
        float distance = length(way);
        float fade = clamp(1.0 - distance * place.w, 0.0, 1.0);
        float facing = 0.4 + 0.6 * dot(normal, way / max(distance, 0.001));
        sum += color * (fade * fade * max(facing, 0.0));
        place = i == 0 ? LampPlaces[1] : i == 1 ? LampPlaces[2] : LampPlaces[3];
        color = i == 0 ? LampColors[1].rgb : i == 1 ? LampColors[2].rgb : LampColors[3].rgb;
    }
#endif
    return sum;
}

#ifdef BAKED
uniform sampler2D Baked;
uniform sampler2D BakedWay;
uniform vec4 BakedArea; // scale and shift
uniform vec2 BakedKind; // 1 if the lightmap has sRGB colours; 1 if it has directions

vec3 bakedLight(vec2 uv, vec3 normal) {
    vec2 at = uv * BakedArea.xy + BakedArea.zw;
    vec3 light = texture(Baked, at).rgb;
    light = mix(light, linearColor(light), BakedKind.x);
    float facing = dot(normal, texture(BakedWay, at).xyz * 2.0 - 1.0) * 0.5 + 0.5;
    return light * mix(1.0, facing, BakedKind.y);
}
#endif

vec3 litColor(Surface s) {
#ifdef BAKED
    vec3 baked = bakedLight(atUv, s.normal);
    float sun = dot(baked, vec3(0.25, 0.6, 0.15));
    vec3 light = baked + lampLight(s.position, s.normal);
#else
    // Light reaches slightly beyond the edge and gets to full strength early, which looks like clay instead of metal.
    float facing = dot(s.normal, -SunDirection);
    float sun = smoothstep(-0.12, 0.72, facing) * sunReaching();
    vec3 light = ambient(s.normal) + SunColor.rgb * sun + lampLight(s.position, s.normal);
#endif
#if DETAIL < 200
    return s.albedo * light;
#else
    float edge = 1.0 - max(dot(s.normal, s.view), 0.0);
    edge *= edge;
    vec3 rim = AmbientSky.rgb * (edge * edge * s.rim * (0.5 + 0.5 * s.normal.y) * (0.4 + sun));
    float mirrored = max(dot(reflect(SunDirection, s.normal), s.view), 0.0);
    mirrored *= mirrored;
    mirrored *= mirrored;
    mirrored *= mirrored;
    mirrored *= mirrored;
    return s.albedo * light + rim + SunColor.rgb * (mirrored * s.gloss * sun);
#endif
}
