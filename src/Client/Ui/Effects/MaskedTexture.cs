using Engine;

/// <summary>Draws the texture on the same object with a special shader, while this component is enabled.</summary>
public abstract class MaskedTexture : Component
{
    private const string GrayShader = "Unlit/Transparent Colored Gray";

    private TextureWidget? texure;
    private Material? material;
    private bool isGray;

    protected abstract string ShaderName { get; }

    /// <summary>Whether changes apply at once, and not only when the component is next enabled.</summary>
    protected virtual bool FollowsChanges => true;

    /// <summary>Whether the texture gets its own look back when the component is disabled.</summary>
    protected virtual bool RestoresTexture => true;

    protected abstract void Write(Material on);

    protected override void OnEnabled()
    {
        texure = GetComponent<TextureWidget>();
        if (texure == null)
        {
            Log.Warning($"[{UIUtils.GetFullPath(SceneObject)}] have no UITexture Component");
            return;
        }
        if (!World.Graphics.HasShader(ShaderName))
        {
            Log.Info("Not Find Shader");
            return;
        }
        if (material == null || texure.Material != material)
            isGray = texure.Shader?.Name == GrayShader;
        material ??= new(World.Graphics.FindShader(ShaderName), SceneObject.Name);
        WriteAll(material);
        texure.Material = material;
        texure.BeforeDraw = OnDraw;
    }

    protected override void OnDisabled()
    {
        if (RestoresTexture)
            Restore();
    }

    protected override void OnDestroyed()
    {
        Restore();
        material?.Destroy();
    }

    private void OnDraw(Material inUse)
    {
        if (FollowsChanges)
            WriteAll(inUse);
    }

    private void WriteAll(Material on)
    {
        on.SetFloat("_IsGray", isGray ? 1f : 0f);
        Write(on);
    }

    private void Restore()
    {
        if (!texure.IsAlive() || texure.Material != material)
            return;
        texure.BeforeDraw = null;
        texure.Material = null;
    }
}
