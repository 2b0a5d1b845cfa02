using Lockstep.Math;
using Lua;

// Food that falls from players, runes and monsters.
public partial class Room
{
    public void PlayerDropFood(TableHandle lt) { }

    public void RuneDropFood(TableHandle lt) { }

    public void MonsterDropFood(Character monster, List<FoodSpawnInfo> infos, LVector3 position) { }
}
