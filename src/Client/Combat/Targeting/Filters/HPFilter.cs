/// <summary>Filters by a candidate's HP.</summary>
public class HPFilter : RangeFilter
{
    /// <summary>The value is a fraction of the maximum HP.</summary>
    public bool valueAsPercentage = true;

    public override double GetRangeValue(FightableCharacter owner, FightableCharacter candidate) =>
        valueAsPercentage ? (double)candidate.curHP / candidate.maxHP : candidate.curHP;
}
