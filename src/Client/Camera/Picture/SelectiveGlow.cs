/*
 * Draws the tagged objects into a borrowed texture, blurs it and hands it to the material that
 * composes the picture. Look must run before Draw in each frame, because it sets the glow field
 * that Draw reads, and the borrowed texture must stay valid until that material has been used.
 * When the shader is missing or nothing was drawn, glow is null and Draw sets the added strength
 * to 0.
 */
using Engine;

/// <summary>Adds a glow to objects whose shaders have the tag "RenderType Glow", however dark they are.</summary>
internal sealed class SelectiveGlow(NewBloom settings)
{
    /// <summary>
    /// Pass numbers for Blit, which must match the order of passes in the blur shader. The high
    /// algorithm uses the first two, the other one the last two.
    /// </summary>
    private const int Sideways = 0;
    private const int Upright = 1;
    private const int QuickUpright = 2;
    private const int QuickSideways = 3;
    private const float Spread = 10f;

    /// <summary>The factor of the blur's offset in each iteration.</summary>
    private static readonly float[] gaussFilter =
    [
        0.5f,
        0.5398f,
        0.5793f,
        0.6179f,
        0.6554f,
        0.6915f,
        0.7257f,
        0.758f,
        0.7881f,
        0.8159f,
        0.8413f,
    ];

    private readonly SelectiveCamera eye = new("selectiveGlowCameraObject");
    private Material? blur;
    private RenderTarget? glow;

    private Material? BlurMaterial =>
        blur = settings.CheckShaderAndCreateMaterial(
            settings.blurGlowShader ??= settings.World.Graphics.FindOptionalShader("GlowTool/Blur"),
            blur
        );

    /// <summary>Renders the glowing objects to a texture of their own.</summary>
    public void Look(Camera camera, RenderTarget picture, BorrowedTargets targets)
    {
        // The texture was borrowed for an earlier picture, so it must not survive an early return.
        glow = null;
        Shader? shader = settings.selectiveRenderGlowShader ??= settings.World.Graphics.FindOptionalShader(
            "GlowTool/RenderType"
        );
        if (!shader.IsAlive())
            return;
        RenderTarget seen = targets.Take(picture.Width, picture.Height, settings.glowSamples, hasDepth: true);
        if (eye.Render(camera, picture, shader, settings.glowLayer, seen))
            glow = seen;
    }

    /// <summary>
    /// Without a blur material the glow is still added, only unblurred.
    /// </summary>
    public void Draw(Material material, BorrowedTargets targets)
    {
        if (glow != null && BlurMaterial is { } blurMaterial)
            Blur(glow, targets.Take(glow.Width, glow.Height), blurMaterial);
        material.SetTexture("_Bloom2", glow);
        material.SetFloat("_GlowAdd", glow != null ? settings.glowAdd : 0f);
    }

    public void DestroyCamera() => eye.Destroy();

    public void Destroy() => blur?.Destroy();

    /// <summary>Blurs the source in place; <paramref name="other"/> is a temporary buffer.</summary>
    private void Blur(RenderTarget source, RenderTarget other, Material material)
    {
        bool isHigh = settings.blurAlgorithm == NewBloom.BlurAlgorithm.HighAlgorithm;
        // The loop reads gaussFilter from index 1 to 10, so 15 iterations become 10 here; the
        // other algorithm reads no table and needs no cap.
        int rounds = isHigh ? Math.Min(settings.blurIterations, gaussFilter.Length - 1) : settings.blurIterations;
        Graphics graphics = settings.World.Graphics;
        for (int i = 1; i <= rounds; i++)
        {
            if (isHigh)
            {
                // Grows with each round: with an inner spread of 1, 5 rounds and 2 samples, reach
                // goes from 1 to 5, and the offset from 0.5398 to 5 * 0.6915 = 3.4575.
                float reach = settings.blurSpreadInner * Spread * i / rounds / Math.Max(1, settings.glowSamples);
                material.SetFloat("_Offset", reach * gaussFilter[i]);
            }
            else
            {
                material.SetFloat("_BlurSize", 1f + settings.blurSpreadInner * i);
            }
            // Two passes per round bring the result back to the source, so it ends there after any
            // number of rounds.
            graphics.Blit(source, other, material, isHigh ? Sideways : QuickUpright);
            graphics.Blit(other, source, material, isHigh ? Upright : QuickSideways);
        }
    }
}
