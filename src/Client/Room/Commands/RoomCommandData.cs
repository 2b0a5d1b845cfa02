using Lua;

/// <summary>A command of the server. Each handler has one instance, which is filled again by each answer.</summary>
public class RoomCommandData
{
    public string handlerID = "";

    /// <summary>A <see cref="RoomCommandType"/>.</summary>
    public int commandType;
    public bool repeatable;
    public bool passOnFinish;
    public CommandMonsterData monsterData = new();
    public CommandRandomEffectData randomEffectData = new();
    public CommandFoodData foodData = new();

    /// <summary>Reads the command. Parts that the table lacks keep their previous values.</summary>
    public void From(TableHandle lt)
    {
        handlerID = lt.GetStringLoosely("handlerID");
        commandType = lt.GetIntLoosely("commandType");
        repeatable = lt.GetIntLoosely("repeatable") != 0;
        passOnFinish = lt.GetIntLoosely("passOnFinish") != 0;
        if (lt["monsterData"] is TableHandle monsters)
            monsterData.From(monsters);
        if (lt["randomEffectData"] is TableHandle effects)
            randomEffectData.From(effects);
        if (lt["foodData"] is TableHandle foods)
            foodData.From(foods);
    }
}
