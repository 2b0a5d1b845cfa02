using Engine;

/// <summary>
/// The title of the pause menu, which says whether the fight waits for the player. While the menu is open others may be
/// found, and the connection to them may be lost.
/// </summary>
public class PauseTitle : Component
{
    protected override void OnFrame() =>
        GetComponent<Label>()!.Key =
            !RoomStatic.IsShared() ? "LEAVE_TITLE"
            : RelayGuest.Instance is { Notice: "" } ? "LEAVE_TITLE_SHARED"
            : "MELEE_LOST";
}
