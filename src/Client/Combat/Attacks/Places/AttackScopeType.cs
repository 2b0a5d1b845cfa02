/// <summary>The shape that shows where a skill will hit.</summary>
public enum AttackScopeType
{
    None,
    Sector,
    Parabola,
    Line,
    MultipleLine,
}
