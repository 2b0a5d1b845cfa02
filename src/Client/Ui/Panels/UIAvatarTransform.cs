using Engine;

/// <summary>Updates a character in a menu while no battle does so.</summary>
public class UIAvatarTransform : Component
{
    [Unread]
    public string stageName = "";

    private Vantrels? ai;
    private Character? cha;

    protected override void OnCreated()
    {
        ai = GetComponent<Vantrels>();
        cha = GetComponent<Character>();
    }

    protected override void OnPhysicsStep()
    {
        if (RoomStatic.onBattleReady == 1)
            return;
        if (cha.IsAlive())
            cha.OnFixedUpdate(); // It updates its state machine itself.
        else
            ai.OrNone()?.OnFixedUpdate();
    }
}
