# Grey versions of panels' pictures, for items that aren't available yet.
kind widget
queue transparent
blend alpha
depth none
sides both
texture _MainTex
texture _GlyphTex
---
void surface(inout Surface s) {
    vec4 color = s.uv.x < -0.5 ? paint(_GlyphTex, vec2(-1.0 - s.uv.x, s.uv.y)) : paint(_MainTex, s.uv);
    s.albedo *= dot(color.rgb, vec3(0.299, 0.587, 0.114));
    s.alpha *= color.a;
}
