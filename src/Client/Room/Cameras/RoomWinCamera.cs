using Engine;
using Lockstep;

/// <summary>Shows the player on this machine after a victory.</summary>
public class RoomWinCamera : Component
{
    private bool isPlaying;

    /// <summary>The child "PlayerPos", where none is given.</summary>
    public Transform? playerPos;

    /// <summary>The player's state while the winner is shown.</summary>
    public string playerState = "Idle";

    /// <summary>Takes over from the battle's camera, for good.</summary>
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

    /// <summary>Poses the player, for the eye only: the simulation leaves it where it is.</summary>
    public void PlacePlayer(Action? callback)
    {
        Transform? place = playerPos.OrNone() ?? Transform.Find("PlayerPos");
        if (place == null || RoomStatic.GetSelfPlayer() is not { } player)
        {
            callback?.Invoke();
            return;
        }
        player.EnableShadow(false);
        player.moveAgent?.EnableGravity(false);
        player.transform3D.canSetPostion = false;
        player.Transform.CopyFrom(place);
        if (player.GetStateByName(playerState) is GameObjectBaseState state)
        {
            int longest = GameGlobalSettings.Instance?.sceneManagementOptions.winCameraMaxTime ?? 0;
            state.onStateFinished = TimeInfoManager.WithTimeout(() => callback?.Invoke(), longest);
            // The winner poses for his own client, once the fight is over.
            BetweenSteps.Allow(["A state"], (player, state), static pose => pose.player.ChangeActiveState(pose.state));
        }
        else
        {
            Log.Warning($"Cannot find state [{playerState}] of player [{player.SceneObject.Name}]");
            callback?.Invoke();
        }
    }

    /// <summary>What the fight has left may lie right before the camera.</summary>
    private void ClearView()
    {
        foreach (GameplayObject item in World.FindAll<GameplayObject>())
        {
            if (item is Monster or Food)
                item.EnableRender(false);
        }
    }

    /// <summary>Switches itself off until the stage is won.</summary>
    protected override void OnCreated() => SceneObject.SetActive(isPlaying);
}
