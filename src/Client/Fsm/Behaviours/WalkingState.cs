using Lockstep.Math;

/// <summary>
/// The base of states in which a character walks to a goal. Only one with a <see cref="KvMoveAgentAI"/> moves.
/// </summary>
public abstract class WalkingState : CharacterBaseState
{
    private readonly KvCharacterMoveAgent.MoveToCompletedCallback onMoveToCompleted;

    protected WalkingState() => onMoveToCompleted = OnMoveToCompleted;

    /// <summary>The goal is reached, or can't be reached. That finishes the state.</summary>
    protected bool isWayOver { get; set; }

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        isWayOver = false;
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && !isWayOver;

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        moveAgent?.Stop();
    }

    public override void StateEnded(Vantrels machine)
    {
        moveAgent?.Stop();
        base.StateEnded(machine);
    }

    /// <summary>
    /// Finishes the state before its next step. Stopping the move agent isn't enough for a state that was just entered,
    /// since that gives the agent its goal only in its first step.
    /// </summary>
    internal void GiveUp() => isWayOver = true;

    /// <summary>May be called in every step, with a goal that moves.</summary>
    /// <param name="keepsFacing">The character keeps its facing, so that it may go sideways or backwards.</param>
    protected void WalkTo(LVector3 goal, bool keepsFacing = false) =>
        moveAgent?.MoveTo(goal, GetRealTimeSpeed(), keepsFacing ? LFloat.zero : rotationSpeed, onMoveToCompleted);

    protected virtual void OnMoveToCompleted(bool reached) => isWayOver = true;
}
