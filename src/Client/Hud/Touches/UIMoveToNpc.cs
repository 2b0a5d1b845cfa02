using Engine;

/// <summary>A button that makes the player walk to an NPC.</summary>
public class UIMoveToNpc : Component
{
    public string npcName = "";

    /// <summary>The panel that scripts open at the NPC.</summary>
    public string enableUIName = "";

    /// <summary>Binds <see cref="Run"/> to the button on the same object.</summary>
    public bool autoBindButton = true;

    /// <summary>Whether the walk starts at the end of this frame.</summary>
    public bool isDirty { get; private set; }

    /// <summary>Requests the walk. Several clicks in one frame count once.</summary>
    public void Run() => isDirty = true;

    public void RunImmediately()
    {
        isDirty = false;
        if (RoomStatic.GetSelfPlayer() is { } player)
            CharacterHelper.StopMove(player.SceneObject.Name);
        Messenger.Broadcast(MessengerEvents.ON_MOVE_TO_NPC, enableUIName, npcName);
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
