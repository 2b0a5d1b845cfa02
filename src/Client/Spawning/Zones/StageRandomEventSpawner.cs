using Engine;

/// <summary>Serves a command that asks for zones.</summary>
public class StageRandomEventSpawner : Component, IRoomCommandImplementer
{
    public float defaultSpawnHeightOffset = 0.1f;

    public virtual void Execute(RoomCommandData cmdData, RoomCommandHandler handler) => Init(cmdData, handler);

    public virtual void Stop() { }

    public virtual bool IsFinished() => true;

    void IRoomCommandImplementer.Destroy() => SceneObject.Destroy();

    public virtual void Init(RoomCommandData cmdData, RoomCommandHandler handler) { }
}
