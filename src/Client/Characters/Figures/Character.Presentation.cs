using Engine;

// What the picture, the sound and the panels have of a character. Nothing of it reaches the simulation.
public partial class Character
{
    /// <summary>Just above the ground, so that it shows.</summary>
    private static readonly Vector3 factionEffectPlace = new(0f, 0.01f, 0f);

    private bool isUIResting;

    /// <summary>Status effects choose by it what shows on the character.</summary>
    public string fxClass = "";

    /// <summary>How large the mark of its side is.</summary>
    [NotData]
    public virtual Vector3 fxScale { get; set; } = Vector3.One;

    /// <summary>The mark of its side, if it has one.</summary>
    public SceneObject? factionEffect { get; private set; }

    /// <summary>The place below the character that panels follow, made when it is first asked for.</summary>
    public Transform GetFloatingPivot(string name)
    {
        GameGlobalSettings.CharacterOptions options = GameGlobalSettings.Instance?.characterOptions ?? new();
        Vector3 offset = name switch
        {
            "FloatingTextPivot" => options.floatingPivotOffset,
            "CreatureLevelUpTipPivot" => options.creatureLevelUpTipPivotOffest,
            "CreatureHangUpTipPivot" => options.creatureHangUpTipPivotOffest,
            "TutorialCreaturePivot" => options.creatureTutorialFollowPivotOffest,
            "ExpTipsPivotOffset" => options.expTipsPivotOffset,
            _ => options.hudPivotOffset,
        };
        return Bodies.GetFloatingPivot(Transform, name, offset);
    }

    /// <summary>Called on the character's first frame, to give it a name and bars.</summary>
    public virtual void InitUI() =>
        Messenger.Broadcast(MessengerEvents.INIT_CHARACTER_DIALOGUE3D, this, GetFloatingPivot("HudPivot"));

    public virtual void UnintUI() => Messenger.Broadcast(MessengerEvents.ON_DESTROY_DIALOGUE3D, this);

    public override void EnableRender(bool enabled)
    {
        base.EnableRender(enabled);
        EnableShadow(enabled);
    }

    public virtual void UpdateRenderingRelevant()
    {
        if (enablePlanarShadow)
            UpdatePlannerShadow();
    }

    public virtual void UpdatePlannerShadow() { }

    /// <summary>Marks the side that the character is on, as the player here sees it.</summary>
    public void CreateFactionEffect()
    {
        if (
            GameGlobalSettings.Instance?.characterOptions.factionEffects is { enableFactionEffect: true } effects
            && GetFactionEffect(effects) is { Length: > 0 } name
        )
            FXManager.Instance.LoadEffect(name, ShowFactionEffect);
    }

    public void PlayFX(string fxName, bool bindRotation) =>
        PlayFX(fxName, default, "", bindRotation, Vector3.Zero, Vector3.Zero, Vector3.One);

    /// <param name="bindRotation">Without effect: it always turns with the character.</param>
    public void PlayFX(
        string fxName,
        FXBindType bindType,
        string boneName,
        bool bindRotation,
        Vector3 offset,
        Vector3 rotation,
        Vector3 scale
    )
    {
        var effect = new BaseFX
        {
            stateFXName = fxName,
            bindType = bindType,
            bindBoneName = boneName,
            bindRotation = true,
            translate = offset,
            rotation = rotation,
            scale = scale,
        };
        FXManager.Instance.Play(effect.ExportFXInfo(SceneObject));
    }

    /// <summary>Silent, as is <see cref="PauseAllSound"/>: characters sound through their states. Scripts call both all the same.</summary>
    public void PlaySound(string soundName, float volume) { }

    public void PauseAllSound(bool pause) { }

    /// <summary>Between two lives in a pool nothing floats above the character.</summary>
    private void RestUI()
    {
        UnintUI();
        isUIResting = true;
    }

    /// <summary>By now the next life has a number of its own.</summary>
    private void BringBackUI()
    {
        if (!isUIResting)
            return;
        isUIResting = false;
        InitUI();
    }

    private string GetFactionEffect(GameGlobalSettings.FactionEffect effects)
    {
        if (this is not Player player)
            return effects.oppoFactionEffect;
        if (RoomStatic.IsSelfPlayer(player))
            return effects.selfFactionEffect;
        return
            RoomStatic.GetSelfPlayer() is { } self
            && FactionManager.Instance.IsFriendlyFaction(player.faction, self.faction)
            ? effects.friendFactionEffect
            : effects.oppoFactionEffect;
    }

    private void ShowFactionEffect(SceneObject? template)
    {
        if (!template.IsAlive() || !this.IsAlive() || !SceneObject.ActiveInHierarchy || factionEffect.IsAlive())
            return;
        factionEffect = template.Copy(Transform);
        Transform place = factionEffect.Transform;
        place.LocalPosition = factionEffectPlace;
        place.LocalScale = fxScale;
    }
}
