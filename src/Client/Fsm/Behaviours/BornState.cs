using Engine;

/// <summary>A character appears. Nobody touches it before a certain frame.</summary>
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
