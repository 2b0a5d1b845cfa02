namespace StatusEffectNameSpace;

/// <summary>The values of an event that conditions check. Each logic reuses its own record.</summary>
public class ConditionArgs
{
    /// <summary>The arguments of checks that no event has caused.</summary>
    public static readonly ConditionArgs INVALID = new();

    /// <summary>The character on the other side of the event.</summary>
    public FightableCharacter? target;
    public BattleEventFlag eventType;
    public ChangeStatus changeStatus;
    public WeaponFlag weaponType;
    public AttackFlag attackType;
    public SkillFlag attackSkillType;
    public int damage;
    public int actualDamage;
    public int attackerAttack;
    public StateFlag stateType;
    public string selfState = "";
    public string selfPrevState = "";
    public string opponentState = "";
    public BuffFlag buffType;
    public string buffName = "";
    public int hpChange;
    public readonly List<int> puppetsGeneratedIDs = [];

    public void Reset()
    {
        target = null;
        eventType = default;
        changeStatus = default;
        weaponType = default;
        attackType = default;
        attackSkillType = default;
        damage = actualDamage = attackerAttack = 0;
        stateType = default;
        selfState = selfPrevState = opponentState = "";
        buffType = default;
        buffName = "";
        hpChange = 0;
        puppetsGeneratedIDs.Clear();
    }
}
