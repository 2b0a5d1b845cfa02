using Engine;
using Lua;

/// <summary>
/// Updates a panel with a character's HP, shield and status effects. The panel's script shows its name and other
/// details.
/// </summary>
public class CharacterInfoUIHandler : Component
{
    /// <summary>Texts for counts.</summary>
    internal static class FormattedCount
    {
        /// <summary>For example "x3"; empty for 0, and "x100" for anything above.</summary>
        public static string Get(int count) => count == 0 ? "" : Texts.Times(Math.Clamp(count, 0, 100));
    }

    private Remembered<FightableCharacter> shown;
    private TableHandle? luaHandler;
    private int hpBarBase;
    private HpPanel? hp;
    private BuffRow? buffs;

    /// <summary>Never changes the colour of the HP bar.</summary>
    public bool disableColorEffect { get; set; }

    /// <param name="luaHandler">A table with the functions OnSetPlayer, OnSetMonster and OnSetPuppet.</param>
    public void SetLuaHandler(TableHandle? luaHandler) => this.luaHandler = luaHandler;

    /// <summary>Changes the shown character. Null stops the updates, but leaves the panel as it is.</summary>
    public void SetCharacter(FightableCharacter? cha)
    {
        shown = cha;
        if (shown.OrNone() is not { } character)
            return;
        EnsureCreated();
        Introduce(character);
        hp?.Reset();
        ShowState(character);
    }

    /// <summary>Colours the HP bar for a friend or an enemy, until the HP change.</summary>
    public void SetPlayerHpColorByFaction()
    {
        if (disableColorEffect || shown.OrNone() is not { } character || RoomStatic.GetSelfPlayer() is not { } self)
            return;
        UIGlobalSettings.SingleModeBattleUISetting looks = UIGlobalSettings.Looks.singleModeBattleUISetting;
        bool isFriend = FactionManager.Instance.IsFriendlyFaction(character, self);
        EnsureCreated();
        hp?.Paint(isFriend ? looks.friendHPColor : looks.oppoHPColor);
    }

    /// <summary>Sets the HP of one layer of the bar; 0 for a single layer.</summary>
    public void SetHPBarBase(float hpBase) => hpBarBase = MathHelper.CeilToInt(hpBase);

    /// <summary>Shows other HP in the bar until the character's own change.</summary>
    /// <returns>Whether the shown values changed.</returns>
    public bool UpdateHPValue(int cur, int max)
    {
        EnsureCreated();
        return hp?.ShowHP(cur, max) == true;
    }

    /// <summary>Shows another shield in the bar until the character's own changes.</summary>
    /// <returns>Whether the shown value changed.</returns>
    public bool UpdateHPShieldValue(int shield)
    {
        EnsureCreated();
        return hp?.ShowShield(shield) == true;
    }

    protected override void OnCreated()
    {
        if (Transform.Find("HP") is { } top)
            hp = new(top);
        if (Transform.Find("Buffs/Buff") is { } template)
            buffs = new(template);
        // Unused parts of the prefab.
        Transform.Find("Armor")?.SceneObject.SetActive(false);
        Transform.Find("SP")?.SceneObject.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (shown.OrNone() is { } character)
            ShowState(character);
    }

    private void ShowState(FightableCharacter character)
    {
        hp?.Show(character, hpBarBase, hasColors: !disableColorEffect);
        if (character.statusController is { } controller)
            buffs?.Show(controller);
    }

    private void Introduce(FightableCharacter character)
    {
        if ((character as IMonster ?? character.GetComponent<MonsterPlayer>()) is { } monster)
            CallLuaFunc("OnSetMonster", monster.GetMonsterID(), monster.GetLevel());
        else if (character is Player player)
            CallLuaFunc("OnSetPlayer", player.playerData.luaData);
        else if (character is Puppet puppet)
            CallLuaFunc("OnSetPuppet", puppet.puppetID, puppet.level);
    }

    /// <summary>Calls a method of the script's table, if it has one of that name.</summary>
    private void CallLuaFunc(string funcName, params object?[] args)
    {
        if (luaHandler?[funcName] is FunctionHandle function)
            ScriptHelp.Tell(function, [luaHandler, .. args]);
    }
}
