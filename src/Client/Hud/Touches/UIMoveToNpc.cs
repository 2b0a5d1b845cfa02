using Engine;

/// <summary>A button that sends the player to somebody.</summary>
public class UIMoveToNpc : Component
{
    private const string MoveEvent = "OnMoveToNpc"; // string, string

    public string npcName = "";

    /// <summary>The panel that the scripts open at the figure.</summary>
    public string enableUIName = "";

    /// <summary>The button on the same object runs it.</summary>
    public bool autoBindButton = true;

    /// <summary>The way begins at the end of this frame.</summary>
    public bool isDirty { get; private set; }

    /// <summary>Several clicks in one frame count once.</summary>
    public void Run() => isDirty = true;

    public void RunImmediately()
    {
        isDirty = false;
        if (RoomStatic.GetSelfPlayer() is { } player)
            CharacterHelper.StopMove(player.SceneObject.Name);
        Messenger.Broadcast(MoveEvent, enableUIName, npcName);
    }

    protected override void OnCreated()
    {
        if (autoBindButton && GetComponent<Button>() is { } button)
            button.Clicked += Run;
    }

    protected override void OnLateFrame()
    {
        if (isDirty)
            RunImmediately();
    }
}
