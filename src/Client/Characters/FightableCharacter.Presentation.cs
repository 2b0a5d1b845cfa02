using Engine;

public partial class FightableCharacter
{
    private readonly DamageGlow damageGlow = new();

    /// <summary>The panel above its head, if it has one.</summary>
    public CharacterHeadInfo? headInfo { get; protected set; }

    public string headIcon { get; protected set; } = "";

    /// <summary>Bars float above it.</summary>
    public bool isFloatingCharInfoEnabled { get; set; }

    /// <summary>Those that glow when it is hit.</summary>
    public List<Material> materials => damageGlow.Materials;

    public virtual bool IsCharacterInfoEnabled() => true;

    /// <param name="ignoreLvFmt">The level stands there as a plain number.</param>
    public virtual void SetHeadInfo(Transform? headInfoTR, bool ignoreLvFmt) { }

    public virtual void SetHeadIcon(string icon) => headIcon = icon;

    public void PlayHeadFXOfBuff(string buffName) { }

    public void StopHeadFXOfBuff(string buffName) { }

    /// <summary>Lights up for a moment.</summary>
    public void ShowDamageColor() => damageGlow.Show();

    /// <summary>Shows or hides the effects that the character always has about it.</summary>
    public virtual void EnableBaseFXs(bool enabled) { }
}
