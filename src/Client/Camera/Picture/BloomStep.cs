/*
 * Shrinks the picture into one of two borrowed targets, blurs it back and forth between them and
 * leaves the result in the material's _Bloom texture. That target is still in use when Draw
 * returns, so it must stay borrowed until the material has been drawn.
 */
using Engine;

/// <summary>Creates the blurred copy of the picture that is added for the bloom effect.</summary>
internal sealed class BloomStep(NewBloom settings)
{
    private const int Shrink = 0;
    private const int Upright = 2;
    private const int Sideways = 3;

    public void Draw(RenderTarget picture, Material material, BorrowedTargets targets)
    {
        material.SetFloat("_Contrast", settings.contrast);
        material.SetFloat("_Saturation", settings.saturation);
        material.SetFloat("_ContrastAvgColor", settings.contAvgColor);
        material.SetFloat("_BloomTransparency", settings.bloomTransparency);
        material.SetFloat("_ContrastBloom", settings.contrastBloom);
        material.SetFloat("_ContrastAvgColorBloom", settings.contrastAvgColorBloom);

        Graphics graphics = settings.World.Graphics;
        RenderTarget soft = targets.Take(picture.Width, picture.Height, settings.downSample);
        RenderTarget other = targets.Take(picture.Width, picture.Height, settings.downSample);
        graphics.Blit(picture, soft, material, Shrink);
        // Each round ends in soft, so soft holds the result even with zero iterations. The blur
        // widens by round: a bloomOffset of 0.5 gives sizes 1, 1.5 and 2.
        for (int i = 0; i < settings.iterations; i++)
        {
            material.SetFloat("_BlurSize", 1f + settings.bloomOffset * i);
            graphics.Blit(soft, other, material, Upright);
            graphics.Blit(other, soft, material, Sideways);
        }
        material.SetTexture("_Bloom", soft);
    }
}
