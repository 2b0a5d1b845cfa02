using Engine;

/// <summary>Lets the picture tremble behind hot air: behind things whose shaders have the tag "RenderType Distortion".</summary>
internal sealed class HeatDistortion(NewBloom settings)
{
    private const int Distort = 8;

    private readonly SelectiveCamera eye = new("selectiveDistortionCameraObject");

    /// <summary>Where the air is hot; null where it isn't.</summary>
    private RenderTarget? mask;

    /// <summary>Looks for hot air in the picture.</summary>
    public void Look(Camera camera, RenderTarget picture, BorrowedTargets targets)
    {
        mask = null;
        Shader? shader = settings.selectiveRenderDistortionShader ??= settings.World.Graphics.FindOptionalShader(
            "DistortionTool/RenderType"
        );
        if (!shader.IsAlive() || !settings.distortionNoiseTex.IsAlive())
            return;
        RenderTarget seen = targets.Take(picture.Width, picture.Height, settings.distortionSamples, hasDepth: true);
        if (eye.Render(camera, picture, shader, settings.distortionLayer, seen))
            mask = seen;
    }

    /// <summary>The picture itself where nothing trembles.</summary>
    public RenderTarget Draw(RenderTarget picture, Material material, BorrowedTargets targets)
    {
        if (mask == null)
            return picture;
        material.SetTexture("_DistortionMaskTex", mask);
        material.SetTexture("_DistortionNoiseTex", settings.distortionNoiseTex);
        material.SetFloat("_DistortionHeatTime", settings.distortionSpeed);
        material.SetFloat("_DistortionHeatForce", settings.distortionForce);
        RenderTarget trembling = targets.Take(picture.Width, picture.Height);
        settings.World.Graphics.Blit(picture, trembling, material, Distort);
        mask = null;
        return trembling;
    }

    public void DestroyCamera() => eye.Destroy();
}
