/// <summary>One hit as one of the two sees it. Each character refills its own records: read them at once, never keep them.</summary>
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

    /// <summary>Listeners are reading it: the next hit needs another one.</summary>
    internal bool isInUse;

    /// <summary>Takes over a hit, but for the two characters' part in it.</summary>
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
