/// <summary>
/// Compares the HP of the player on this machine, or what it has lost since the last question. It differs from client to
/// client: in battles of several players use it for tips alone.
/// </summary>
public class RbcSelfPlayerHP : RoomBehaviorCondition
{
    public enum TargetType
    {
        CurrentHP,
        ChangedHP,
    }

    public enum ValueType
    {
        Value,

        /// <summary>A part of the full HP, or of those at the last question.</summary>
        Rate,
    }

    /// <summary>The HP at the last question; 0 before the first.</summary>
    private double sourceValue;

    public TargetType targetType;

    /// <summary>The player's HP stand on the left.</summary>
    public CompareType compareType;
    public ValueType valueType;
    public float value;

    public override bool Evaluate()
    {
        if (RoomStatic.GetSelfPlayer() is not { isDead: false } player)
            return false;
        if (targetType == TargetType.CurrentHP)
            return Holds(player.curHP, player.maxHP);
        double reference = sourceValue == 0 ? player.maxHP : sourceValue;
        sourceValue = player.curHP;
        return Holds(reference - player.curHP, reference);
    }

    /// <summary>A tenth of 100 has to be 10: in double precision the rate would bring its rounding error along.</summary>
    private bool Holds(double target, double whole) =>
        target >= 0 && Compare(target, compareType, valueType == ValueType.Rate ? (float)whole * value : value);
}
