using Engine;
using Lockstep.Math;
using Lua;

/// <summary>What an attack does to those it hits, beside the damage.</summary>
public class AttackEffectItem : IDataRow
{
    public int id;

    /// <summary>Its sign says which way the victim turns.</summary>
    public int turnAround;

    /// <summary>How far the victim is pushed, and for how many seconds.</summary>
    public LFloat attackFlinch;
    public LFloat attackFlinchTime;

    public string statusEffectName = "";

    /// <summary>For a status effect without a row of its own, which would have the time.</summary>
    public LFloat statusEffectTime;
    public int statusEffectLevel;
    public LFloat statusEffectProbability = LFloat.one;
    public LFloat statusEffectProbabilityAtBack = LFloat.one;
    public bool applyStatusEffectByDir;

    [Unread]
    public LFloat backDamageBonus;
    public string nextStateName = "";
    public string deadStateName = "";

    /// <summary>Those of its states that a victim lacked, which is looked into once.</summary>
    internal readonly HashSet<string> missedStates = [];

    public void From(TableHandle lt)
    {
        id = lt.GetInt("effectID");
        turnAround = lt.GetInt("turnAround");
        attackFlinch = lt.GetLFloat("attackFlinch");
        attackFlinchTime = lt.GetLFloat("attackFlinchTime");
        statusEffectName = lt.GetString("statusEffectName");
        statusEffectTime = lt.GetLFloat("statusEffectTime");
        statusEffectLevel = lt.GetInt("statusEffectLevel");
        statusEffectProbability = lt.GetLFloat("statusEffectProbability");
        statusEffectProbabilityAtBack = lt.GetLFloat("statusEffectProbabilityAtBack");
        applyStatusEffectByDir = lt.GetInt("applyStatusEffectByDir") != 0;
        backDamageBonus = lt.GetLFloat("backDamageBonus");
        nextStateName = lt.GetString("nextStateName");
        deadStateName = lt.GetString("deadStateName");
    }
}
