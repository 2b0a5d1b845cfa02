using Engine;

// What the picture, the sound and the panels have of a character. Nothing of it reaches the simulation.
public partial class Character
{
    public SceneObject? shadowPrefab;
    public Vector3 shadowOffset;
    public float shadowScale = 1f;

    /// <summary>The shadow comes from the light, not from a spot on the ground.</summary>
    public bool enablePlanarShadow = true;

    /// <summary>Status effects choose by it what shows on the character.</summary>
    public string fxClass = "";

    /// <summary>How large the mark of its side is.</summary>
    [NotData]
    public virtual Vector3 fxScale { get; set; } = Vector3.One;

    /// <summary>The spot on the ground, if it has one.</summary>
    public Shadow? shadow { get; private set; }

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
        return UtilEx.GetFloatingPivot(Transform, name, offset);
    }

    /// <summary>On the character's first frame.</summary>
    public virtual void InitUI() { }

    public virtual void UnintUI() { }

    public void CloseDialogue3D() { }

    public void SetShadowAvailable(bool available) { }

    public virtual void UpdateRenderingRelevant() { }

    public virtual void UpdatePlannerShadow() { }

    /// <summary>Marks the side that the character is on, as the player here sees it.</summary>
    public void CreateFactionEffect() { }

    public void PlayFX(string fxName, bool bindRotation) =>
        PlayFX(fxName, default, "", bindRotation, Vector3.Zero, Vector3.Zero, Vector3.One);

    public void PlayFX(
        string fxName,
        FXBindType bindType,
        string boneName,
        bool bindRotation,
        Vector3 offset,
        Vector3 rotation,
        Vector3 scale
    ) { }

    public void PlaySound(string soundName, float volume) { }

    public void PauseAllSound(bool pause) { }
}
