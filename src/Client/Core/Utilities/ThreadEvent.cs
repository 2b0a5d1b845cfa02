/// <summary>Work for the thread manager: what to do, and with what.</summary>
public class ThreadEvent
{
    public string Key = "";
    public readonly List<object?> evParams = [];
}
