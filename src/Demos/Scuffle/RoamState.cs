using Lockstep;
using Lockstep.Math;

/// <summary>Walks as the player steers; or by itself, turning at random when something is in the way.</summary>
public class RoamState : CharacterBaseState
{
    private LVector3 way;

    public bool isSteered;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        way = character!.transform3D.forward;
    }

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (isSteered)
            way = BaseRoom.current!.GetInputManager(BaseRoom.current.SelfPlayerID)!.MoveDir;
        LVector3 place = character!.transform3D.position;
        moveAgent!.RotateTowards(way, rotationSpeed);
        moveAgent.Move(way * (movementSpeed * LockstepManager.DeltaTime));
        if (!isSteered && character.transform3D.position == place)
            way = MathHelper.LRandomForward();
    }
}
