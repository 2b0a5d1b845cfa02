using Engine;

namespace EventHandler;

/// <summary>Logs that its event handler was executed.</summary>
public class TestAction : BaseAction
{
    [Unread]
    public int test;

    public override void Execute(EventHandlerHandler handler) => Log.Info("-----------TestAction Execute");
}
