namespace StatusEffectNameSpace;

/// <summary>What an effect keeps its character from.</summary>
[Flags]
public enum BlockStatus
{
    None = 0,
    BlockRotation = 1,
    BlockPosition = 2,
}
