namespace StatusEffectNameSpace;

/// <summary>What actions know about the event that set them off. Each logic refills its own record.</summary>
public class ActionArgs
{
    public int damage;
    public int actualDamage;
    public int attackerAttack;
    public int makerAttack;
    public int totalDamage;
    public int totalActualDamage;
    public string buffName = "";
}
