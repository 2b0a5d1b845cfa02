using Engine;

/// <summary>Shifts the colours of its camera's picture. Each value is a share to add: 0 changes nothing.</summary>
public class ColorAdjustment : PostEffectsBase, IImageEffect
{
    private Material? material;

    public float red;
    public float green;
    public float blue;
    public float brightness;

    public void OnImage(Graphics graphics, RenderTarget source, RenderTarget target)
    {
        material?.SetVector("_Amounts", new(red, green, blue, brightness));
        graphics.Blit(source, target, material);
    }

    protected override void OnCreated() =>
        material = CheckShaderAndCreateMaterial(World.Assets.Find<Shader>("Custom/ColorAdjustment"), null);

    protected override void OnDestroyed() => material?.Destroy();
}
