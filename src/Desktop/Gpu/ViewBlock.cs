/*
 * Packs the camera, sun, sky, fog and lamps of a view into a struct laid out as the shaders'
 * uniform block. The constructor computes every value, and FromSun derives a copy for the shadow
 * pass from it. Every field is made of four-float vectors, so the sequential layout has no gaps,
 * and spare w parts carry extra numbers. Colours are converted to linear light on the way.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;

namespace Desktop;

/// <summary>Values of the current view, shared by all shaders. The layout must match view.glsl.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct ViewBlock
{
    private Matrix4x4 worldToClip;
    private Matrix4x4 worldToShadow;
    private Matrix4x4 clipToWorld;
    private Vector4 eyeTime;
    private Vector4 sun;
    private Vector4 sunColor;
    private Vector4 ambientSky;
    private Vector4 ambientGround;
    private Vector4 skyTop;
    private Vector4 skyHorizon;
    private Vector4 fogColor;
    private Vector4 fogRange;
    private Vector4 picture;
    private Four lampPlaces;
    private Four lampColors;

    /// <summary>
    /// MaxLights vectors lie one after the other in place, as a vec4 array does in the block.
    /// </summary>
    [InlineArray(CameraView.MaxLights)]
    private struct Four
    {
        private Vector4 first;
    }

    public ViewBlock(CameraView view, RenderSettings settings, float time)
    {
        worldToClip = view.Projection * view.WorldToCamera;
        clipToWorld = worldToClip.Inverse;
        // Without a shadow view the identity keeps the matrix invertible and TexelWidth finite.
        worldToShadow = view.WorldToShadow ?? Matrix4x4.Identity;
        eyeTime = With(view.Eye, time);
        sun = With(settings.SunDirection.Normalized, settings.ShadowStrength);
        // The colour's alpha gives way to the width of one shadow texel in texture coordinates.
        sunColor = Light(settings.SunColor, settings.SunIntensity) with { w = 1f / settings.ShadowResolution };
        ambientSky = Light(settings.AmbientSky);
        ambientGround = Light(settings.AmbientGround);
        skyTop = Light(settings.SkyTop);
        skyHorizon = Light(settings.SkyHorizon);
        FogMode fogMode = view.IsFoggy ? settings.FogMode : FogMode.Linear;
        // The mode is stored one higher than its enum value. Without fog it counts as linear, and
        // fogRange stays zero.
        fogColor = Light(settings.FogColor) with { w = 1f + (int)fogMode };
        // Linear fog stores its start and the inverse of its length: from 10 to 60 gives 10 and
        // 0.02. A length below 0.01 counts as 0.01, which avoids a division by zero. Other modes
        // store only the density.
        fogRange =
            !view.IsFoggy ? default
            : fogMode == FogMode.Linear
                ? new(settings.FogStart, 1f / MathF.Max(0.01f, settings.FogEnd - settings.FogStart), 0f, 0f)
            : new(settings.FogDensity, 0f, 0f, 0f);
        picture = new(view.Area.width, view.Area.height, view.Lights.Length, TexelWidth(worldToShadow, settings));
        // Lamps past the count in picture.z keep zeros. The view may hold at most MaxLights
        // lights, as a larger index throws.
        for (int i = 0; i < view.Lights.Length; i++)
        {
            LightPoint light = view.Lights[i];
            lampPlaces[i] = With(light.Position, 1f / light.Range);
            lampColors[i] = Light(light.Color, light.Intensity);
        }
    }

    /// <summary>
    /// The width of a shadow texel in world units. The first row's length is clip units per world
    /// unit, and the map is 2 clip units wide: a length of 0.02 with 2048 texels gives 2 / 40.96,
    /// about 0.049.
    /// </summary>
    private static float TexelWidth(in Matrix4x4 worldToShadow, RenderSettings settings) =>
        2f
        / (new Vector3(worldToShadow.m00, worldToShadow.m01, worldToShadow.m02).Magnitude * settings.ShadowResolution);

    /// <summary>The view from the sun, for drawing into the shadow map.</summary>
    public readonly ViewBlock FromSun() =>
        this with
        {
            worldToClip = worldToShadow,
            clipToWorld = worldToShadow.Inverse,
        };

    /// <summary>Converts an sRGB colour to linear light.</summary>
    public static Vector4 Light(Color color, float strength = 1f) =>
        new(Light(color.r) * strength, Light(color.g) * strength, Light(color.b) * strength, color.a);

    /// <summary>
    /// A power of 2.2 approximates the sRGB curve, so 0.5 becomes about 0.22. Negative input
    /// becomes 0, since its power would be NaN.
    /// </summary>
    private static float Light(float shown) => shown <= 0f ? 0f : MathF.Pow(shown, 2.2f);

    private static Vector4 With(Vector3 v, float w) => new(v.x, v.y, v.z, w);
}
