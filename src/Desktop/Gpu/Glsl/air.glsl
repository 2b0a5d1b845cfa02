float fogAt(vec3 position) {
    float distance = length(position - Eye);
    if (FogColor.w == 1.0)
        return smoothstep(0.0, 1.0, (distance - FogRange.x) * FogRange.y);
    float thick = distance * FogRange.x;
    if (FogColor.w == 3.0)
        thick *= thick;
    return 1.0 - exp(-thick);
}
