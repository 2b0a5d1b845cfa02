# The vertex colour and texture without lighting.
kind unlit
color _Color 1 1 1 1
texture _MainTex
---
void surface(inout Surface s) {
    s.albedo *= paint(_MainTex, s.uv * _MainTex_ST.xy + _MainTex_ST.zw).rgb * _Color.rgb;
}
