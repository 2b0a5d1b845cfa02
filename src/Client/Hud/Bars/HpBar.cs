using Engine;

/// <summary>
/// Draws HP and the shield behind them with a shader of its own, in the shape of its sprite. Whoever shows a character
/// sets the two parts.
/// </summary>
public class HpBar : Component
{
    private readonly record struct Look(float Hp, float Shield, bool IsOver, Color HpColor, Color ShieldColor);

    private Look? written;
    private bool isOver = true;
    private Sprite? sprite;

    /// <summary>The part of the bar that HP fill.</summary>
    public float hpRate = 1f;

    /// <summary>The part that the shield fills.</summary>
    public float sheildRate;

    public Shader? shader;
    public Texture? hpTex;
    public Texture? sheildTex;
    public Color hpCol = Color.White;
    public Color sheildCol = Color.White;

    /// <summary>The parts to draw; a full bar shows the shield over its end.</summary>
    public void GetHpSheildRate(ref float hp, ref float shield)
    {
        float sum = hpRate + sheildRate;
        if (sum == 0f)
        {
            Log.Info("Have no hp and shield!");
            return;
        }
        isOver = sum > 1f;
        hp = isOver ? hpRate / sum : hpRate;
        shield = isOver ? 1f : sheildRate;
    }

    /// <summary>Called before each drawing.</summary>
    public void UpdateMaterial(Material material)
    {
        Look now = new(hpRate, sheildRate, isOver, hpCol, sheildCol);
        if (now == written)
            return;
        float hp = 0f;
        float shield = 0f;
        GetHpSheildRate(ref hp, ref shield);
        material.SetFloat("_Hp", hp);
        material.SetFloat("_Shield", shield);
        material.SetFloat("_IsOver", isOver ? 1f : 0f);
        material.SetColor("_HpCol", hpCol);
        material.SetColor("_ShieldCol", sheildCol);
        written = now with { IsOver = isOver };
    }

    protected override void OnCreated()
    {
        if (FindFault() is { } fault)
            Log.Error(fault);
        else
            Setup(sprite!, sprite!.AtlasSprite!, sprite.MainTexture!);
    }

    protected override void OnDestroyed() => sprite.OrNone()?.BeforeDraw = null;

    private string? FindFault()
    {
        Widget? widget = GetComponent<Widget>();
        sprite = widget as Sprite;
        return widget == null ? $"[{SceneObject.Name}] have no UIWidget"
            : sprite == null ? $"[{SceneObject.Name}] have no sprite"
            : sprite.Atlas == null ? $"[{sprite.SceneObject.Name}] have no atlas"
            : sprite.AtlasSprite == null ? $"[{sprite.SceneObject.Name}] have no atlasSprite"
            : sprite.MainTexture == null ? $"[{sprite.SceneObject.Name}]'s Atlas have no mainTexture"
            : hpTex == null || sheildTex == null ? $"[{sprite.SceneObject.Name}] have no HpTexture or SheildTex"
            : shader == null ? $"[{sprite.SceneObject.Name}]'s shader is missing"
            : null;
    }

    /// <summary>The shader has to know the sprite's place in the atlas.</summary>
    private void Setup(Sprite shape, AtlasSprite area, Texture atlas)
    {
        if (atlas.Width == 0 || atlas.Height == 0)
            return;
        var material = new Material(shader!) { MainTexture = atlas };
        material.SetTexture("_HpTex", hpTex);
        material.SetTexture("_ShieldTex", sheildTex);
        material.SetFloat("_WidthRate", (float)area.Width / atlas.Width);
        material.SetFloat("_HeightRate", (float)area.Height / atlas.Height);
        material.SetFloat("_XOffset", (float)area.X / atlas.Width);
        material.SetFloat("_YOffset", (float)(atlas.Height - area.Y - area.Height) / atlas.Height);
        shape.Material = material;
        shape.BeforeDraw = UpdateMaterial;
    }
}
