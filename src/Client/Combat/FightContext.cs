/// <summary>
/// One hit, as the attacker or the defender sees it. Characters reuse their records: read them at once, never keep
/// them.
/// </summary>
public class FightContext
{
    /// <summary>The character on the other side of the fight.</summary>
    public FightableCharacter? character;
    public ChangeStatus changeStatus;
    public WeaponType weaponType;
    public AttackType attackType;
    public AttackSkillType attackSkillType;

    // The names of states at the time of the hit.
    public string selfState = "";
    public string opponentState = "";

    public int damage;

    /// <summary>How many HP the hit really took.</summary>
    public int actualDamage;
    public int attackerAttack;

    /// <summary>True while listeners read the record, so that another hit needs a new one.</summary>
    internal bool isInUse;

    /// <summary>Sets the values of a hit, except for the characters and their states.</summary>
    internal void Write(
        FightableCharacter by,
        AttackType attackType,
        AttackSkillType attackSkillType,
        int damage,
        int actualDamage,
        ChangeStatus status
    )
    {
        changeStatus = status;
        weaponType = by.mainWeaponType;
        this.attackType = attackType;
        this.attackSkillType = attackSkillType;
        this.damage = damage;
        this.actualDamage = actualDamage;
        attackerAttack = by.attack;
    }
}
