using Engine;

/// <summary>Gives a buff out of an effect zone to those around the character that chose it.</summary>
public class StageRandomEffectLogic : Component
{
    public enum TargetType
    {
        Friend,
        Opponent,
        OnlySelf,
    }

    public enum ExecutionMode
    {
        Once,
        Loop,
    }
}
