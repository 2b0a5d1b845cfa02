using Engine;

/// <summary>Makes hidden players, and the grass around them, transparent.</summary>
public class CloakOperator : RendererHolder.RendererOperator
{
    private Shader? shader;
    private float matAlpha;

    /// <param name="args">The shader and the remaining opacity.</param>
    public override void HandleSetupArgs(object?[] args)
    {
        if (args.Length < 2)
            return;
        shader = args[0] as Shader;
        matAlpha = (float)args[1]!;
    }

    public override bool IsValidRenderer(Renderer renderer) => true;

    public override void SetupMaterial(Material material)
    {
        if (shader.IsAlive())
            material.Shader = shader;
        material.SetColor("_Color", material.GetColor("_Color") with { a = matAlpha });
    }
}
