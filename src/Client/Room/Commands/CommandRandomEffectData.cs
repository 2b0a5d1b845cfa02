using Lua;

/// <summary>The effect zones of a command.</summary>
public class CommandRandomEffectData
{
    public int objGenerateCount;

    /// <summary>Always as many as zones.</summary>
    public int effectGenerateCount;

    /// <summary>Whose effects they offer.</summary>
    public int playerID;

    public void From(TableHandle lt)
    {
        objGenerateCount = effectGenerateCount = lt.GetIntLoosely("objGenerateCount");
        playerID = lt.GetIntLoosely("playerID");
    }
}
