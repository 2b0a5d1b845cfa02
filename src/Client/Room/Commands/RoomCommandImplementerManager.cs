using Engine;

/// <summary>Brings an implementer for each command, and sends it away when its work is done.</summary>
public class RoomCommandImplementerManager : Component
{
    public static RoomCommandImplementerManager? Instance => Living<RoomCommandImplementerManager>.Instance;

    /// <summary>Null for a command that nobody implements.</summary>
    public IRoomCommandImplementer? AssignImplementer(RoomCommandData cmd, RoomCommandHandler handler) => null;

    public void RemoveUselessImplementers() { }

    protected override void OnCreated() => Living<RoomCommandImplementerManager>.Instance = this;
}
