/*
 * Builds a glow from targets of fixed size that are made once and reused for each picture. OnStart
 * loads the materials, and SetUp creates the targets and binds those textures that stay the same.
 * OnImage then shrinks the source, extracts the bright areas, blurs them at each level, merges the
 * levels into one glow and adds it to the source. Until SetUp has run, OnImage only copies the
 * picture.
 */
using Engine;

/// <summary>
/// A glow effect for showcases: bright areas are blurred at four small sizes and added to the picture. Its cost hardly
/// depends on the screen size.
/// </summary>
public class Lensmark_Hdr : PostEffectsBase, IImageEffect
{
    /// <summary>The targets of one size: the bright areas, the horizontally blurred ones, and the result.</summary>
    private readonly record struct Level(Material Blur, RenderTarget Bright, RenderTarget Work, RenderTarget Result);

    /// <summary>
    /// Level i blurs with materials[2 + i], so the number of sizes must match the numbered shaders
    /// in OnStart.
    /// </summary>
    private static readonly int[] Sizes = [256, 128, 64, 32];

    /// <summary>
    /// These two lists own what they hold: OnDestroyed destroys it, even if a shader was missing
    /// and SetUp never ran.
    /// </summary>
    private readonly List<RenderTarget> targets = [];
    private readonly List<Material> materials = [];
    private readonly List<Level> levels = [];
    private Material prefilter = null!;
    private Material light = null!;
    private Material all = null!;
    private Material combined = null!;
    private RenderTarget half = null!;
    private RenderTarget glow = null!;
    private bool isReady;

    /// <summary>
    /// Shared by all instances. OnStart fills both from the fields Amount and Glow, and OnFrame
    /// copies them back, so a later change has to be made here: one made to the fields is
    /// overwritten.
    /// </summary>
    public static float ChangeAmount { get; set; }
    public static float ChangeGlow { get; set; }

    // Kept for scenes that set them; the picture doesn't depend on them.
    public float Amount = 4.5f;
    public float Glow = 0.5f;

    public bool BringsGlow => isReady;

    public void OnImage(Graphics graphics, RenderTarget source, RenderTarget target)
    {
        if (!isReady)
        {
            graphics.Blit(source, target);
            return;
        }
        Level first = levels[0];
        graphics.Blit(source, half, prefilter);
        // The Work target of level 0 is only borrowed here. The light pass has to read it before
        // Blur overwrites it.
        graphics.Blit(half, first.Work, prefilter);
        graphics.Blit(first.Work, first.Bright, light);
        for (int i = 0; i < levels.Count; i++)
        {
            // Each level shrinks the unblurred bright areas of the level before, for example from
            // 256 to 128.
            if (i > 0)
                graphics.Blit(levels[i - 1].Bright, levels[i].Bright);
            Blur(graphics, levels[i]);
        }
        // The other levels' results reach this material through the textures bound in SetUp.
        graphics.Blit(first.Result, glow, all);
        graphics.Blit(source, target, combined);
    }

    /// <summary>Disables the effect at the lowest quality.</summary>
    public void OnGameQualityChanged() => Enabled = GameSettings.quality != GameQuality.Low;

    protected override void OnCreated()
    {
        this.Listen(MessengerEvents.ON_APPLY_QUALITY, OnGameQualityChanged);
        OnGameQualityChanged();
    }

    protected override void OnStart()
    {
        base.OnStart();
        (ChangeAmount, ChangeGlow) = (Amount, Glow);
        // SetUp picks materials by their place in this list: 0 prefilter, 1 light, 2 to 5 the
        // blurs, 6 all, 7 combined.
        string[] names = ["", "_Light", "_1", "_2", "_3", "_4", "_All", "_Combai"];
        foreach (string name in names)
        {
            if (CheckShaderAndCreateMaterial(World.Assets.Find<Shader>("Lensmark/Hdr" + name), null) is { } material)
                materials.Add(material);
        }
        // One missing shader would move all later materials to a wrong index, so the effect needs
        // the full set.
        if (materials.Count == names.Length)
            SetUp();
    }

    protected override void OnFrame() => (Amount, Glow) = (ChangeAmount, ChangeGlow);

    protected override void OnDestroyed()
    {
        targets.ForEach(static target => target.Destroy());
        materials.ForEach(static material => material.Destroy());
    }

    private void SetUp()
    {
        (prefilter, light, all, combined) = (materials[0], materials[1], materials[6], materials[7]);
        half = Make(320, 180);
        // Half a texel of this target: 0.5 / 320 = 0.0015625 across and 0.5 / 180 = 0.0028 down.
        prefilter.SetVector("_texelSize", new(0.5f / half.Width, 0.5f / half.Height, 0f, 0f));
        for (int i = 0; i < Sizes.Length; i++)
        {
            int size = Sizes[i];
            levels.Add(new(materials[2 + i], Make(size, size), Make(size, size), Make(size, size)));
        }
        glow = Make(Sizes[0], Sizes[0]);
        for (int i = 1; i < levels.Count; i++)
            all.SetTexture($"_MainTex{i}", levels[i].Result);
        combined.SetTexture("_MainTex1", glow);
        isReady = true;
    }

    private RenderTarget Make(int width, int height)
    {
        var target = new RenderTarget("Lensmark", width, height) { HasDepth = false, IsHighRange = true };
        targets.Add(target);
        return target;
    }

    private static void Blur(Graphics graphics, in Level level)
    {
        // One material serves both directions, so the direction has to be set before each blit.
        level.Blur.SetVector("_scaler", new(1f, 0f, 0f, 0f));
        graphics.Blit(level.Bright, level.Work, level.Blur);
        level.Blur.SetVector("_scaler", new(0f, 1f, 0f, 0f));
        graphics.Blit(level.Work, level.Result, level.Blur);
    }
}
