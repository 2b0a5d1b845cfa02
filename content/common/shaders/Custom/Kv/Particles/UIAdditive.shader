# Additive light in panels, which fades out at the edges of their clip region.
kind unlit
queue transparent
blend additive
depth none
sides both
texture _MainTex
float _BrightPow 2
# Converts a world position to the clip region, whose edges are -1 and 1: offset, then scale.
vector _ClipRange0
# The sharpness of the edges.
vector _ClipArgs0
---
void surface(inout Surface s) {
    vec4 color = paint(_MainTex, s.uv);
    s.albedo *= color.rgb * _BrightPow;
    vec2 room = (1.0 - abs(s.position.xy * _ClipRange0.zw + _ClipRange0.xy)) * _ClipArgs0.xy;
    // Panels without clipping don't set these values.
    float shown = _ClipArgs0.w > 0.5 ? clamp(min(room.x, room.y), 0.0, 1.0) : 1.0;
    s.alpha *= color.a * shown;
}
