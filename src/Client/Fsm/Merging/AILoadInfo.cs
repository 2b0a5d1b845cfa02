/// <summary>An AI template that a weapon adds to its owner.</summary>
public class AILoadInfo
{
    public string aiName = "";

    /// <summary>The loaded AI becomes the exclusive one.</summary>
    public bool isMainAI;
    public int priority;

    /// <summary>Animation clips that replace those of the main AI.</summary>
    public AnimOverrideInfo[] animOverrideInfos = [];
}
