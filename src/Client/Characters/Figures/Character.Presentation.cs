using Engine;

// The character's effects, sounds and floating panels. Nothing here changes the simulation.
public partial class Character
{
    /// <summary>Just above the ground, so that it shows.</summary>
    private static readonly Vector3 factionEffectPlace = new(0f, 0.01f, 0f);

    private bool isUIResting;

    /// <summary>The class by which status effects choose the visual effects for the character.</summary>
    public string fxClass = "";

    /// <summary>The scale of the effect that marks the character's side.</summary>
    [NotData]
    public virtual Vector3 fxScale { get; set; } = Vector3.One;

    /// <summary>The effect that marks the character's side, if it has one.</summary>
    public SceneObject? factionEffect { get; private set; }

    /// <summary>The child object that floating panels follow, created when it is first asked for.</summary>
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

    /// <summary>Marks the character as the player here, its friend or its opponent.</summary>
    public void CreateFactionEffect()
    {
        if (
            GameGlobalSettings.Instance?.characterOptions.factionEffects is { enableFactionEffect: true } effects
            && GetFactionEffect(effects) is { Length: > 0 } name
        )
            FXManager.Instance.LoadEffect(name, ShowFactionEffect);
    }

    /// <summary>
    /// Shows or hides the mark of a visible character's side, for films. What else belongs to it stays, such as a light.
    /// </summary>
    internal void ShowFactionMark(bool isShown)
    {
        foreach (
            Renderer mark in factionEffect.OrNone()?.GetComponentsInChildren<Renderer>(includeInactive: true) ?? []
        )
            mark.Enabled = isShown && visible;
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

    /// <summary>Plays a sound at the character.</summary>
    public void PlaySound(string soundName, float volume) =>
        SoundManager.Instance?.PlaySound(this, new SonantAudioClip { eventName = soundName }, volume);

    /// <summary>Does nothing, but scripts call it: a character's sounds are short.</summary>
    public void PauseAllSound(bool pause) { }

    /// <summary>Removes the floating panels while the character is in its pool.</summary>
    private void RestUI()
    {
        Guard.Run(this, static self => self.UnintUI());
        isUIResting = true;
    }

    /// <summary>
    /// Restores the floating panels in the first step of the next life, when the character has its new id.
    /// </summary>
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
        factionEffect.IsGuest = true;
        Transform place = factionEffect.Transform;
        place.LocalPosition = factionEffectPlace;
        place.LocalScale = fxScale;
    }
}
