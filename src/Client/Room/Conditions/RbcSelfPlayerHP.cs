/// <summary>
/// Compares the HP of the player on this machine, or the HP lost since the last evaluation. The result differs between
/// clients: in battles with several players use it only for tips.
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

        /// <summary>A share of the full HP, or of the HP at the last evaluation.</summary>
        Rate,
    }

    /// <summary>The HP at the last evaluation; 0 before the first.</summary>
    private double sourceValue;

    public TargetType targetType;

    /// <summary>The player's HP are the left operand.</summary>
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

    /// <summary>Rounds rates to single precision, so that a tenth of 100 is exactly 10.</summary>
    private bool Holds(double target, double whole) =>
        target >= 0 && Compare(target, compareType, valueType == ValueType.Rate ? (float)whole * value : value);
}
