/// <summary>Names, switches and answers that belong to the whole game.</summary>
public static class Const
{
    /// <summary>What the channel's configuration server answered at the start.</summary>
    public static JsonObject serverConfig = [];
}
