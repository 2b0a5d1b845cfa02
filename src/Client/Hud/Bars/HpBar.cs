using Engine;

/// <summary>
/// Draws HP and a shield in one sprite with a special shader. Its users set <see cref="hpRate"/> and
/// <see cref="sheildRate"/>.
/// </summary>
public class HpBar : Component
{
    private readonly record struct Look(float Hp, float Shield, bool IsOver, Color HpColor, Color ShieldColor);

    private Look? written;
    private bool isOver = true;
    private Sprite? sprite;

    /// <summary>The share of the bar for HP.</summary>
    public float hpRate = 1f;

    /// <summary>The share of the bar for the shield.</summary>
    public float sheildRate;

    public Shader? shader;
    public Texture? hpTex;
    public Texture? sheildTex;
    public Color hpCol = Color.White;
    public Color sheildCol = Color.White;

    /// <summary>Calculates the shares to draw. If they exceed the bar, they are scaled to fit.</summary>
    public void GetHpSheildRate(ref float hp, ref float shield)
    {
        float sum = hpRate + sheildRate;
        isOver = sum > 1f;
        if (sum == 0f)
        {
            Log.Info("Have no hp and shield!");
            return;
        }
        hp = isOver ? hpRate / sum : hpRate;
        shield = isOver ? 1f : sheildRate;
    }

    public static void CopyColor(Color color, out Color copy) => copy = color;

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
        sprite = SpriteMaterials.FindSprite(this);
        if (sprite == null)
            return;
        if (hpTex == null || sheildTex == null)
            Log.Warning($"[{SceneObject.Name}] have no HpTexture or SheildTex");
        else if (shader == null)
            Log.Warning($"[{SceneObject.Name}]'s shader is missing");
        else
            Setup(sprite, shader);
    }

    protected override void OnDestroyed() => sprite.OrNone()?.BeforeDraw = null;

    private void Setup(Sprite shape, Shader shader)
    {
        var material = new Material(shader);
        material.SetTexture("_HpTex", hpTex);
        material.SetTexture("_ShieldTex", sheildTex);
        SpriteMaterials.TellPlace(material, shape);
        shape.Material = material;
        shape.BeforeDraw = UpdateMaterial;
    }
}
