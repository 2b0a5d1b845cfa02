/// <summary>Numbers states and triggers for the authoring tools.</summary>
public static class SaveIdDistributor
{
    public static int currentId;

    /// <summary>The id itself, or the next free one for -1.</summary>
    public static int GetId(int id) => id == -1 ? ++currentId : id;

    /// <summary>Takes note of an id that is in use.</summary>
    public static void SetId(int id) => currentId = Math.Max(currentId, id);
}
