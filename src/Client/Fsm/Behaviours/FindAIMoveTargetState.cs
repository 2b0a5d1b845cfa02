using Engine;
using Lockstep.Math;

/// <summary>Goes to the nearest of the stage's places that are still to be visited.</summary>
public class FindAIMoveTargetState : WalkingState
{
    public Transform? target { get; private set; }

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        SetupTarget(SimulatedPlace.Of(machine.Transform).Position);
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine) && target.IsAlive() && character!.autoMovable;

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        WalkTo(SimulatedPlace.Of(target!).Position.ToLVector3());
    }

    /// <summary>Chooses the nearest place to go to, and of equally near ones the first.</summary>
    private void SetupTarget(Vector3 center)
    {
        target = null;
        float least = float.MaxValue;
        foreach (AIMoveTargetBase place in Room.current?.Configuration.aiMoveTargets ?? [])
        {
            if (!place.IsAlive() || !place.IsAvaiable())
                continue;
            float distance = Vector3.Distance(center, SimulatedPlace.Of(place.Transform).Position);
            if (distance >= least)
                continue;
            least = distance;
            target = place.Transform;
        }
    }
}
