using Engine;

/// <summary>
/// The title of the pause menu, which says whether the fight waits for the player. While the menu is open others may be
/// found, and the connection to them may be lost.
/// </summary>
public class PauseTitle : Component
{
    private static string Title =>
        !RoomStatic.IsShared() ? "LEAVE_TITLE"
        : RelayGuest.Instance is { Notice: "" } ? "LEAVE_TITLE_SHARED"
        : "MELEE_LOST";

    protected override void OnFrame()
    {
        Label label = GetComponent<Label>()!;
        if (label.Key != Title)
            label.Key = Title;
    }
}
