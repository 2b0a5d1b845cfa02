/*
 * Keeps the battle buttons and passes game events to them through static methods, which act on the
 * current instance. OnCreated registers it and builds the list, OnSelfPlayerReady then gives the
 * buttons their player, and only after that does OnFrame update them. Without an instance, events
 * are dropped and queries answer false, except IsButtonAvailable.
 */
using Engine;
using Lockstep;

/// <summary>
/// Simple buttons for battle keys, active once <see cref="OnSelfPlayerReady"/> was called. The game's own screens use
/// joysticks instead: see <see cref="UIJoystickAttack"/> and <see cref="UIJoystickSkill"/>.
/// </summary>
public partial class BattleButtons : Component
{
    public static BattleButtons? instance => Living<BattleButtons>.Instance;

    /// <summary>The attack button.</summary>
    public SceneObject? attack;

    [NotData]
    public BattleButton[] buttons { get; private set; } = [];

    private bool initialized;
    private bool locked;

    public static bool HasInstance() => instance != null;

    public static void Lock(bool locked) => instance?.locked = locked;

    public static bool IsLocked() => instance is { locked: true };

    /// <summary>
    /// Needs an existing instance: a call before OnCreated is lost, and the buttons stay idle until
    /// the next one.
    /// </summary>
    public static void OnSelfPlayerReady(Player player)
    {
        ForEach(player, static (button, player) => button.Setup(player));
        instance?.initialized = true;
    }

    public static void OnSelfWeaponChange(int slot) =>
        ForEach(slot, static (button, slot) => button.OnWeaponChanged(slot));

    public static void OnSelfPlayerCastSkill(int skillID) =>
        ForEach(skillID, static (button, skillID) => button.OnCastSkill(skillID));

    /// <summary>
    /// A button whose object is gone never matches.
    /// </summary>
    public static bool IsBattleButton(string name) =>
        instance is { } all && Array.Exists(all.buttons, button => button.obj.IsAlive() && button.obj.Name == name);

    /// <summary>Whether the first button for the key could cast its skill now.</summary>
    public static bool IsSkillCastable(BattleKeyType type) =>
        instance is { } all && Array.Find(all.buttons, button => button.battleKey == type)?.IsCastable() == true;

    public static bool IsButtonAvailable(BattleKeyType type) => true;

    /// <summary>
    /// Disabling a held button also releases its key, through the handler that OnSetup hooks to
    /// OnDisable.
    /// </summary>
    public static void SetButtonsEnable(bool enable) =>
        ForEach(enable, static (button, enable) => button.obj.OrNone()?.SetActive(enable));

    protected override void OnCreated()
    {
        Living<BattleButtons>.Instance = this;
        buttons = [new SkillButton(attack, BattleKeyType.Attack, 0)];
    }

    protected override void OnFrame()
    {
        if (!initialized)
            return;
        foreach (BattleButton button in buttons)
            button.Update();
    }

    /// <summary>
    /// Taking the value as an argument lets callers pass static lambdas, which capture nothing and
    /// so need no closure for each call.
    /// </summary>
    private static void ForEach<T>(T what, Action<BattleButton, T> tell)
    {
        foreach (BattleButton button in instance?.buttons ?? [])
            tell(button, what);
    }
}
