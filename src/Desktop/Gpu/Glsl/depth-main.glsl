// Shadows only need the surface's code where it cuts holes, as in leaves.
void main() {
#ifdef CUTOUT
    Surface s;
    s.position = atPosition;
    s.uv = atUv;
    s.view = vec3(0.0, 1.0, 0.0);
    s.normal = atNormal;
    s.albedo = atColor.rgb;
    s.alpha = atColor.a;
    surface(s);
#endif
}
