/*
 * Gives scripts and other code one static entry to the running stage, so that callers needn't look
 * for a room themselves. Most methods only forward to Room.current: without a room commands do
 * nothing, and queries return a neutral value such as 0, null or false. Methods with a callback
 * that depend on the room go through Answer, which decides whether the room or this class reports
 * completion. LoadCreatureCards works without the room: it hands the rows to the spawners of the
 * scene, and rebuilds the collision world once the last of them has reported.
 */
using Engine;
using Korvane;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;
using Lua;

// The course and state of a stage. Outside a battle, callbacks are called at once. Internal members aren't for scripts.
public static partial class RoomStatic
{
    public static Room.StatusData status => Room.current?.status ?? Room.StatusData.invalid;

    /// <summary>
    /// Asks BaseRoom.current, while the forwarding methods below use Room.current, so a change to
    /// how either is set has to consider both.
    /// </summary>
    public static bool IsInBattleRoom() => BaseRoom.current != null;

    /// <summary>Whether other players take part, so that the fight can't be paused for one of them.</summary>
    public static bool IsShared() => LockstepManager.IsShared;

    /// <summary>Whether there is a room whose time may stop, since nobody else takes part.</summary>
    internal static bool CanWait() => IsInBattleRoom() && !IsShared();

    public static void InitRoom(TableHandle? record)
    {
        // A missing room is logged here rather than skipped, since the record would otherwise be
        // lost unnoticed.
        if (Room.current is { } room)
            room.InitRoom(record);
        else
            Log.Error("No Room component is found on init room!");
    }

    public static void Preload(FunctionHandle? onCompleted) =>
        Answer(onCompleted, static (room, done) => room.Preload(done));

    public static void FirstLoadBegin(FunctionHandle? onCompleted) =>
        Answer(onCompleted, static (room, done) => room.FirstLoadBegin(done));

    public static void Begin() => Room.current?.Begin();

    public static void Finish() => Room.current?.Finish();

    public static void Fail() => Room.current?.Fail();

    /// <inheritdoc cref="Room.PauseForMenu"/>
    public static void PauseForMenu(bool paused)
    {
        // Menus can also be opened without a room; the game manager then does the stopping.
        if (Room.current is { } room)
            room.PauseForMenu(paused);
        else
            GameManager.Instance?.StopForMenu(paused);
    }

    public static void Pause() => Room.current?.Pause();

    public static void Resume() => Room.current?.Resume();

    /// <inheritdoc cref="Room.HoldOthers"/>
    public static void HoldOthers(bool held) => Room.current?.HoldOthers(held);

    /// <inheritdoc cref="Room.ReadySkills"/>
    public static void ReadySkills() => Room.current?.ReadySkills();

    /// <summary>
    /// Pairs with ContinueFight: TransferPlatform calls this before it moves the players, and the
    /// other once they stand at their new places.
    /// </summary>
    internal static void StopFight() => Room.current?.StopFight();

    internal static void ClearKeys() => Room.current?.ClearKeys();

    internal static void ContinueFight() => Room.current?.ContinueFight();

    public static void OnStageEnded() => Room.current?.OnStageEnded();

    public static void OnBattleResult() => Room.current?.OnBattleResult();

    public static void SetStatusRawData(TableHandle lt) => Room.current?.SetStatusRawData(lt);

    /// <summary>
    /// Goes through status, so without a room the call reaches StatusData.invalid instead of being
    /// skipped.
    /// </summary>
    public static void SetRoomLockTargetType(int lockType) => status.SetLookAtTargetOnRunning(lockType);

    public static void SetRewardFreePicking(bool free) => Room.current?.SetFreePicking(free);

    public static void OnStageTimeChanged(float seconds) => Room.current?.OnStageTimeChanged(seconds);

    public static int GenerateNextFuryIncReqID() => Room.current?.GenerateNextFuryIncReqID() ?? 0;

    public static int GenerateNextHitsIncReqID() => Room.current?.GenerateNextHitsIncReqID() ?? 0;

    public static int GenerateNextMonsterPlayerID() => Room.current?.GenerateNextMonsterPlayerID() ?? 0;

    public static int GetTotalBossValue() => Room.current?.totalBossValue ?? 0;

    /// <inheritdoc cref="Room.SetTotalBossValue"/>
    public static void SetTotalBossValue(int value) => Room.current?.SetTotalBossValue(value);

    public static void SetBlackboardValue(int key, object? value) => Room.current?.SetBlackboardValue(key, value);

    /// <inheritdoc cref="Room.WaitCutscene"/>
    public static void WaitCutscene(FunctionHandle? func) => ScriptHelp.Tell(func);

    public static void EnableCutsceneRoot(bool enabled) => Room.current?.EnableCutsceneRoot(enabled);

    /// <summary>Does nothing: cut-scenes play by themselves. Exists because scripts call it.</summary>
    public static void PlayCutscene() { }

    public static void PlayWinCamera(FunctionHandle? onCompleted) =>
        Answer(onCompleted, static (room, done) => room.PlayWinCamera(done));

    public static void PlacePlayer(Player player) => Room.current?.PlacePlayer(player);

    public static MoveLine? GetMoveLine(int lineID) => Room.current?.GetMoveLine(lineID);

    /// <summary>
    /// Receivers compare the type first. Gate, for example, takes type "GateCommand" with the
    /// message "North|Opened" as gate and state; a message that doesn't split into exactly two
    /// parts is ignored.
    /// </summary>
    public static void SendCustomRoomMessage(string type, string message) =>
        Room.current?.SendCustomRoomMessage(type, message);

    public static void PlayerDropFood(TableHandle lt) => Room.current?.PlayerDropFood(lt);

    public static void RuneDropFood(TableHandle lt) => Room.current?.RuneDropFood(lt);

    /// <summary>Does nothing: monsters drop food by themselves. Exists because scripts call it.</summary>
    public static void MonsterDropFood(TableHandle? lt) { }

    internal static void MonsterDropFood(Character monster, List<FoodSpawnInfo> infos, LVector3 position) =>
        Room.current?.MonsterDropFood(monster, infos, position);

    public static void PauseRoomCharactersSounds(bool paused)
    {
        // This is the room's own list, so PauseAllSound must not add or remove characters during
        // the loop.
        foreach (FightableCharacter character in GetFightableCharacters())
            character.PauseAllSound(paused);
    }

    /// <summary>
    /// Results go into the caller's list. Outside a battle it is left untouched, so earlier entries
    /// stay in it.
    /// </summary>
    internal static void FindPuppets(
        PuppetCheckCondition? condition,
        FightableCharacter? character,
        List<FightableCharacter> list
    ) => Room.current?.FindPuppets(condition, character, list);

    internal static bool CheckPuppets(PuppetCheckCondition? condition, FightableCharacter? character) =>
        Room.current?.CheckPuppets(condition, character) == true;

    public static void CacheCharacterToPreload(Character character) => Room.current?.CacheCharacterToPreload(character);

    public static void SavePlayerState(int playerID) => Room.current?.SavePlayerState(playerID);

    public static void ResetPlayerState(int playerID) => Room.current?.ResetPlayerState(playerID);

    /// <summary>Each spawner in the scene takes its own rows.</summary>
    public static void LoadCreatureCards(TableHandle lt, FunctionHandle? cb)
    {
        CreatureCardSpawner[] trees = World.Current.FindAll<CreatureCardSpawner>();
        // Counted before any spawner starts, because one may report before its Execute returns.
        // With 3 spawners the count goes 2, 1, 0, and only the third report passes the check in
        // OnDone.
        int left = trees.Length;
        // Without spawners nobody would call OnDone, so the script is told here; the collision
        // world stays as it is.
        if (left == 0)
            ScriptHelp.Tell(cb);
        foreach (CreatureCardSpawner tree in trees)
            tree.Execute(lt, OnDone);

        // Each spawner must call this exactly once: a missing call leaves the script waiting, and
        // an extra one repeats the rebuild and the callback.
        void OnDone()
        {
            if (--left > 0)
                return;
            // Rebuilds the collision world, since bodies were added and removed with the creatures.
            KvPhysicsManager.instance.Clear();
            KvPhysicsManager.instance.Init();
            // Told last, so that the script continues with the rebuilt collision world.
            ScriptHelp.Tell(cb);
        }
    }

    /// <summary>
    /// With a room, the work itself must call the action it is given, now or later; nothing here
    /// does so in its place.
    /// </summary>
    private static void Answer(FunctionHandle? onCompleted, Action<Room, Action> work)
    {
        if (Room.current is { } room)
            work(room, Complete);
        else
            Complete();

        void Complete() => ScriptHelp.Tell(onCompleted);
    }
}
