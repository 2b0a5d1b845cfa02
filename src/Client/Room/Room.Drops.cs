/*
 * Turns drop messages and monster drops into food in the scene. The three public methods differ in
 * the position and the dropper they choose; SpawnFoods then handles the list and SpawnFood checks,
 * loads and sets up each item. An item that can't be spawned is skipped, and the rest still
 * appear.
 */
using Engine;
using KvPackSystem;
using Lockstep.Math;
using Lua;

// Food dropped by players, runes and monsters.
public partial class Room
{
    /// <summary>
    /// Reused for each message: From refills it, so its contents count only until the next drop.
    /// </summary>
    private readonly PlayerDropFood playerDropFood = new();
    private readonly RuneDropFood runeDropFood = new();

    public void PlayerDropFood(TableHandle lt)
    {
        playerDropFood.From(lt);
        if (GetPlayer(playerDropFood.playerID) is { } player)
            SpawnFoods(playerDropFood.foodInfos, player.transform3D.position, player);
    }

    /// <summary>Drops a rune's food where the player picked up the rune.</summary>
    public void RuneDropFood(TableHandle lt)
    {
        runeDropFood.From(lt);
        if (GetPlayer(runeDropFood.getedPlayerID) is { } player)
            SpawnFoods(runeDropFood.foodInfos, player.lastGetRunePos, null);
    }

    public void MonsterDropFood(Character monster, List<FoodSpawnInfo> infos, LVector3 position) =>
        SpawnFoods(infos, position, monster);

    private void SpawnFoods(List<FoodSpawnInfo> infos, LVector3 position, Character? dropper)
    {
        // Loops over a copy, because a list that changes during a foreach over it would throw.
        foreach (FoodSpawnInfo info in infos.ToArray())
            SpawnFood(info, position, dropper);
    }

    private void SpawnFood(FoodSpawnInfo info, LVector3 position, Character? dropper)
    {
        if (!info.IsValid)
            return;
        if (FoodDataManager.GetFoodData(info.foodID) is not { } data)
        {
            Log.Warning($"Cannot find the config for food [{info.foodID}]]{FoodDataManager.Place}");
            return;
        }
        if (SimulationLoading.Load(data.prefab, ResourceType.Reward) is not { } template)
            return;
        Food? food = Food.Spawn(template, position, LQuaternion.identity);
        // Runes pass null as dropper and so take the second branch, as does a dropper that is no
        // longer alive.
        if (dropper.IsAlive())
            food?.Init(dropper, info.foodID, info.networkID);
        else
            food?.InitOnRuneDrop(info.foodID, info.networkID);
    }
}
