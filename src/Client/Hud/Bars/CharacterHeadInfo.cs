using Engine;

/// <summary>
/// What floats above a character's head: its name, level, icons and bars. It shows what its callers tell it, on those
/// parts that it has.
/// </summary>
public partial class CharacterHeadInfo : Component
{
    private bool isLoaded;
    private (int Level, bool IsPlain, LuaFunctionHelper.GetFormattedLevelDelegate? Format)? shownLevel;

    private Sprite? sprHeadIcon;
    private LoadedPicture? texHeadIcon;
    private Sprite? sprClassType;
    private SceneObject? title;
    private Label? labTitle;
    private Label? labName;
    private Label? labLevel;
    private Progress? proHP;
    private Sprite? sprHP;
    private TextureWidget? hpTexture;
    private Progress? proResilience;
    private Sprite? sprResilience;
    private Progress? proCast;
    private Sprite? sprCast;
    private Progress? proTP;
    private Progress? proArmorHP;
    private Sprite? spriteExp;
    private Sprite? spriteExpBg;
    private LoadedPicture? skyArenaIcon;
    private SceneObject? friendTip;

    /// <summary>Marks the one whom all others hunt, or who wears the crown.</summary>
    public SceneObject? devilsTip { get; private set; }

    /// <summary>Shows the bare number of the level.</summary>
    [NotData]
    public bool ignoreLvFmt { get; set; }

    /// <summary>Finds the parts below the object; later calls do nothing.</summary>
    public void Load()
    {
        if (isLoaded)
            return;
        isLoaded = true;
        sprHeadIcon = Find<Sprite>("HeadIcon");
        texHeadIcon = FindPicture("HeadIcon");
        labName = Find<Label>("Name");
        sprClassType = Find<Sprite>("ClassType");
        title = FindHidden("Title");
        labTitle = title?.GetComponentInChildren<Label>(includeInactive: true);
        labLevel = Find<Label>("Level");
        proHP = FindBar("HP");
        sprHP = Find<Sprite>("HP");
        hpTexture = Find<TextureWidget>("HP");
        proResilience = FindBar("Resilience");
        sprResilience = Find<Sprite>("Resilience");
        proCast = FindBar("Cast");
        sprCast = Find<Sprite>("Cast");
        proTP = FindBar("TP");
        proArmorHP = FindBar("ArmorHP");
        spriteExp = Find<Sprite>("Exp");
        spriteExpBg = spriteExp?.Transform.Find("Bg")?.GetComponent<Sprite>();
        skyArenaIcon = FindPicture("SkyArenaIcon");
        devilsTip = FindHidden("DevilsTip");
        friendTip = FindHidden("FriendTip");
    }

    public void SetName(string name) => labName?.Key = name;

    public void SetTitleName(string name)
    {
        title?.SetActive(!string.IsNullOrEmpty(name));
        labTitle?.Text = name;
    }

    /// <summary>Shows a level as the scripts write it, if they do.</summary>
    public void SetLevel(int level)
    {
        LuaFunctionHelper.GetFormattedLevelDelegate? format = LuaFunctionHelper.GetFormattedLevel;
        if (labLevel == null || shownLevel == (level, ignoreLvFmt, format))
            return;
        shownLevel = (level, ignoreLvFmt, format);
        labLevel.Text = !ignoreLvFmt && format != null ? format(level) ?? "" : $"{level}";
    }

    public void SetClassType(int classType)
    {
        if (!isOpenAnimation)
            sprClassType?.SpriteName = $"class_{classType}";
    }

    /// <summary>The icon's place stays empty without a name.</summary>
    public void SetHeadIcon(string icon)
    {
        sprHeadIcon?.SpriteName = icon;
        texHeadIcon?.Show(icon);
    }

    /// <summary>The place in the sky arena, as a picture of that name; empty without one.</summary>
    public void SetSkyArenaIcon(string icon) => skyArenaIcon?.Show(icon);

    public void SetHP(double current, double maximum)
    {
        if (!isOpenAnimation)
            proHP?.Update(current, maximum);
    }

    /// <summary>The bar waits for the next change.</summary>
    public void OnMaxHpChanged(double maximum) { }

    public void SetResilience(double current, double maximum)
    {
        if (!isOpenAnimation)
            proResilience?.Update(current, maximum);
    }

    /// <summary>Shows until the moment has come for which somebody gathers strength.</summary>
    public void SetCast(float currentFrame, float totalFrames)
    {
        proCast?.Update(currentFrame, totalFrames);
        proCast?.go.SetActive(Progress.ShareOf(currentFrame, totalFrames) is > 0f and <= 1f);
    }

    public void SetTP(float current, float maximum) => proTP?.Update(current, maximum);

    /// <summary>Whoever has no armour has no bar for it.</summary>
    public void SetArmorHP(float current, float maximum)
    {
        if (isOpenAnimation)
            return;
        proArmorHP?.Update(current, maximum);
        proArmorHP?.go.SetActive(maximum > 0f);
    }

    public void SetExp(int current, int maximum) => spriteExp?.FillAmount = Progress.ShareOf(current, maximum);

    /// <summary>Each branch of creatures has experience of its own colour.</summary>
    public void SetExpSprite(PlayerData playerData)
    {
        UIGlobalSettings.CommonBattleUISetting looks = UIGlobalSettings.Looks.commonBattleUISetting;
        spriteExp?.SpriteName = $"{looks.xpBarSpriteBaseName}_{playerData.creatureBranchType}";
        spriteExpBg?.SpriteName = $"{looks.xpBgSpriteBaseName}_{playerData.creatureBranchType}";
    }

    protected override void OnCreated() => Load();

    private SceneObject? Find(string name) => SceneObject.FindDescendant(name);

    private T? Find<T>(string name)
        where T : Component => Find(name)?.GetComponent<T>();

    private Progress? FindBar(string name) => Find(name) is { } bar ? new(bar) : null;

    private LoadedPicture? FindPicture(string name) => Find<TextureWidget>(name) is { } widget ? new(widget) : null;

    private SceneObject? FindHidden(string name)
    {
        SceneObject? part = Find(name);
        part?.SetActive(false);
        return part;
    }
}
