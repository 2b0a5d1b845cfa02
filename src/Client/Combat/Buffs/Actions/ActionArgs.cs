namespace StatusEffectNameSpace;

/// <summary>Values of the event that triggered an action. Each logic reuses its own record.</summary>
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
