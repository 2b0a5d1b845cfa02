/// <summary>The contents of a zone.</summary>
public enum RandomEventType
{
    Chest = 1,
    Effect,
    Reward,
}
