using Engine;
using Lockstep;

/// <summary>Begins and ends stages that don't use scripts for this.</summary>
public static class Stage
{
    /// <summary>Adds all characters of the scene to the room and starts the simulation.</summary>
    public static void Begin(BaseRoom room)
    {
        Gather(room);
        room.SortSimulation();
        Show(room);
        LockstepManager.Instance!.OnStageStart();
    }

    /// <summary>Ends the stage. The room's scene stays loaded, and another stage may begin in it.</summary>
    public static void End() => LockstepManager.Instance?.OnStageCompleted();

    /// <summary>Lets the room's own camera follow the player, if there are both.</summary>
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
