using Engine;

namespace EventHandler;

/// <summary>Never holds. A placeholder for tests of an event handler.</summary>
public class TestCondition : BaseCondition
{
    [Unread]
    public int xx;

    public override void Init() { }

    public override bool Evaluate() => false;
}
