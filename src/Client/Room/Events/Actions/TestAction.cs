using Engine;

namespace EventHandler;

/// <summary>Writes into the log that its handler has acted.</summary>
public class TestAction : BaseAction
{
    [Unread]
    public int test;

    public override void Execute(EventHandlerHandler handler) => Log.Info("-----------TestAction Execute");
}
