/// <summary>Goes by how well a candidate is.</summary>
public class HPFilter : RangeFilter
{
    /// <summary>The value is a share of the HP that a character can have.</summary>
    public bool valueAsPercentage = true;

    public override double GetRangeValue(FightableCharacter owner, FightableCharacter candidate) =>
        valueAsPercentage ? (double)candidate.curHP / candidate.maxHP : candidate.curHP;
}
