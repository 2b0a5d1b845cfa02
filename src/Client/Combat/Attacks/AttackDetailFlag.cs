/// <summary>What is special about a hit.</summary>
[Flags]
public enum AttackDetailFlag
{
    None = 0,
    CritAttack = 1,
    BackAttack = 2,
    FloatAttack = 4,
}
