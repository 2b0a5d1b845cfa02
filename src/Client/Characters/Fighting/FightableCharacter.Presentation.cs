using Engine;
using Lockstep;

public partial class FightableCharacter
{
    private readonly DamageGlow damageGlow;

    /// <summary>The panel above its head, if it has one.</summary>
    public CharacterHeadInfo? headInfo { get; protected set; }

    public string headIcon { get; protected set; } = "";

    /// <summary>Whether a name and bars float above the character.</summary>
    public bool isFloatingCharInfoEnabled { get; set; }

    /// <summary>The materials that glow when the character is hit.</summary>
    public List<Material> materials
    {
        get
        {
            EnsureCreated();
            return damageGlow.Materials;
        }
    }

    public virtual bool IsCharacterInfoEnabled() => true;

    /// <param name="ignoreLvFmt">The level stands there as a plain number.</param>
    public virtual void SetHeadInfo(Transform? headInfoTR, bool ignoreLvFmt)
    {
        if (!headInfoTR.IsAlive())
            return;
        headInfo = UIUtils.GetLoadedCharacterHeadInfo(headInfoTR.SceneObject);
        if (headInfo == null)
            return;
        headInfo.ignoreLvFmt = ignoreLvFmt;
        headInfo.SetHeadIcon(headIcon);
        headInfo.SetHP(curHP, maxHP);
        headInfo.SetResilience(resilience, maxResilience);
        headInfo.SetTP(curTP, maxTP);
    }

    public virtual void SetHeadIcon(string icon)
    {
        headInfo.OrNone()?.SetHeadIcon(icon);
        headIcon = icon;
    }

    public override void OnResilienceChanged(float change)
    {
        TellHeadInfo(static (info, self) => info.SetResilience(self.resilience, self.maxResilience));
        Messenger.Broadcast(MessengerEvents.ON_SELF_CHARACRER_RESILIENCE_CHANGED, this);
    }

    public void PlayHeadFXOfBuff(string buffName)
    {
        if (StatusEffectDataManager.GetStatusEffectShowData(buffName) is { visOnHeadInfo: true } buff)
            SceneObject.GetOrAddComponent<HeadFXController>().Play(buff.headFX);
    }

    public void StopHeadFXOfBuff(string buffName)
    {
        if (StatusEffectDataManager.GetStatusEffectShowData(buffName) is { visOnHeadInfo: true } buff)
            GetComponent<HeadFXController>()?.Stop(buff.headFX);
    }

    /// <summary>Lets the character light up for a moment, as a hit does.</summary>
    public void ShowDamageColor() => Guard.Run(damageGlow, static glow => glow.Show());

    public void ResetMatColors() => damageGlow.Reset();

    /// <summary>Looks up the materials again, so that new equipment glows as well.</summary>
    protected void OnLooksChanged() => damageGlow.Forget();

    /// <summary>Shows or hides the effects that the character always has about it.</summary>
    public virtual void EnableBaseFXs(bool enabled) { }

    public override void InitUI()
    {
        base.InitUI();
        Messenger.Broadcast(MessengerEvents.ON_ADD_FLOATING_TEXT, this, GetFloatingPivot("FloatingTextPivot"));
        if (isFloatingCharInfoEnabled)
            Messenger.Broadcast(
                MessengerEvents.ON_ADD_FLOATING_CHAR_INFO,
                this,
                GetFloatingPivot("FloatingCharInfoPivot")
            );
    }

    public override void UnintUI()
    {
        base.UnintUI();
        Messenger.Broadcast(MessengerEvents.ON_REMOVE_FLOATING_TEXT, this);
        if (isFloatingCharInfoEnabled)
            Messenger.Broadcast(MessengerEvents.ON_REMOVE_FLOATING_CHAR_INFO, this);
    }

    public override void EnableRender(bool enabled)
    {
        base.EnableRender(enabled);
        ShowFloatingCharInfo(enabled);
    }

    protected override void OnEnabled()
    {
        SimulatedState.Touch("A presence");
        ShowFloatingCharInfo(true);
    }

    protected override void OnDisabled()
    {
        if (!IsDestroyed) // Destroyed fighters are reported when they leave the room's list.
            SimulatedState.Touch("A presence");
        ShowFloatingCharInfo(false);
    }

    /// <summary>
    /// Updates the panel above the character's head, if it has one. An exception there doesn't disturb the simulation.
    /// </summary>
    internal void TellHeadInfo(Action<CharacterHeadInfo, FightableCharacter> change)
    {
        if (headInfo.IsAlive())
            Guard.Run(headInfo, this, change);
    }

    private void ShowFloatingCharInfo(bool isShown)
    {
        if (isFloatingCharInfoEnabled)
            Messenger.Broadcast(MessengerEvents.ON_ENABLE_FLOATING_CHAR_INFO, this, isShown);
    }
}
