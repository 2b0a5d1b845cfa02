# An object's silhouette in one colour.
kind surface
color _Color 0.5 0.7 0.9 1
---
void surface(inout Surface s) {
    s.albedo = _Color.rgb;
}
