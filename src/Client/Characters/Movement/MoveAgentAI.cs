using Engine;

/// <summary>Lets a <see cref="PathAgentEx"/> on the same object find the way.</summary>
public class MoveAgentAI : CharacterMoveAgent
{
    public PathAgentEx? pathAgent { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        pathAgent = GetComponent<PathAgentEx>();
    }
}
