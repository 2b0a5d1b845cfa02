/// <summary>An attack and all that belongs to it.</summary>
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
