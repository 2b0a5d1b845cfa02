/// <summary>The hits that a buff shows on.</summary>
public enum DamageStatus
{
    None,
    Crit,
    Back,
}
