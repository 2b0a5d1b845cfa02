using Engine;

/// <summary>Goes by the way from the owner to a candidate's body.</summary>
public class DistanceFilter : RangeFilter
{
    public override double GetRangeValue(FightableCharacter owner, FightableCharacter candidate) =>
        MathF.Max(0f, Vector3.Distance(owner.Transform.Position, candidate.Transform.Position) - candidate.bodyRadius);
}
