using Lockstep.Math;

/// <summary>Takes a character out of the battle, or destroys an object that is none.</summary>
public class DestroyState : CharacterBaseState
{
    public enum ExecutionMode
    {
        OnStateEnd,

        /// <summary>After <see cref="delayTime"/>, if the animation isn't over before.</summary>
        Delay,

        /// <summary>The same, and meanwhile nobody sees or touches it.</summary>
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
