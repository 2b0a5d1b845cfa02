using Lockstep.Math;

/// <summary>Ends the life of a fighter when the state finishes, or destroys any other object.</summary>
public class DestroyState : CharacterBaseState
{
    public enum ExecutionMode
    {
        OnStateEnd,

        /// <summary>After <see cref="delayTime"/>, if the animation isn't over before.</summary>
        Delay,

        /// <summary>Like <see cref="Delay"/>, but the character is invisible and has no colliders meanwhile.</summary>
        DisableAndDelay,
    }

    public ExecutionMode executionMode;

    /// <summary>Seconds.</summary>
    public LFloat delayTime;

    public override bool leadsIntoDeath => true;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (executionMode != ExecutionMode.DisableAndDelay || character == null)
            return;
        character.EnableRender(false);
        character.EnableCollider(false);
        character.EnableShadow(false);
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine) && (executionMode == ExecutionMode.OnStateEnd || stateTime < delayTime);

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        if (fightableCharacter != null)
            fightableCharacter.OnDeadStateEnd();
        else
            machine.SceneObject.Destroy();
    }
}
