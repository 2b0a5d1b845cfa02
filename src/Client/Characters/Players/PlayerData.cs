using Lua;

/// <summary>What the scripts say about a player.</summary>
public class PlayerData
{
    /// <summary>The scripts' own record, which they get back whenever they are asked about the player.</summary>
    public TableHandle? luaData { get; set; }

    public int playerID { get; set; }

    /// <summary>Says which animations the player has.</summary>
    public int careerID { get; set; }
}
