namespace EventHandler;

/// <summary>How far a quest has come, as the scripts tell it.</summary>
public enum QuestState
{
    NotStarted,
    Started,
    Completed,
}
