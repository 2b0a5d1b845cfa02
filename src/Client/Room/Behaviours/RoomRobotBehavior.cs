using Engine;

/// <summary>
/// Creates a robot with <see cref="LuaFunctionHelper.CreateLocalRobot"/>, which the stage's script has to define in
/// <see cref="LuaFunctionHelper"/>, places it here, and ends when it dies or is removed.
/// </summary>
public class RoomRobotBehavior : RoomBehavior
{
    private Remembered<Player> robot;

    public int localRobotID;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (robot != null && robot.OrNone() == null)
            End();
    }

    protected override void OnActivatedInternal()
    {
        bool isFine = Guard.TryTell(LuaFunctionHelper.CreateLocalRobot, create => create(localRobotID, OnCreated));
        if (!isFine && robot == null) // The script may have failed after creating it.
            End();
    }

    protected override void OnFinishedInternal()
    {
        if (robot.OrNone() is { isDead: false } living)
            living.Release();
        robot = null;
    }

    private void OnCreated(SceneObject? made)
    {
        if (!isActivated)
        {
            made?.Destroy();
            return;
        }
        made.OrNone()?.Transform.CopyFrom(Transform);
        if (made.OrNone()?.GetComponentInChildren<Player>() is not { } player)
        {
            LogMissing($"robot {localRobotID}");
            End();
            return;
        }
        robot = player;
        player.transform3D.TakePlace();
        player.onDeadStateEnd += OnDeadStateEnd;

        void OnDeadStateEnd()
        {
            player.onDeadStateEnd -= OnDeadStateEnd;
            if (robot == player)
                End();
        }
    }
}
