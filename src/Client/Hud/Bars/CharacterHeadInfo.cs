using Engine;

/// <summary>
/// The info above a character's head: name, level, icons and bars. Callers set the values; parts that the prefab lacks
/// are ignored.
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

    /// <summary>The mark of the player whom all others hunt, or who wears the crown.</summary>
    public SceneObject? devilsTip { get; private set; }

    /// <summary>Shows the level as a plain number, without the scripts' format.</summary>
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

    /// <summary>Shows a level, formatted by the scripts if they set a function for that.</summary>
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

    /// <summary>An empty name hides the icon.</summary>
    public void SetHeadIcon(string icon)
    {
        sprHeadIcon?.SpriteName = icon;
        texHeadIcon?.Show(icon);
    }

    /// <summary>Shows the sky-arena icon; an empty name hides it.</summary>
    public void SetSkyArenaIcon(string icon) => skyArenaIcon?.Show(icon);

    public void SetHP(double current, double maximum)
    {
        if (!isOpenAnimation)
            proHP?.Update(current, maximum);
    }

    /// <summary>Does nothing: the bar is updated with the next change of the HP.</summary>
    public void OnMaxHpChanged(double maximum) { }

    public void SetResilience(double current, double maximum)
    {
        if (!isOpenAnimation)
            proResilience?.Update(current, maximum);
    }

    /// <summary>Shows the progress of casting, and hides the bar when that is complete.</summary>
    public void SetCast(float currentFrame, float totalFrames)
    {
        proCast?.Update(currentFrame, totalFrames);
        proCast?.go.SetActive(Progress.ShareOf(currentFrame, totalFrames) is > 0f and <= 1f);
    }

    public void SetTP(float current, float maximum) => proTP?.Update(current, maximum);

    /// <summary>Hides the bar if the character has no armour.</summary>
    public void SetArmorHP(float current, float maximum)
    {
        if (isOpenAnimation)
            return;
        proArmorHP?.Update(current, maximum);
        proArmorHP?.go.SetActive(maximum > 0f);
    }

    public void SetExp(int current, int maximum) => spriteExp?.FillAmount = Progress.ShareOf(current, maximum);

    /// <summary>Selects the colour of the experience bar by the player's creature branch.</summary>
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
