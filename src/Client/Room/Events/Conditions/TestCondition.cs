using Engine;

namespace EventHandler;

/// <summary>Never holds: it keeps a handler's place while its author tries something.</summary>
public class TestCondition : BaseCondition
{
    [Unread]
    public int xx;

    public override void Init() { }

    public override bool Evaluate() => false;
}
