// Values of the current view, shared by all shaders. The layout must match ViewBlock in C#.
layout(std140, row_major) uniform View {
    mat4 WorldToClip;
    mat4 WorldToShadow;
    mat4 ClipToWorld;
    vec4 EyeTime;       // the camera's place; seconds
    vec4 Sun;           // direction of the light; strength of shadows
    vec4 SunColor;      // w: a texel of the shadow map
    vec4 AmbientSky;
    vec4 AmbientGround;
    vec4 SkyTop;
    vec4 SkyHorizon;
    vec4 FogColor;      // w: 1 linear, 2 exponential, 3 exponential squared
    vec4 FogRange;      // linear: start, 1 / length; otherwise: density
    vec4 Picture;       // width and height in pixels; number of lamps; width of a shadow's texel in the world
    vec4 LampPlaces[4]; // w: 1 / range
    vec4 LampColors[4];
};

#define Eye EyeTime.xyz
#define Time EyeTime.w
