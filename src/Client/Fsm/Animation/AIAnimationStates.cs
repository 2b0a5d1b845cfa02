using Engine;

public enum AnimationType
{
    Auto,
    Controller,
    Legacy,
    TwoD,
}

/// <summary>All animations that an object's states may play.</summary>
public class AIAnimationStates : Component
{
    [Unread]
    public AnimationType animationType;
    public AIAnimationState?[] states = [null];

    public AIAnimationState? GetStateWithName(string name) => Array.Find(states, state => state?.name == name);
}
