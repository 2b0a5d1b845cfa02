void main() {
    Surface s;
    s.position = atPosition;
    s.uv = atUv;
    s.view = normalize(Eye - atPosition);
#ifdef SCREEN
    s.normal = vec3(0.0, 0.0, -1.0);
    s.albedo = vec3(1.0);
    s.alpha = 1.0;
#else
    s.normal = normalize(atNormal);
#ifdef TWO_SIDED
    s.normal = gl_FrontFacing ? s.normal : -s.normal;
#endif
    s.albedo = atColor.rgb;
    s.alpha = atColor.a;
#endif
    s.emission = vec3(0.0);
    s.rim = 0.0;
    s.gloss = 0.0;
    s.cover = 0.0;
    surface(s);

    vec3 color = s.albedo;
#ifdef SURFACE
    color = litColor(s);
#endif
    color += s.emission;
#if defined(SURFACE) || defined(UNLIT)
#ifdef ADDITIVE
    color *= 1.0 - fogAt(s.position);
#elif defined(MULTIPLY)
    color = mix(color, vec3(1.0), fogAt(s.position));
#else
    color = mix(color, FogColor.rgb, fogAt(s.position));
#endif
#endif
#if !defined(HIGH_RANGE) && (defined(SURFACE) || defined(UNLIT) || defined(SKY))
    color = screenColor(toneMapped(color));
#endif
#ifdef CLIPPED
    s.alpha *= clipped(s.position);
#endif
#if defined(OPAQUE) && !defined(POST)
    s.alpha = 1.0;
#endif
#ifdef ADDITIVE
    pixel = vec4(color * s.alpha, s.alpha * s.cover);
#else
    pixel = vec4(color, s.alpha);
#endif
}
