using Engine;
using Lockstep.Math;
using Lua;

// State of the stage that scripts read and set.
public partial class Room
{
    private readonly SavedPlayers savedPlayers = new();
    private int nextFuryIncReqID;
    private int nextHitsIncReqID;
    private int nextMonsterPlayerID = 1000;

    /// <summary>The total value of all defeated monsters.</summary>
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

    /// <summary>Adds to the total, despite its name.</summary>
    public void SetTotalBossValue(int value) => totalBossValue += value;

    public void SavePlayerState(int playerID) => savedPlayers.Save(GetPlayer(playerID));

    public void ResetPlayerState(int playerID) => savedPlayers.Restore(GetPlayer(playerID));

    public void EnableCutsceneRoot(bool enabled) => cutsceneRoot.OrNone()?.SetActive(enabled);

    /// <summary>Calls back at once, since cut-scenes aren't waited for.</summary>
    public void WaitCutscene(FunctionHandle? func) => ScriptHelp.Tell(func);

    public MoveLine? GetMoveLine(int lineID) => Array.Find(Configuration.moveLines, line => line.moveLineID == lineID);
}
