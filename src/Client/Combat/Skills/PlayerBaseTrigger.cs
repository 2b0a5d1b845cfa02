using Engine;

/// <summary>The base of triggers that look at the player whose machine they belong to.</summary>
public abstract class PlayerBaseTrigger : BaseTrigger
{
    public Player? player { get; private set; }

    public override bool CanInvertResult() => false;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        player ??= machine.Need<Player>(this);
    }

    public override bool Evaluate(Vantrels machine) => player.IsAlive() && player.SceneObject.ActiveInHierarchy;

    public int GetCurrentAnmFrame(Vantrels machine) => (machine.currentState as AnimationBasedState)?.curAnimFrame ?? 0;
}
