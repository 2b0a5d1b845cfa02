/// <summary>Executes a command of the server, for example by spawning monsters.</summary>
public interface IRoomCommandImplementer
{
    /// <summary>Ignores commands of other types.</summary>
    void Execute(RoomCommandData cmdData, RoomCommandHandler handler);

    void Stop();

    bool IsFinished();

    /// <summary>Called once the command's work is done.</summary>
    void Destroy();
}
