using System.Globalization;
using Engine;

/// <summary>
/// Shows over the picture of the battle what its objects announce on the event bus. It decides nothing, and hears everything
/// for as long as it lives, hidden or not.
/// </summary>
public partial class BattleUI : Component
{
    private readonly UIDialogue3DHandler dialogue3DHandler = new();
    private CharInfos charInfos = null!;
    private HPTexts hpTexts = null!;
    private SceneObject? comboText;

    public HPChangeUIConfig hpChangeUIConifg = new();

    // What follows is used where it stands.
    public SceneObject? comboTextPrefab;
    public Transform? comboTextTarget;

    /// <summary>How long a player keeps the power that the scripts gave.</summary>
    public SceneObject? progressBar;

    // Copies of these stand beside them.
    public SceneObject? floatingSelfInfoPrefab;
    public SceneObject? floatingCharInfoPrefab;
    public SceneObject? floatingMonInfoPrefab;
    public SceneObject? floatingCharGoldTipsPrefab;

    // Copies of these go below the HUD's root.
    public SceneObject? floatingTextPrefab;
    public SceneObject? tipTextPrefab;
    public SceneObject? dialogue3DPrefab;
    public SceneObject? playerDeadPositionPrefab;

    /// <summary>While this begins, the root among its children hasn't.</summary>
    private SceneObject? HudRoot =>
        World.Ui.HudRoot ?? SceneObject.GetComponentInChildren<HudRoot>(includeInactive: true)?.SceneObject;

    /// <summary>Adds a copy of a template below an object, or below the HUD's root; null without either.</summary>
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

    /// <summary>Adds a copy of one of the HUD's own parts to where that stands.</summary>
    private SceneObject? AddBeside(SceneObject? template)
    {
        SceneObject? copy = AddHUDChild(template, template.OrNone()?.Transform.Parent?.SceneObject);
        copy?.SetActive(true);
        return copy;
    }

    /// <summary>Marks where a player fell, for the rest of the battle.</summary>
    private void OnSpawnPlayerDeadPosition(Vector3 position, string name)
    {
        if (AddHUDChild(playerDeadPositionPrefab) is not { } marker)
            return;
        marker.GetComponentInChildren<Label>(includeInactive: true)?.Key = name;
        marker.SetActive(true);
        var place = new SceneObject($"Where {name} fell");
        place.Transform.Position = position;
        UIFollowTarget follower = marker.AddComponent<UIFollowTarget>();
        follower.target = place.Transform;
        follower.UpdateOnce(false);
    }

    /// <param name="amount">From 0 to 1, in whatever type of number the sender has.</param>
    private void OnForcePowerTime(bool show, object amount)
    {
        progressBar.OrNone()?.SetActive(show);
        progressBar
            .OrNone()
            ?.GetComponent<ProgressBar>()
            ?.Value = Convert.ToSingle(amount, CultureInfo.InvariantCulture);
    }
}
