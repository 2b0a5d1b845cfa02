using Engine;

/// <summary>Would walk to a named place. There are none, so the state is over at once.</summary>
public class PatrolPointStateEx : WalkingState
{
    [Unread]
    public string targetName = "";

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        isWayOver = true;
    }
}
