using Engine;

/// <summary>Filters by the distance from the owner to a candidate's body.</summary>
public class DistanceFilter : RangeFilter
{
    public override double GetRangeValue(FightableCharacter owner, FightableCharacter candidate) =>
        MathF.Max(0f, Targeting.DistanceToBody(SimulatedPlace.Of(owner.Transform).Position, candidate));
}
