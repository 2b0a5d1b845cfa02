using Engine;
using Lockstep.Math;
using Lua;

// What scripts keep in the room.
public partial class Room
{
    private readonly SavedPlayers savedPlayers = new();
    private int nextFuryIncReqID;
    private int nextHitsIncReqID;
    private int nextMonsterPlayerID = 1000;

    /// <summary>What all defeated monsters were worth together.</summary>
    public int totalBossValue { get; private set; }

    public void SetStatusRawData(TableHandle lt)
    {
        status.SetLuaData(lt);
        status.Initalize();
    }

    public void SetFreePicking(bool free) => status.SetFreePicking(free);

    public void SetLookAtTargetOnRunning(int lockType) => status.SetLookAtTargetOnRunning(lockType);

    public void OnStageTimeChanged(float seconds) => status.stageTime = seconds;

    public int GenerateNextFuryIncReqID() => ++nextFuryIncReqID;

    public int GenerateNextHitsIncReqID() => ++nextHitsIncReqID;

    public int GenerateNextMonsterPlayerID() => ++nextMonsterPlayerID;

    /// <summary>Adds to it, whatever the name says.</summary>
    public void SetTotalBossValue(int value) => totalBossValue += value;

    public void SavePlayerState(int playerID) => savedPlayers.Save(GetPlayer(playerID));

    public void ResetPlayerState(int playerID) => savedPlayers.Restore(GetPlayer(playerID));

    public void EnableCutsceneRoot(bool enabled) => cutsceneRoot.OrNone()?.SetActive(enabled);

    /// <summary>No cut-scene is waited for.</summary>
    public void WaitCutscene(FunctionHandle? func) => func?.Call();

    public MoveLine? GetMoveLine(int lineID) => Array.Find(Configuration.moveLines, line => line.moveLineID == lineID);
}
