using Lua;

/// <summary>The effect zones that a command creates.</summary>
public class CommandRandomEffectData
{
    public int objGenerateCount;

    /// <summary>How many effects each zone offers. Always equal to the number of zones.</summary>
    public int effectGenerateCount;

    /// <summary>The player whose effects the zones offer.</summary>
    public int playerID;

    public void From(TableHandle lt)
    {
        objGenerateCount = effectGenerateCount = lt.GetIntLoosely("objGenerateCount");
        playerID = lt.GetIntLoosely("playerID");
    }
}
