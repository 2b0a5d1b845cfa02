using Engine;
using KvPackSystem;
using Lockstep;
using Lua;

/// <summary>Fills the pools with everything that a stage will need.</summary>
public sealed class RoomPreloading(Room room)
{
    private const string Route = "room.roomHandler.requestPreloadData";
    private const string UsualRobotAI = "RobotAI";

    // The number of each food for the pool: monsters that die together may drop this much at once.
    private const int KillFoods = 50;

    private static readonly string[] NoNames = [];

    // One character of each kind, by the name of its object.
    private readonly OrderedDictionary<string, Character> charToPreload = [];
    private RoomPreloadData roomPreloadData = new();
    private Action? onPreloadCompleted;
    private bool reloadComplated;

    /// <summary>Preloads a character's projectiles and effects, unless loading is already over.</summary>
    public void CacheCharacterToPreload(Character character)
    {
        // Also checks the lockstep loop, since not every scene reports the end of its loading, and characters that join
        // during a battle would otherwise be referenced until its end.
        if (!room.loadingCompleted && LockstepManager.Instance is not { isStarted: true })
            charToPreload.TryAdd(SceneObjects.RemoveClonePostfix(character.SceneObject.Name), character);
    }

    /// <summary>Requests the preload data from the server, and calls back when everything is loaded.</summary>
    public void Preload(Action? onCompleted)
    {
        if (reloadComplated && onCompleted != null)
        {
            onPreloadCompleted = null;
            onCompleted();
            return;
        }
        onPreloadCompleted = onCompleted;
        reloadComplated = false;
        var commands = room.Configuration.roomCommandHandlers.Select(handler => (object?)handler.commandID).Distinct();
        LuaFunctionHelper
            .Need(LuaFunctionHelper.PreloadRoomData)
            ?.Invoke(Route, new JsonObject { ["commandIDs"] = new JsonArray(commands) }, static (_, _) => { });
    }

    /// <summary>Loads characters first, since their templates determine the projectiles and effects.</summary>
    public void OnReceiveRoomPreloadData(TableHandle lt)
    {
        roomPreloadData = new();
        roomPreloadData.From(lt);
        Async.Waterfall(
            [
                PreloadCreatures,
                PreloadRobotAI,
                PreloadMonsters,
                PreloadFoods,
                PreloadProjectiles,
                PreloadRewards,
                PreloadEffects,
            ],
            _ => Complete()
        );
    }

    private void Complete()
    {
        if (!room.IsAlive())
            return; // The player has left meanwhile. What waits would begin the next room.
        reloadComplated = true;
        room.World.Audio.PrepareSounds();
        room.World.Graphics.Rehearse();
        foreach (ILaterMusic player in room.World.FindAll<ILaterMusic>(includeInactive: true))
        foreach (string name in player.LaterMusic)
            room.World.Audio.Prepare(SonantAudioSource.PathOf(name));
        Action? waiting = onPreloadCompleted;
        onPreloadCompleted = null;
        Guard.Tell(waiting);
    }

    private static void PreloadCreatures(Action<object?> done)
    {
        CreaturePreloader? creatures = Guard.Ask(
            LuaFunctionHelper.GetCreaturePreloadInfo,
            (CreaturePreloader?)null,
            static (ask, _) => ReadCreatures(ask() as TableHandle)
        );
        if (creatures != null)
            creatures.Execute(() => done(null));
        else
            done(null);
    }

    private static CreaturePreloader? ReadCreatures(TableHandle? info)
    {
        if (info?["resultPrefabs"] is not TableHandle prefabs)
            return null;
        var counts = new OrderedDictionary<string, int>();
        foreach (TableHandle prefab in prefabs.GetArrayEnumerator<TableHandle>())
        {
            string name = prefab.GetStringLoosely("pbName");
            if (name != "")
                counts[name] = Math.Max(prefab.GetIntLoosely("count"), counts.GetValueOrDefault(name));
        }
        return new(counts, info.GetStringLoosely("robotAIRes"));
    }

    private static void PreloadRobotAI(Action<object?> done) =>
        ResourceManager.Instance.LoadRobotAI(UsualRobotAI, _ => done(null));

    private void PreloadMonsters(Action<object?> done) =>
        new MonsterPreloader(roomPreloadData.preloadMonsterInfos).Execute(() => done(null));

    private void PreloadFoods(Action<object?> done)
    {
        foreach (FoodData food in FoodDataManager.GetAllFoodByType((int)EFoodType.KillFood))
            roomPreloadData.preloadFoodInfos.Add(new() { foodID = food.foodID, count = KillFoods });
        new FoodPreloader(roomPreloadData.preloadFoodInfos).Execute(() => done(null));
    }

    private void PreloadProjectiles(Action<object?> done)
    {
        foreach (Character character in LivingCharacters())
            character.PreloadProjectileInfos();
        done(null);
    }

    private static void PreloadRewards(Action<object?> done) => new RewardPreloader().Execute(() => done(null));

    private void PreloadEffects(Action<object?> done)
    {
        HashSet<string> names = [];
        SceneEffects.AddNames(names, room.SceneObject);
        foreach (Character character in LivingCharacters())
            character.CollectPreloadFXInfos(names);
        names.UnionWith(Guard.Ask(LuaFunctionHelper.GetCreatureFxs, NoNames, static (ask, _) => ReadNames(ask())));
        if (GameGlobalSettings.Instance?.characterOptions.factionEffects is { } factions)
            names.UnionWith([factions.selfFactionEffect, factions.friendFactionEffect, factions.oppoFactionEffect]);
        new FXPreloader(names).Execute(() => done(null));
    }

    private static string[] ReadNames(object? answer) =>
        answer is TableHandle names ? [.. names.GetArrayEnumerator<string>()] : NoNames;

    private Character[] LivingCharacters() => [.. charToPreload.Values.Where(character => character.IsAlive())];
}
