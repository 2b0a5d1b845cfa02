using Engine;

/// <summary>
/// The info above a character's head: name, level, icons and bars. Callers set the values; parts that the prefab lacks
/// are ignored.
/// </summary>
public partial class CharacterHeadInfo : Component
{
    private bool isLoaded;
    private (int Level, bool IsPlain, LuaFunctionHelper.GetFormattedLevelDelegate? Format)? shownLevel;

    private Sprite? headIcon;
    private LoadedPicture? headPicture;
    private Sprite? classIcon;
    private SceneObject? title;
    private Label? titleText;
    private Label? nameText;
    private Label? levelText;
    private Progress? hpBar;
    private Sprite? hpSprite;
    private TextureWidget? hpTexture;
    private Progress? resilienceBar;
    private Sprite? resilienceSprite;
    private Progress? castBar;
    private Sprite? castSprite;
    private Progress? tpBar;
    private Progress? armorBar;
    private Sprite? expSprite;
    private Sprite? expBackground;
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
        headIcon = Find<Sprite>("HeadIcon");
        headPicture = FindPicture("HeadIcon");
        nameText = Find<Label>("Name");
        classIcon = Find<Sprite>("ClassType");
        title = FindHidden("Title");
        titleText = title?.GetComponentInChildren<Label>(includeInactive: true);
        levelText = Find<Label>("Level");
        hpBar = FindBar("HP");
        hpSprite = Find<Sprite>("HP");
        hpTexture = Find<TextureWidget>("HP");
        resilienceBar = FindBar("Resilience");
        resilienceSprite = Find<Sprite>("Resilience");
        castBar = FindBar("Cast");
        castSprite = Find<Sprite>("Cast");
        tpBar = FindBar("TP");
        armorBar = FindBar("ArmorHP");
        expSprite = Find<Sprite>("Exp");
        expBackground = expSprite?.Transform.Find("Bg")?.GetComponent<Sprite>();
        skyArenaIcon = FindPicture("SkyArenaIcon");
        devilsTip = FindHidden("DevilsTip");
        friendTip = FindHidden("FriendTip");
    }

    public void SetName(string name) => nameText?.Key = name;

    public void SetTitleName(string name)
    {
        title?.SetActive(!string.IsNullOrEmpty(name));
        titleText?.Key = name;
    }

    /// <summary>Shows a level, formatted by the scripts if they set a function for that.</summary>
    public void SetLevel(int level)
    {
        LuaFunctionHelper.GetFormattedLevelDelegate? format = LuaFunctionHelper.GetFormattedLevel;
        if (levelText == null || shownLevel == (level, ignoreLvFmt, format))
            return;
        shownLevel = (level, ignoreLvFmt, format);
        levelText.Text = ignoreLvFmt ? $"{level}" : Guard.Ask(format, $"{level}", (ask, _) => ask(level) ?? "");
    }

    public void SetClassType(int classType)
    {
        if (!isOpenAnimation)
            classIcon?.SpriteName = $"class_{classType}";
    }

    /// <summary>An empty name hides the icon.</summary>
    public void SetHeadIcon(string icon)
    {
        headIcon?.SpriteName = icon;
        headPicture?.Show(icon);
    }

    /// <summary>Shows the sky-arena icon; an empty name hides it.</summary>
    public void SetSkyArenaIcon(string icon) => skyArenaIcon?.Show(icon);

    public void SetHP(double current, double maximum)
    {
        if (!isOpenAnimation)
            hpBar?.Update(current, maximum);
    }

    /// <summary>Does nothing: the bar is updated with the next change of the HP.</summary>
    public void OnMaxHpChanged(double maximum) { }

    public void SetResilience(double current, double maximum)
    {
        if (!isOpenAnimation)
            resilienceBar?.Update(current, maximum);
    }

    /// <summary>Shows the progress of casting, and hides the bar when that is complete.</summary>
    public void SetCast(float currentFrame, float totalFrames)
    {
        castBar?.Update(currentFrame, totalFrames);
        castBar?.go.SetActive(Progress.ShareOf(currentFrame, totalFrames) is > 0f and <= 1f);
    }

    public void SetTP(float current, float maximum) => tpBar?.Update(current, maximum);

    /// <summary>Hides the bar if the character has no armour.</summary>
    public void SetArmorHP(float current, float maximum)
    {
        if (isOpenAnimation)
            return;
        armorBar?.Update(current, maximum);
        armorBar?.go.SetActive(maximum > 0f);
    }

    public void SetExp(int current, int maximum) => expSprite?.FillAmount = Progress.ShareOf(current, maximum);

    /// <summary>
    /// Selects the colour of the experience bar by the player's creature branch. Players without one gain no experience,
    /// and have no bar.
    /// </summary>
    public void SetExpSprite(PlayerData playerData)
    {
        bool hasBranch = !string.IsNullOrEmpty(playerData.creatureBranchType);
        expSprite?.SceneObject.SetActive(hasBranch);
        if (!hasBranch)
            return;
        UIGlobalSettings.CommonBattleUISetting looks = UIGlobalSettings.Looks.commonBattleUISetting;
        expSprite?.SpriteName = $"{looks.xpBarSpriteBaseName}_{playerData.creatureBranchType}";
        expBackground?.SpriteName = $"{looks.xpBgSpriteBaseName}_{playerData.creatureBranchType}";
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
