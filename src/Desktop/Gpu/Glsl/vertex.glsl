layout(location = 0) in vec3 inPosition;
layout(location = 1) in vec3 inNormal;
layout(location = 2) in vec2 inUv;
layout(location = 3) in vec4 inColor;
layout(location = 4) in vec4 inBones;
layout(location = 5) in vec4 inWeights;

out vec3 atPosition;
out vec3 atNormal;
out vec2 atUv;
out vec4 atColor;
out vec3 atShadow;

struct Vertex {
    vec3 local;    // place in the mesh
    vec3 position; // place in the world
    vec3 normal;
    vec2 uv;
    vec4 color;
};

uniform samplerBuffer Matrices; // three rows for each
uniform ivec4 Instances;        // index of the first matrix; matrices per instance; bones per vertex; -1 if mirrored

mat3x4 matrixAt(int index) {
    int row = index * 3;
    return mat3x4(texelFetch(Matrices, row), texelFetch(Matrices, row + 1), texelFetch(Matrices, row + 2));
}

vec3 turned(vec3 normal, mat3x4 m) {
#ifdef SKINNED
    return normal * mat3(m[0].xyz, m[1].xyz, m[2].xyz);
#else
    // Keeps normals at right angles to stretched surfaces.
    mat3 rows = mat3(m[0].xyz, m[1].xyz, m[2].xyz);
    normal *= float(Instances.w);
    return vec3(dot(cross(rows[1], rows[2]), normal), dot(cross(rows[2], rows[0]), normal), dot(cross(rows[0], rows[1]), normal));
#endif
}

vec3 linearColor(vec3 c) { return c * (c * (c * 0.305306011 + 0.682171111) + 0.012522878); }
