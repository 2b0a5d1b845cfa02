namespace EventHandler;

/// <summary>The progress of a quest, as reported by the scripts.</summary>
public enum QuestState
{
    NotStarted,
    Started,
    Completed,
}
