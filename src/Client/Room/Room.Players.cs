using Lockstep.Math;

// Where players stand, and what the camera shows of them.
public partial class Room
{
    /// <summary>By player id.</summary>
    public Dictionary<int, LVector3> playersBornPoints { get; } = [];

    public void PlacePlayer(Player player) { }

    public void PlayWinCamera(Action? callback) => callback?.Invoke();
}
