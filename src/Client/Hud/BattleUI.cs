using System.Globalization;
using Engine;
using Lockstep;

/// <summary>
/// The overlay of a battle: shows what objects report by events, without any game logic of its own. It receives events
/// until it is destroyed, even while hidden.
/// </summary>
public partial class BattleUI : Component
{
    private readonly UIDialogue3DHandler dialogue3DHandler = new();
    private CharInfos charInfos = null!;
    private HPTexts hpTexts = null!;
    private SceneObject? comboText;

    public HPChangeUIConfig hpChangeUIConifg = new();

    // Used directly, not copied.
    public SceneObject? comboTextPrefab;
    public Transform? comboTextTarget;

    /// <summary>The remaining time of a power that scripts gave to a player.</summary>
    public SceneObject? progressBar;

    // Templates; copies get the same parent.
    public SceneObject? floatingSelfInfoPrefab;
    public SceneObject? floatingCharInfoPrefab;
    public SceneObject? floatingMonInfoPrefab;
    public SceneObject? floatingCharGoldTipsPrefab;

    // Templates; copies are added to the HUD's root.
    public SceneObject? floatingTextPrefab;
    public SceneObject? tipTextPrefab;
    public SceneObject? dialogue3DPrefab;
    public SceneObject? playerDeadPositionPrefab;

    /// <summary>Searches the children as well, since their root isn't registered yet during creation.</summary>
    private SceneObject? HudRoot =>
        World.Ui.HudRoot ?? SceneObject.GetComponentInChildren<HudRoot>(includeInactive: true)?.SceneObject;

    /// <summary>Adds a copy of a template to an object, or else to the HUD's root; null without either.</summary>
    public SceneObject? AddHUDChild(SceneObject? template, SceneObject? parent = null)
    {
        if (!template.IsAlive())
            return null;
        if ((parent.OrNone() ?? HudRoot) is { } top)
            return World.Ui.AddChild(top, template);
        Log.Warning($"\"{template.Name}\" has no place on the HUD: no object has a {nameof(HudRoot)}");
        return null;
    }

    protected override void OnCreated()
    {
        dialogue3DHandler.Init(this, dialogue3DPrefab);
        InitHUD();
        charInfos = new(this);
        hpTexts = new(this);
        _ = new GoldTips(this);
        _ = new TipTexts(this);
        this.Listen<bool>(MessengerEvents.ON_SHOW_BATTLE_UI, SceneObject.SetActive);
        this.Listen<Vector3, string>(MessengerEvents.ON_SPAWN_PLAYER_DEAD_POSITION, OnSpawnPlayerDeadPosition);
        this.Listen<bool, object>(MessengerEvents.ON_FORCE_POWER_TIME, OnForcePowerTime);
    }

    protected override void OnEnabled() => comboText?.SetActive(false);

    protected override void OnDisabled() => comboText.OrNone()?.SetActive(false);

    private void InitHUD()
    {
        if (comboTextPrefab.IsAlive() && comboTextTarget.IsAlive())
        {
            comboText = comboTextPrefab;
            comboText.SetActive(false);
            comboText.AddComponent<UIFollowTarget>().target = comboTextTarget;
        }
        floatingSelfInfoPrefab?.SetActive(false);
        floatingCharInfoPrefab?.SetActive(false);
        floatingMonInfoPrefab?.SetActive(false);
        floatingCharGoldTipsPrefab?.SetActive(false);
    }

    /// <summary>Adds an active copy of a template to the template's own parent.</summary>
    private SceneObject? AddBeside(SceneObject? template)
    {
        SceneObject? copy = AddHUDChild(template, template.OrNone()?.Transform.Parent?.SceneObject);
        copy?.SetActive(true);
        return copy;
    }

    /// <summary>Marks the position where a player died, for the rest of the battle.</summary>
    private void OnSpawnPlayerDeadPosition(Vector3 position, string name)
    {
        if (LockstepManager.IsCatchingUp || AddHUDChild(playerDeadPositionPrefab) is not { } marker)
            return;
        marker.GetComponentInChildren<Label>(includeInactive: true)?.Key = name;
        marker.SetActive(true);
        var place = new SceneObject($"Where {name} fell");
        place.Transform.Position = position;
        UIFollowTarget follower = marker.AddComponent<UIFollowTarget>();
        follower.target = place.Transform;
        follower.UpdateOnce(false);
    }

    /// <param name="amount">From 0 to 1, as any numeric type.</param>
    private void OnForcePowerTime(bool show, object amount)
    {
        progressBar.OrNone()?.SetActive(show);
        progressBar
            .OrNone()
            ?.GetComponent<ProgressBar>()
            ?.Value = Convert.ToSingle(amount, CultureInfo.InvariantCulture);
    }
}
