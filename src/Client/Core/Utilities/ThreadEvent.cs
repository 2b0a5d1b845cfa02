/// <summary>
/// Work for a thread manager: what to do, and with what. The game's <see cref="ThreadManager"/> takes none.
/// </summary>
public class ThreadEvent
{
    public string Key = "";
    public readonly List<object?> evParams = [];
}
