uniform int ClipCount;
uniform mat4 ClipRanges[4];    // from the world to -1..1 over a panel's rectangle
uniform vec2 ClipSharpness[4];

float clipped(vec3 position) {
    float visible = 1.0;
    for (int i = 0; i < ClipCount; i++) {
        vec2 place = (ClipRanges[i] * vec4(position, 1.0)).xy;
        vec2 inside = clamp((1.0 - abs(place)) * ClipSharpness[i], 0.0, 1.0);
        visible *= inside.x * inside.y;
    }
    return visible;
}
