using Engine;
using Lockstep.Math;
using Lua;

/// <summary>What a player's skills bring: rests, buffs and answers of the scripts.</summary>
public sealed class PlayerSkills(Player player)
{
    /// <summary>Filled by every look at a skill.</summary>
    private readonly SkillInitiativeData found = new();

    public CooldownStatus Cooldown { get; } = new();
    public SkillInitiativeData Current { get; } = new();

    public void Setup() { }

    /// <summary>In an order that is the same on every client.</summary>
    public void AddPassiveBuffs() { }

    public void RenewPassiveBuffs() { }

    public void SwitchTutorialPlayer(TableHandle lt) { }

    public void OnCast(string stateName) { }

    /// <inheritdoc cref="FightableCharacter.GenerateStatusEffectByStateName"/>
    public bool AddStateBuffs(string stateName, int prevFrame, int curFrame, Character owner) => false;

    /// <summary>Null for a state without a skill.</summary>
    public int? GetLevel(string stateName) =>
        SkillDataManager.GetSkillInitiativeData(stateName, player, found) ? found.level : null;

    public LFloat GetBuffTimeBonus(string effectName) => LFloat.zero;

    public bool IsImmune(string effectName) => false;

    /// <summary>Null where no script answers.</summary>
    public bool? IsAwaked(int weaponSlot) => null;
}
