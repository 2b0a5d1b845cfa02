/*
 * Serves a developers' panel with switches for what the game shows, a mode for measuring
 * performance and a dump of the scene's objects. Several switches pass straight on to
 * GMOrderManager, whereas EnablePlayers goes through DeveloperOrders, because hiding players
 * changes a battle and a replay has to repeat it. DeveloperOrders then calls SwitchPlayers back
 * with 1 or 0, in the next step of a battle or at once outside one.
 */
using System.Text;
using Engine;
using Lua;

/// <summary>The functions of a developers' panel. Cheats do nothing, since they belong to the servers.</summary>
public class CheatHelper : Component
{
    private const string DumpFile = "logs.txt";

    public static bool logEnabled => GMOrderManager.logEnabled;
    public static bool fxEnabled => GMOrderManager.fxEnabled;
    public static bool fogEnabled => GMOrderManager.fogEnabled;

    public static void CheckCommonCheatKeys() { }

    public static void CheckAllCheatingKeys() { }

    public static void OnToggleCheat(FunctionHandle? function) { }

    public static void LockAllAIExcludeSelf(bool isLocked) { }

    public static void KillAllMonster() { }

    public static void KillSelf() { }

    public static void KillPlayers(TableHandle? players) { }

    public static void RecoverAllHP() { }

    public static void RecoverAllArmor() { }

    public static void ToggleSelfPlayerAI() { }

    public static void ShowSelfPlayer(bool show) { }

    public static void SetBossValue(int value) { }

    public static void SpawnMonster(int monsterID, int level, int strategyLevel) { }

    public static void AddBuff(string buffName, int level, string targetObjectName) { }

    public static void AddBuffToOpponent(string buffName, int level) { }

    public static void ClearBuff(string buffName, string targetObjectName) { }

    public static void ClearOpponentBuff(string buffName) { }

    /// <summary>
    /// Always null, like the other two queries below, so a caller has to cope with having no table.
    /// </summary>
    public static TableHandle? GetFightableCharacterInfos(string type) => null;

    public static TableHandle? GetSceneObjectsInfo() => null;

    public static TableHandle? GetRecent() => null;

    public static void SaveRecent(string cmd) { }

    public static void UpdateDebugInfoPanel() { }

    public static void EnablePlanarReflection(bool enable) { }

    public static void EnableGameLogic(bool enable) => GMOrderManager.EnableGameLogic(enable);

    public static void EnableFog(bool enable) => GMOrderManager.EnableFog(enable);

    public static void EnableAnimation(bool enable) => GMOrderManager.EnableAnimation(enable);

    public static void EnableMeshRenderer(bool enable) => GMOrderManager.EnableMeshRenderer(enable);

    public static void EnableSkinnedMeshRenderer(bool enable) => GMOrderManager.EnableSkinnedMeshRenderer(enable);

    /// <summary>Turns effects on or off. Those that have started already aren't changed.</summary>
    public static void EnableFX(bool enable) => GameSettings.playFX = enable;

    /// <summary>
    /// Reaches only the characters present now; one that joins later keeps its own setting.
    /// </summary>
    public static void EnableRealtimeShadow(bool enable)
    {
        foreach (Character character in RoomStatic.GetFightableCharacters())
            character.EnableShadow(enable);
    }

    /// <summary>
    /// Has no effect in a battle shared with other players, where Give refuses the order and logs a
    /// warning.
    /// </summary>
    public static void EnablePlayers(bool enable) => DeveloperOrders.Give(SwitchPlayers, enable);

    public static void EnableNewBloom(bool enable) => SceneSwitches.EnableAll<NewBloom>(enable);

    /// <summary>Reduces the log to errors while the performance is measured.</summary>
    public static void EnablePerformanceDebug(bool enable)
    {
        // CalcFPS reads this flag too: with its usual interval of 0.5 seconds it then measures
        // over 5 seconds instead.
        Const.DebugPerformance = enable;
        Const.DebugBuild = !enable;
        Log.Filter = enable ? LogLevel.Error : LogLevel.Info;
    }

    /// <summary>Writes the names of all objects into a file among the game's data.</summary>
    public static void DumpSceneObjects()
    {
        // Inactive objects are included, so the count and the list also cover what is hidden at
        // the moment.
        Transform[] objects = World.Current.FindAll<Transform>(includeInactive: true);
        var text = new StringBuilder($"total objs length = {objects.Length}\n");
        foreach (Transform item in objects)
            text.Append($"name = {item.SceneObject.Name}, type = {nameof(SceneObject)}\n");
        // WriteAllText doesn't create missing directories, so this comes first; an earlier dump is
        // overwritten.
        Directory.CreateDirectory(World.Current.Paths.PersistentData);
        File.WriteAllText(Path.Combine(World.Current.Paths.PersistentData, DumpFile), text.ToString());
    }

    /// <summary>
    /// Carries out the order of EnablePlayers. It is listed in DeveloperOrders, which finds it by
    /// this method, so an order given in a battle must stay in that list.
    /// </summary>
    internal static void SwitchPlayers(int on)
    {
        // ToArray takes a copy, so the loop doesn't depend on the characters' collection staying
        // unchanged while objects are switched.
        foreach (Player player in RoomStatic.GetFightableCharacters().OfType<Player>().ToArray())
        {
            // Dead players are left as they are, so switching players on again doesn't bring a
            // dead one back into view.
            if (!player.isDead)
                player.SceneObject.SetActive(on != 0);
        }
    }
}
