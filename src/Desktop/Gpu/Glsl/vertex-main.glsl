void main() {
    int first = Instances.x + gl_InstanceID * Instances.y;
#ifdef SKINNED
    mat3x4 m = matrixAt(first + int(inBones.x)) * inWeights.x;
    for (int i = 1; i < Instances.z; i++)
        m += matrixAt(first + int(inBones[i])) * inWeights[i];
#else
    mat3x4 m = matrixAt(first);
#endif
    Vertex v;
    v.local = inPosition;
    v.position = vec4(inPosition, 1.0) * m;
    v.normal = turned(inNormal, m);
    v.uv = inUv;
    v.color = inColor;
#if defined(SURFACE) || defined(UNLIT)
    v.color.rgb = linearColor(v.color.rgb);
#endif
#ifdef MOVES
    vertex(v);
#endif
    atPosition = v.position;
    atNormal = v.normal;
    atUv = v.uv;
    atColor = v.color;
#ifdef SHADOWED
    // Offset along the normal, so that a surface doesn't cast shadows on itself.
    atShadow = (WorldToShadow * vec4(v.position + normalize(v.normal) * Picture.w, 1.0)).xyz * 0.5 + 0.5;
#endif
    gl_Position = WorldToClip * vec4(v.position, 1.0);
}
