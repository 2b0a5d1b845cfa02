using Lua;

/// <summary>The battle that the scripts have chosen.</summary>
public class RoomData
{
    /// <summary>The name of one of the scene's configurations.</summary>
    public string battleConfig = "";
    public int modeType;
    public DifficultyBonusInfo difficultyBonus = new();

    public void From(TableHandle lt)
    {
        battleConfig = lt.GetStringLoosely("battleConfig");
        modeType = lt.GetIntLoosely("modeType");
        if (lt["difficultyBonus"] is TableHandle bonus)
            difficultyBonus.From(bonus);
    }
}
