using Engine;

/// <summary>Never holds: characters don't fall in the simulation.</summary>
public class FallTrigger : BaseTrigger
{
    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        if (machine.GetComponent<FightableCharacter>() == null)
            Log.Info($"{GetType()} is only available to {typeof(FightableCharacter)}.");
    }

    public override bool Evaluate(Vantrels machine) => false;
}
