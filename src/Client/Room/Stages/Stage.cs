using Engine;
using Lockstep;

/// <summary>Begins and ends a stage where no scripts do it.</summary>
public static class Stage
{
    /// <summary>Everybody in the scene takes part, and the simulation runs from now on.</summary>
    public static void Begin(BaseRoom room)
    {
        Gather(room);
        room.SortSimulation();
        Show(room);
        LockstepManager.Instance!.OnStageStart();
    }

    /// <summary>The room's scene stays; another stage may begin in it.</summary>
    public static void End() => LockstepManager.Instance?.OnStageCompleted();

    /// <summary>The room's own camera follows the player here, if there are both.</summary>
    private static void Show(BaseRoom room)
    {
        room.InitSceneCamera();
        GameMainCamera camera = GameMainCamera.Instance;
        camera.SetFollowTarget(RoomStatic.GetSelfPlayer());
        camera.startFollow = true;
    }

    private static void Gather(BaseRoom room)
    {
        foreach (
            Character character in room
                .World.FindAll<Character>()
                .OrderBy(character => character.SceneObject.Name, StringComparer.Ordinal)
        )
        {
            if (!room.Roster.Contains(character))
                room.AddCharacter(character);
        }
    }
}
