using Engine;

/// <summary>Brings a robot that the scripts make, to this place, and ends with its death.</summary>
public class RoomRobotBehavior : RoomBehavior
{
    private Player? robot;

    public int localRobotID;

    protected override void OnActivatedInternal()
    {
        if (LuaFunctionHelper.CreateLocalRobot == null)
            End();
        else
            Guard.Run(this, static self => LuaFunctionHelper.CreateLocalRobot(self.localRobotID, self.OnCreated));
    }

    protected override void OnFinishedInternal()
    {
        if (robot is { isDead: false } && robot.IsAlive())
        {
            RoomStatic.RemoveCharacter(robot);
            robot.SceneObject.Destroy();
        }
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
