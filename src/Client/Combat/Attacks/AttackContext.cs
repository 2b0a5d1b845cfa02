/// <summary>An attack with all that belongs to it, in one record. The battle hands <see cref="AttackInfo"/> on.</summary>
public class AttackContext
{
    public FightableCharacter? attacker;
    public CharacterAttackController? controller;
    public AttackType attackType;
    public AttackFlag attackFlag;
    public AttackSkillType attackSkillType;
    public AttackEffectItem? attackEffect;
    public HitOnInfo? hitOnInfo;
    public AttackInfo? attackInfo;
}
