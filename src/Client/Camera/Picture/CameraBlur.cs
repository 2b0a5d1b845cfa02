/*
 * Shrinks the camera's picture, blurs the small copy by running the Upright and Sideways passes in
 * turn, and stretches the result onto the target. OnCreated looks up the shader, BloomGlowMaterial
 * makes a material from it on demand, and OnImage runs the passes through Draw. Draw hands its
 * temporary target over to the caller, so OnImage has to release each one after its last use.
 */
using Engine;

/// <summary>Blurs the whole picture.</summary>
public class CameraBlur : PostEffectsBase, IImageEffect
{
    private const string ShaderName = "Custom/Kv/Camera/NewBloom";

    /// <summary>
    /// Indexes of passes in the shader, so they have to follow its order of passes.
    /// </summary>
    private const int Copy = 0;
    private const int Upright = 2;
    private const int Sideways = 3;

    private Shader? bloomShader;
    private Material? blurMaterial;

    /// <summary>How much the blur grows with each iteration.</summary>
    public float blurPower = 1f;
    public int downSample = 4;
    public int iterations = 2;

    public Material? BloomGlowMaterial => blurMaterial = CheckShaderAndCreateMaterial(bloomShader, blurMaterial);

    public void OnImage(Graphics graphics, RenderTarget source, RenderTarget target)
    {
        if (BloomGlowMaterial is not { } material)
        {
            // Without a usable shader the picture must still reach the target.
            graphics.Blit(source, target);
            return;
        }
        // The lower limits keep a downSample of 0 from dividing by zero and a tiny source from
        // shrinking to nothing. A source of 1920 by 1080 with downSample 4 gives 480 by 270.
        int divisor = Math.Max(1, downSample);
        int width = Math.Max(1, source.Width / divisor);
        int height = Math.Max(1, source.Height / divisor);
        RenderTarget picture = Draw(graphics, source, width, height, material, Copy);
        for (int i = 0; i < iterations; i++)
        {
            // With blurPower 1, the sizes are 1, 2, 3 and so on.
            material.SetFloat("_BlurSize", 1f + blurPower * i);
            RenderTarget upright = Draw(graphics, picture, width, height, material, Upright);
            graphics.ReleaseTemporary(picture);
            picture = Draw(graphics, upright, width, height, material, Sideways);
            graphics.ReleaseTemporary(upright);
        }
        graphics.Blit(picture, target, material, Copy);
        graphics.ReleaseTemporary(picture);
    }

    protected override void OnCreated()
    {
        bloomShader = World.Assets.Find<Shader>(ShaderName);
        if (bloomShader == null)
            Log.Warning($"[{SceneObject.Path}] can't find bloomShader to blur the Camera");
    }

    protected override void OnDestroyed() => blurMaterial?.Destroy();

    private static RenderTarget Draw(
        Graphics graphics,
        RenderTarget source,
        int width,
        int height,
        Material material,
        int pass
    )
    {
        RenderTarget drawn = graphics.TakeTemporary(width, height, hasDepth: false, source.IsHighRange);
        graphics.Blit(source, drawn, material, pass);
        return drawn;
    }
}
