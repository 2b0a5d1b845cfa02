/// <summary>One AI that a weapon brings.</summary>
public class AILoadInfo
{
    public string aiName = "";

    /// <summary>It becomes the exclusive one.</summary>
    public bool isMainAI;
    public int priority;

    /// <summary>Clips that replace those of the main AI.</summary>
    public AnimOverrideInfo[] animOverrideInfos = [];
}
