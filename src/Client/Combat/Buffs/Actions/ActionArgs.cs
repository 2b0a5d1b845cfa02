namespace StatusEffectNameSpace;

/// <summary>Values of the event that triggered an action. Each logic reuses its own record.</summary>
public class ActionArgs
{
    public int damage;
    public int actualDamage;
    public int attackerAttack;
    public int makerAttack;

    // Of all blows since the last action, this one included.
    public int totalDamage;
    public int totalActualDamage;
    public string buffName = "";
}
