/*
 * Carries out a game master's orders on the scene and on the battle. Visual switches act at once,
 * while changes to the battle go through DeveloperOrders, which calls the internal methods here in
 * the next step, or directly if there is no battle. Spawning takes two orders, since each carries
 * one number: ChooseLevel stores the level in nextLevel, then BringMonster reads it, loads the
 * template and lets Spawn place and initialize the monster.
 */
using Engine;
using Korvane;
using KvPackSystem;
using Lockstep.Collision;
using Lockstep.Math;
using Lua;

/// <summary>The functions of a game master's panel. Those that need the servers do nothing here.</summary>
public static class GMOrderManager
{
    private const int StrategyLevel = 1;

    /// <summary>The level of the next monster, since an order has only one number.</summary>
    private static int nextLevel;

    public static bool logEnabled => Log.Enabled;
    public static bool fxEnabled => GameSettings.playFX;
    public static bool fogEnabled => World.Current.RenderSettings.Fog;

    public static void InvokeGMOrder(FunctionHandle? function) { }

    public static void InvokeDamage(FunctionHandle? function) { }

    public static void ResetDamage(FunctionHandle? function) { }

    public static void KillAllMonster() { }

    public static void KillPlayers(TableHandle? players) { }

    public static void KillSelf() { }

    public static void RecoverAllHP() { }

    public static void ShowScene(bool show) { }

    public static void EnableCameraRotation(bool enable) { }

    /// <summary>
    /// The 0 is ignored: the order reverses whatever state the AI has when it is carried out.
    /// </summary>
    public static void ToggleSelfPlayerAI() => DeveloperOrders.Give(ReverseSelfPlayerAI, 0);

    public static void ShowSelfPlayer(bool show) => DeveloperOrders.Give(SwitchSelfPlayer, show);

    public static void EnableGameLogic(bool enable) => SceneSwitches.EnableGameLogic(enable);

    /// <summary>
    /// Unlike the method of the same name in CheatHelper, this also switches the emission of
    /// particle systems that are already in the scene.
    /// </summary>
    public static void EnableFX(bool enable)
    {
        GameSettings.playFX = enable;
        foreach (ParticleSystem particles in World.Current.FindAll<ParticleSystem>())
            particles.IsEmitting = enable;
    }

    public static void EnableFog(bool enable) => World.Current.RenderSettings.Fog = enable;

    public static void EnableAnimation(bool enable) => SceneSwitches.EnableAll<ClipPlayer>(enable);

    public static void EnableMeshRenderer(bool enable) => SceneSwitches.EnableRenderers<MeshRenderer>(enable);

    public static void EnableSkinnedMeshRenderer(bool enable) =>
        SceneSwitches.EnableRenderers<SkinnedMeshRenderer>(enable);

    public static void EnableUICamera(bool enable) => GameManager.Instance?.EnableGUI(enable);

    /// <summary>Spawns a monster near the player.</summary>
    public static void SpawnMonster(int monsterID, int level)
    {
        bool isKnown = MonsterDataManager.GetMonsterData(monsterID, level) != null;
        // The level has to go first. SpawnMonster(7, 20) gives ChooseLevel 20, then BringMonster
        // 7; if the first is refused, the second isn't tried.
        if (isKnown && DeveloperOrders.Give(ChooseLevel, level))
            DeveloperOrders.Give(BringMonster, monsterID);
    }

    internal static void SwitchSelfPlayer(int on) => RoomStatic.GetSelfPlayer()?.SceneObject.SetActive(on != 0);

    internal static void ReverseSelfPlayerAI(int _)
    {
        if (RoomStatic.GetSelfPlayer() is { } player)
            player.EnableAI(!player.IsAIOn);
    }

    internal static void ChooseLevel(int level) => nextLevel = level;

    internal static void BringMonster(int monsterID)
    {
        // Looked up again, since only the two numbers travel with the orders and a replay doesn't
        // pass through SpawnMonster.
        if (MonsterDataManager.GetMonsterData(monsterID, nextLevel) is not { } data)
            return;
        string? prefab = MonsterDataManager.GetMonsterPrefab(monsterID);
        if (SimulationLoading.Load(prefab, ResourceType.Character) is { } template)
            Spawn(template, data, nextLevel);
    }

    private static void Spawn(SceneObject template, MonsterData data, int level)
    {
        // A provisional position: FindPlace needs the body radius of the newcomer, which is known
        // only once the object exists.
        LVector3 here = RoomStatic.GetSelfPlayer()?.transform3D.position ?? LVector3.zero;
        SpawnPool? pool = World.Current.Pools.Find(PoolKey.MONSTER); // Outside a battle there is none.
        SceneObject item = pool?.Spawn(template, here.ToVector3(), Quaternion.Identity) ?? template.Copy();
        if (MonsterSpawner.FindMonster(item) is not { } monster)
            return;
        item.Tag = template.Tag;
        FightableCharacter fighter = monster.GetCharacter();
        LVector3 place = FindPlace(fighter);
        // The scene object and the simulated transform are set separately, so both must get the
        // same place.
        item.Transform.Position = place.ToVector3();
        fighter.transform3D.position = place;
        fighter.initialPosition = place;
        monster.InitLocally(data, level, StrategyLevel);
        fighter.InitController();
        // The collider is added only after the monster has its final place; an object without a
        // proxy is spawned without this step.
        if (item.GetComponent<KvColliderProxy>() is { } body)
            KvPhysicsManager.instance.AddCollider(body);
    }

    /// <summary>Near the player, or right where he is if there is no room around him.</summary>
    private static LVector3 FindPlace(FightableCharacter newcomer)
    {
        if (RoomStatic.GetSelfPlayer() is not { } player)
            return LVector3.zero;
        LVector3 here = player.transform3D.position;
        // Drawn from the simulation's own random numbers, as the place is part of the battle that
        // a replay repeats.
        LFloat distance = SimulationRandom.Range((LFloat)3, 5);
        bool hasRoom = KvCharacterMoveAgent.FindRoom(here, distance, newcomer.bodyLRadius, out LVector3 place);
        // Both outcomes are raised by LVector3.up: with the player at (10, 0, 4) and no room, the
        // monster starts at (10, 1, 4).
        return (hasRoom ? place : here) + LVector3.up;
    }
}
