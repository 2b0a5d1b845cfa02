using Engine;

/// <summary>A player uses the interactive object in front of it.</summary>
public class PlayerInteractState : CharacterBaseState
{
    /// <summary>
    /// Finishes the state as soon as the interaction is completed, even if the animation still plays.
    /// </summary>
    public bool endOnCompleted;

    private InteractiveObject? used;
    private bool completed;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        used = player?.GetCurrentInteractiveObject();
        completed = false;
        used?.user = player;
        used?.Interact(() => completed = true);
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine) && player.IsAlive() && used.IsAlive() && !(endOnCompleted && completed);

    public override void StateEnded(Vantrels machine)
    {
        base.StateEnded(machine);
        used = null;
    }
}
