/// <summary>All data of an attack in one record. The game itself passes on <see cref="AttackInfo"/> instead.</summary>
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
