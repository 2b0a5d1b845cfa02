using Engine;
using Lockstep;

/// <summary>Shows the player on this machine after a victory.</summary>
public class RoomWinCamera : Component
{
    private bool isPlaying;

    /// <summary>If null, the child "PlayerPos" is used.</summary>
    public Transform? playerPos;

    /// <summary>The player's state while the winner is shown.</summary>
    public string playerState = "Idle";

    /// <summary>Replaces the battle's camera permanently.</summary>
    public void Play(Action? callback)
    {
        PlacePlayer(callback);
        PlayerController.current?.Stop();
        RoomStatic.ClearKeys();
        ClearView();
        isPlaying = true;
        SceneObject.SetActive(true);
        GameMainCamera.Instance.SetVisible(false);
    }

    /// <summary>Poses the displayed player only; the simulated position doesn't change.</summary>
    public void PlacePlayer(Action? callback)
    {
        Transform? place = playerPos.OrNone() ?? Transform.Find("PlayerPos");
        if (place == null || RoomStatic.GetSelfPlayer() is not { } player)
        {
            Guard.Tell(callback);
            return;
        }
        player.SetShadowAvailable(false);
        player.ShowFactionMark(false);
        player.moveAgent?.EnableGravity(false);
        player.transform3D.canSetPostion = false;
        player.Transform.CopyFrom(place);
        if (player.GetStateByName(playerState) is GameObjectBaseState state)
        {
            int longest = GameGlobalSettings.Instance?.sceneManagementOptions.winCameraMaxTime ?? 0;
            state.onStateFinished = TimeInfoManager.WithTimeout(() => Guard.Tell(callback), longest);
            // Only the winner's own client changes this state. That is allowed, since the fight is over.
            BetweenSteps.Allow(["A state"], (player, state), static pose => pose.player.ChangeActiveState(pose.state));
        }
        else
        {
            Log.Warning($"Cannot find state [{playerState}] of player [{player.SceneObject.Name}]");
            Guard.Tell(callback);
        }
    }

    /// <summary>Hides monsters and food, which may block the camera's view.</summary>
    private void ClearView()
    {
        foreach (Monster monster in World.FindAll<Monster>())
            monster.EnableRender(false);
        BaseRoom.current?.Foods.AreShown = false;
    }

    /// <summary>Stays inactive until the stage is won.</summary>
    protected override void OnCreated() => SceneObject.SetActive(isPlaying);
}
