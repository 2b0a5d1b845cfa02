/// <summary>Does what a command of the server asks for.</summary>
public interface IRoomCommandImplementer
{
    /// <summary>Ignores a command of another kind.</summary>
    void Execute(RoomCommandData cmdData, RoomCommandHandler handler);

    void Stop();

    bool IsFinished();

    /// <summary>Called once the command's work is done.</summary>
    void Destroy();
}
