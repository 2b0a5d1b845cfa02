using Engine;

/// <summary>Shows the player on this machine after a victory.</summary>
public class RoomWinCamera : Component
{
    public Transform? playerPos;

    /// <summary>What the player does there.</summary>
    public string playerState = "Idle";

    public void Play(Action? callback) => PlacePlayer(callback);

    public void PlacePlayer(Action? callback) => callback?.Invoke();
}
