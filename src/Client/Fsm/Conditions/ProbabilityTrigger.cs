using Lockstep.Math;

/// <summary>Holds by chance, anew in each step.</summary>
public class ProbabilityTrigger : BaseTrigger
{
    public LFloat probability;

    public override bool Evaluate(Vantrels machine) => SimulationRandom.TestRatio(probability);
}
