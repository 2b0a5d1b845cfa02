// One triangle over the whole picture, at the far end of the depths.
out vec3 atPosition;
out vec2 atUv;

void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
    atUv = corner * 0.5 + 0.5;
    vec4 far = ClipToWorld * vec4(corner, 1.0, 1.0);
    atPosition = far.xyz / far.w;
    gl_Position = vec4(corner, 1.0, 1.0);
}
