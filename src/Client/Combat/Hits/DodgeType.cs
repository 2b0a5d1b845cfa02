/// <summary>
/// Tells three kinds of dodge apart; an unset field reads as Normal.
/// </summary>
public enum DodgeType
{
    Normal,
    Back,
    Floor,
}
