/*
 * Follows food from a player's drop, a rune's drop or a room command until it is eaten, carried or
 * released. Lua calls fill the food table and bring about the drops, while Lay puts food at an
 * exact place without them. Most tests then step single foods with Tick, which calls their
 * OnFixedUpdate, and look at position, validity and the room's list of foods. Players are joined
 * first, and where two are equally near, the order of joining decides.
 */
using Engine;
using Lockstep.Math;

/// <summary>Food, from its spawn until a player gets it.</summary>
public class FoodTests : RoomTest
{
    /// <summary>
    /// These numbers must match the foodID entries that the constructor loads into the food table.
    /// </summary>
    private const int Berry = 3;
    private const int Bomb = 4;
    private const int Rune = 5;

    private readonly GameGlobalSettings.DropArgs drop;

    public FoodTests()
        : base(
            """
            { "name": "Garden", "components": { "KvTransform": {}, "RoomCommandHandler": { "commandID": 1 } },
              "children": [
                { "name": "A", "position": [-20, 0, 0], "components": { "KvTransform": {} } },
                { "name": "B", "position": [0, 0, 20], "components": { "KvTransform": {} } },
                { "name": "C", "position": [20, 0, 0], "components": { "KvTransform": {} } }
              ] }
            """
        )
    {
        AddTemplate("Berry", "\"KvTransform\": {}");
        Run(
            """
            FoodDataManager.InitFoodDataMap {
                { foodID = 3, prefab = 'Berry', foodType = 1, effectIDs = { 'Sweet' } },
                { foodID = 4, prefab = 'Berry', foodType = 6, effectIDs = { 'Sweet' } },
                { foodID = 5, prefab = 'Berry', foodType = 4, foodPickRadius = 20000, runeCDTime = 5000 },
            }
            """
        );
        // The settings that falling food takes its speeds from. Tests change them before they let
        // something fall.
        drop = new SceneObject("Options").AddComponent<GameGlobalSettings>().rewardOptions.dropArgs;
    }

    private static List<Food> Foods => RoomStatic.GetFoods();

    private void Fall(string what, int playerID = 1) =>
        Run($"RoomStatic.PlayerDropFood {{ playerID = {playerID}, foodInfos = {{ {what} }} }}");

    /// <summary>
    /// The place is set before Init, so the food lies there from the beginning and makes no jump.
    /// </summary>
    private static Food Lay(int foodID, LVector3 place, int networkID = 9)
    {
        Food food = new SceneObject($"Food{networkID}").AddComponent<Food>();
        food.transform3D.position = place;
        food.Init(new SceneObject("Spawner").AddComponent<FoodSpawner>(), foodID, networkID);
        return food;
    }

    private static void Tick(Food food, int times = 1)
    {
        for (int i = 0; i < times; i++)
            food.OnFixedUpdate();
    }

    /// <summary>
    /// Each step the rise shrinks by 250 raw units: +250, 0, -250 and so on to -1750, which leads
    /// from 500 to -1250. There it has landed and stays, without being lifted to exactly 0.
    /// </summary>
    [Fact]
    public void What_falls_jumps_in_an_arc_and_stays_where_it_lands()
    {
        Join(1).playerData.isDevils = true; // The devil can't eat.
        drop.vSpeedMin = drop.vSpeedMax = 1.5f;
        Fall("{ foodID = 3, networkID = 57 }");
        Food food = Assert.Single(Foods);
        List<long> heights = [];
        for (int i = 0; i < 12; i++)
        {
            Tick(food);
            heights.Add(food.transform3D.position.y.RawValue);
        }
        Assert.Equal([5500, 5750, 5750, 5500, 5000, 4250, 3250, 2000, 500, -1250, -1250, -1250], heights);
        Assert.InRange(food.transform3D.position.magnitude.ToFloat(), 0.5f, 1.01f);
    }

    /// <summary>
    /// The reference is dropped in the step after the destruction, not at once, hence the second
    /// tick.
    /// </summary>
    [Fact]
    public void Food_on_the_ground_forgets_a_destroyed_character()
    {
        Character monster = Join(1);
        Food food = new SceneObject("Food").AddComponent<Food>();
        food.Init(monster, Berry, networkID: 9);
        Tick(food);
        Assert.Equal(monster, food.dropCha);
        monster.SceneObject.DestroyNow();
        Tick(food);
        Assert.Null(food.dropCha);
    }

    /// <summary>
    /// The first drop takes five numbers and the second only four, because equal bounds for the
    /// horizontal speed need no draw. The count has to be the same on every client, or their later
    /// random numbers drift apart.
    /// </summary>
    [Fact]
    public void Each_drop_takes_the_same_numbers_from_the_simulations_chance()
    {
        Join(1);
        Fall("{ foodID = 3, networkID = 1 }");
        Assert.Equal(5, SimulationRandom.Draws);
        drop.hSpeedMax = drop.hSpeedMin;
        Fall("{ foodID = 3, networkID = 2 }");
        Assert.Equal(9, SimulationRandom.Draws);
    }

    /// <summary>
    /// The entry with networkID 0 and the unknown food 8 are left out without stopping the valid
    /// one after them. Player 2 hasn't joined, so nothing falls for that player.
    /// </summary>
    [Fact]
    public void Whatever_has_no_number_or_no_kind_doesnt_fall()
    {
        Join(1);
        Fall("{ foodID = 3, networkID = 0 }, { foodID = 8, networkID = 7 }, { foodID = 3, networkID = 57 }");
        Fall("{ foodID = 3, networkID = 58 }", playerID: 2);
        Assert.Equal([57], Foods.Select(food => food.GetNetWorkID()));
        Assert.Contains("Cannot find the config for food [8]] in FoodData", Messages);
    }

    /// <summary>
    /// Two players stand exactly at the reach of 1, which counts here, and the one who joined first
    /// is chosen. The food keeps to that player even after a move to z = 10, so x stays 0 although
    /// the other is now much nearer.
    /// </summary>
    [Fact]
    public void Food_flies_to_the_nearest_player_and_to_the_first_of_two_as_near()
    {
        Join(1).transform3D.position = new(0, 0, -5);
        Player first = Join(2);
        Player second = Join(3);
        first.transform3D.position = new(0, 0, 1); // On the boundary.
        second.transform3D.position = new(1, 0, 0);
        Food food = Lay(Berry, LVector3.zero);
        Tick(food);
        first.transform3D.position = new(0, 0, 10);
        Tick(food);
        Assert.Equal(0f, food.transform3D.position.x.ToFloat());
        Assert.InRange(food.transform3D.position.z.ToFloat(), 0.75f, 0.7625f);

        List<(int, int, int)> eaten = [];
        Messenger.AddListener<int, int, int>(
            MessengerEvents.ON_CREATURE_EAT_FOOD,
            (player, number, kind) => eaten.Add((player, number, kind))
        );
        Tick(food, 12);
        Assert.False(food.IsValid());
        // Food that is gone can't be eaten again, so the list below has a single entry.
        food.EatFood(second);
        Assert.Equal([(2, 9, Berry)], eaten);
        Assert.Empty(Foods);
    }

    /// <summary>
    /// The enhancement adds 2 to the reach of 1, which is just enough for the distance of 3.
    /// </summary>
    [Fact]
    public void Some_reach_farther_than_others()
    {
        Player player = Join(1);
        player.transform3D.position = new(3, 0, 0);
        Food food = Lay(Berry, LVector3.zero);
        Tick(food, 3);
        Assert.Equal(LVector3.zero, food.transform3D.position);
        player.RegisterEnhancement("Magnet", new() { foodAutoPickRadiusEnh = 2 });
        Tick(food, 3);
        Assert.NotEqual(LVector3.zero, food.transform3D.position);
    }

    /// <summary>
    /// Both bombs are in reach and are stepped in turn, so they compete for the same player. One is
    /// carried, and neither may apply the effect that its entry in the table names.
    /// </summary>
    [Fact]
    public void A_player_carries_one_thing_at_a_time()
    {
        Player player = Join(1);
        Food[] bombs = [Lay(Bomb, LVector3.zero, 1), Lay(Bomb, LVector3.zero, 2)];
        for (int i = 0; i < 5; i++)
            Array.ForEach(bombs, static bomb => Tick(bomb));
        Assert.Equal(Bomb, player.curPropFoodID);
        Assert.False(player.ContainsStatusEffect("Sweet"));
    }

    /// <summary>
    /// The wait begins anew when the rune changes to another player. The six steps with the first
    /// player don't count for the second, who gets it in the 11th step after the change.
    /// </summary>
    [Fact]
    public void A_rune_belongs_to_whoever_stays_with_it()
    {
        Player first = Join(1);
        Player second = Join(2);
        second.transform3D.position = new(1, 0, 0);
        Food rune = Lay(Rune, LVector3.zero);
        Tick(rune, 6); // The first step chooses the player who may take it.
        first.transform3D.position = new(3, 0, 0);
        Tick(rune, 10);
        Assert.True(rune.IsValid());
        Tick(rune);
        Assert.False(rune.IsValid());
        Assert.Equal((LVector3.zero, 0), (second.lastGetRunePos, first.curPropFoodID));

        // What a rune drops falls where the rune was taken, at 0, and not where its new owner is
        // now.
        second.transform3D.position = new(9, 0, 0);
        Run("RoomStatic.RuneDropFood { getedPlayerID = 2, foodInfos = { { foodID = 3, networkID = 70 } } }");
        Assert.InRange(Assert.Single(Foods).transform3D.position.x.ToFloat(), -0.01f, 0.01f);
    }

    [Fact]
    public void A_command_lays_out_its_food_and_ends_with_the_last_bite()
    {
        Player player = Join(1);
        // Answers the request of the activated handler at once with the command, so it has to be
        // set before Activate.
        LuaFunctionHelper.StrictlyMonitorNetRequest = (_, _, _) =>
            Run(
                """
                CharacterHelper.ReceiveRoomCommand { handlerID = 'Garden', commandType = 5, foodData = { foodInfos = {
                    { foodID = 3, networkID = 1 }, { foodID = 3, networkID = 0 }, { foodID = 3, networkID = 2 }, { foodID = 8, networkID = 9 },
                    { foodID = 3, networkID = 3 }, { foodID = 3, networkID = 4 }, { foodID = 3, networkID = 5 },
                } } }
                """
            );
        RoomCommandHandler garden = Find<RoomCommandHandler>("Garden");
        garden.Activate();
        Step();
        // A copy, because eating takes food out of the room's list while the loop below runs. Five
        // of the seven entries are valid and take the places A, B, C, A, B; each of the other two
        // leaves a message.
        Food[] foods = [.. Foods];
        Assert.Equal([-20f, 0f, 20f, -20f, 0f], foods.Select(food => food.transform3D.position.x.ToFloat()));
        Assert.Equal(2, Messages.Count(text => text.EndsWith("asked for by [Garden]")));

        foreach (Food food in foods[1..])
            food.EatFood(player);
        // Four foods are eaten and one is left, so the command must still be open. Releasing the
        // last one ends it just as a bite would.
        Step();
        Assert.False(garden.isFinished);
        // Removes food without it being eaten, as when its player has left.
        foods[0].Release();
        Step(2);
        Assert.True(garden.isFinished);
    }
}
