using Engine;

/// <summary>
/// Creates a robot with <see cref="LuaFunctionHelper.CreateLocalRobot"/>, which the stage's script has to define in
/// <see cref="LuaFunctionHelper"/>, places it here, and ends when it dies or is removed.
/// </summary>
public class RoomRobotBehavior : RoomBehavior
{
    private Player? robot;

    public int localRobotID;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (robot is { SceneObject.IsResting: true })
            End();
    }

    protected override void OnActivatedInternal()
    {
        if (LuaFunctionHelper.CreateLocalRobot == null)
            End();
        else
            Guard.Run(this, static self => LuaFunctionHelper.CreateLocalRobot(self.localRobotID, self.OnCreated));
    }

    protected override void OnFinishedInternal()
    {
        if (robot is { isDead: false, SceneObject.IsResting: false })
            robot.Release();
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
        robot = made.OrNone()?.GetComponentInChildren<Player>();
        if (robot == null)
        {
            LogMissing($"robot {localRobotID}");
            End();
            return;
        }
        robot.transform3D.TakePlace();
        robot.onDeadStateEnd += () => End();
    }
}
