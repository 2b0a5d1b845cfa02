using Engine;

/// <summary>Distorts the picture behind hot air: objects whose shaders have the tag "RenderType Distortion".</summary>
internal sealed class HeatDistortion(NewBloom settings)
{
    private const int Distort = 8;

    private readonly SelectiveCamera eye = new("selectiveDistortionCameraObject");

    /// <summary>The areas to distort; null if there are none.</summary>
    private RenderTarget? mask;

    /// <summary>Renders the mask of the areas to distort.</summary>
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

    /// <summary>Returns the picture itself if there is nothing to distort.</summary>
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
