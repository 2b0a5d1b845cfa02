# The area that an aimed skill will hit, on the ground: faint near the player, clear at its edge.
kind unlit
queue transparent
blend alpha
depth test
sides both
color _Color 0.45 0.85 1 1

# 1 for a disc or a part of it, 0 for a strip.
float _Round 0
---
void surface(inout Surface s) {
    vec2 place = s.uv * 2.0 - 1.0;
    float far = mix(s.uv.y, length(place), _Round);
    float side = mix(abs(place.x), 0.0, _Round);
    float edge = smoothstep(0.88, 0.97, max(far, side));
    s.albedo *= _Color.rgb;
    s.alpha *= _Color.a * (0.22 + 0.2 * far * far + 0.5 * edge);
}
--- vertex
void vertex(inout Vertex v) {
    // Moved a little towards the camera, so that the ground doesn't cover it.
    vec3 way = Eye - v.position;
    v.position += way * min(0.15 / length(way), 0.5);
}
