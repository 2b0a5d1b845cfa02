/// <summary>What a zone of a stage holds.</summary>
public enum RandomEventType
{
    Chest = 1,
    Effect,
    Reward,
}
