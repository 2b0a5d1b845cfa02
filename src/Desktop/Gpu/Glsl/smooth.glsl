// Antialiasing as a replacement for multisampling: blends pixels along the edges that run through them.
uniform sampler2D Source;

float brightness(vec3 c) { return dot(c, vec3(0.25, 0.6, 0.15)); }

// Reads whole texels only, since a filtered read costs four times as much in software rendering.
vec4 read(vec2 offset) {
    ivec2 size = textureSize(Source, 0);
    return texelFetch(Source, clamp(ivec2(atUv * vec2(size) + offset), ivec2(0), size - 1), 0);
}

void main() {
    vec4 middle = read(vec2(0.0));
    float nw = brightness(read(vec2(-1.0, 1.0)).rgb);
    float ne = brightness(read(vec2(1.0, 1.0)).rgb);
    float sw = brightness(read(vec2(-1.0, -1.0)).rgb);
    float se = brightness(read(vec2(1.0, -1.0)).rgb);
    float own = brightness(middle.rgb);
    float darkest = min(own, min(min(nw, ne), min(sw, se)));
    float brightest = max(own, max(max(nw, ne), max(sw, se)));
    vec2 along = vec2(nw + ne - sw - se, nw + sw - ne - se);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.02), -3.0, 3.0);

    vec4 blended = (read(along * 0.7) + read(along * -0.7)) * 0.5;
    // A colour outside the range of the neighbours comes from another object and is not used.
    float shown = brightness(blended.rgb);
    bool isEdge = brightest - darkest > 0.05 && shown >= darkest && shown <= brightest;
    pixel = isEdge ? blended : middle;
}
