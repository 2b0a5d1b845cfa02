using Engine;
using Lua;

/// <summary>
/// Keeps a panel about one character up to date: its HP, shield and status effects. Who that is, the panel's own script
/// shows.
/// </summary>
public class CharacterInfoUIHandler : Component
{
    /// <summary>How many there are of something.</summary>
    internal static class FormattedCount
    {
        /// <summary>"x3"; nothing for 0, and "x100" for more.</summary>
        public static string Get(int count) => count == 0 ? "" : Texts.Times(Math.Clamp(count, 0, 100));
    }

    private FightableCharacter? character;
    private TableHandle? luaHandler;
    private int hpBarBase;
    private HpPanel? hp;
    private BuffRow? buffs;

    /// <summary>The HP keep the colour that they have.</summary>
    public bool disableColorEffect { get; set; }

    /// <param name="luaHandler">A table with the functions OnSetPlayer, OnSetMonster and OnSetPuppet.</param>
    public void SetLuaHandler(TableHandle? luaHandler) => this.luaHandler = luaHandler;

    /// <summary>Null leaves the panel as it is.</summary>
    public void SetCharacter(FightableCharacter? cha)
    {
        character = cha.OrNone();
        if (character == null)
            return;
        Introduce(character);
        hp?.Reset();
        ShowState();
    }

    /// <summary>Friend or foe, until the HP change.</summary>
    public void SetPlayerHpColorByFaction()
    {
        if (disableColorEffect || !character.IsAlive() || RoomStatic.GetSelfPlayer() is not { } self)
            return;
        UIGlobalSettings.SingleModeBattleUISetting looks = UIGlobalSettings.Looks.singleModeBattleUISetting;
        bool isFriend = FactionManager.Instance.IsFriendlyFaction(character, self);
        hp?.Paint(isFriend ? looks.friendHPColor : looks.oppoHPColor);
    }

    /// <summary>How many HP one layer of the bar stands for; 0 for all.</summary>
    public void SetHPBarBase(float hpBase) => hpBarBase = MathHelper.CeilToInt(hpBase);

    /// <summary>Writes other HP into the bar, until the character's own change.</summary>
    /// <returns>Whether it showed others.</returns>
    public bool UpdateHPValue(int cur, int max) => hp?.ShowHP(cur, max) == true;

    /// <summary>Writes another shield into the bar, until the character's own changes.</summary>
    /// <returns>Whether it showed another.</returns>
    public bool UpdateHPShieldValue(int shield) => hp?.ShowShield(shield) == true;

    protected override void OnCreated()
    {
        if (Transform.Find("HP") is { } top)
            hp = new(top);
        if (Transform.Find("Buffs/Buff") is { } template)
            buffs = new(template);
        // Nothing fills these.
        Transform.Find("Armor")?.SceneObject.SetActive(false);
        Transform.Find("SP")?.SceneObject.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (character.IsAlive())
            ShowState();
    }

    private void ShowState()
    {
        hp?.Show(character!, hpBarBase, hasColors: !disableColorEffect);
        if (character!.statusController is { } controller)
            buffs?.Show(controller);
    }

    private void Introduce(FightableCharacter shown)
    {
        if ((shown as IMonster ?? shown.GetComponent<MonsterPlayer>()) is { } monster)
            CallLuaFunc("OnSetMonster", monster.GetMonsterID(), monster.GetLevel());
        else if (shown is Player player)
            CallLuaFunc("OnSetPlayer", player.playerData.luaData);
        else if (shown is Puppet puppet)
            CallLuaFunc("OnSetPuppet", puppet.puppetID, puppet.level);
    }

    /// <summary>Calls a method of the script's table, if it has one of that name.</summary>
    private void CallLuaFunc(string funcName, params object?[] args)
    {
        if (luaHandler?[funcName] is FunctionHandle function)
            function.Call([luaHandler, .. args]);
    }
}
