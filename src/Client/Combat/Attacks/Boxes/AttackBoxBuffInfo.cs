/// <summary>A status effect that an attack gives to the attacker or the defender.</summary>
public class AttackBoxBuffInfo
{
    public enum TargetType
    {
        Attacker,
        Defender,
    }

    public TargetType targetType;
    public string effectName = "";

    public void CopyFrom(AttackBoxBuffInfo other)
    {
        targetType = other.targetType;
        effectName = other.effectName;
    }
}
