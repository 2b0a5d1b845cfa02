using Engine;

/// <summary>Lets a figure in a menu live, as long as no battle does it.</summary>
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
            cha.OnFixedUpdate(); // It runs its machine itself.
        else
            ai.OrNone()?.OnFixedUpdate();
    }
}
