/*
 * Init switches the character's colliders off, and DoAction switches them on in the tick that
 * matches the configured frame. StateEnded switches them on again regardless, so a state that ends
 * before that frame doesn't leave them off.
 */
using Engine;

/// <summary>A character's appearance. Its colliders are off until <see cref="enableColliderFromFrame"/>.</summary>
public class BornState : CharacterBaseState
{
    public int enableColliderFromFrame;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        character?.EnableCollider(false);
    }

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (IsFrameJustMatched(enableColliderFromFrame))
            character!.EnableCollider(true);
    }

    public override void StateEnded(Vantrels machine)
    {
        base.StateEnded(machine);
        character.OrNone()?.EnableCollider(true);
    }
}
