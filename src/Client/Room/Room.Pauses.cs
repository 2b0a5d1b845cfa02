using Lockstep;

// Panels pause a fight without other players; in a shared one they only block the player's own controls. Pauses by the
// stage itself apply on every client.
public partial class Room
{
    private SharedCause othersWait = null!;
    private SharedCause othersGoOn = null!;

    /// <summary>The number of panels and dialogues that are open on this client.</summary>
    private int openPanels;

    /// <summary>
    /// The number of open panels, dialogues and lessons that stop the other characters, or would if the fight weren't
    /// shared.
    /// </summary>
    private int holds;

    /// <summary>
    /// How many of these holds the simulation has applied. Steps depend on this number only, since a replay runs
    /// without the panels.
    /// </summary>
    private int simulatedHolds;

    /// <summary>
    /// Called when a panel opens. Stops the other characters as <see cref="HoldOthers"/> does, until
    /// <see cref="Resume"/> was called as often, and blocks the player's controls until its first call. The simulation
    /// goes on.
    /// </summary>
    public void Pause()
    {
        openPanels++;
        HoldControls();
        HoldOthers(true);
    }

    /// <summary>Called when a panel closes. After the battle's end, this only unblocks the controls.</summary>
    public void Resume()
    {
        openPanels = Math.Max(0, openPanels - 1);
        PlayerController.current?.Lock(false);
        HoldOthers(false);
    }

    /// <summary>
    /// For the stage: locks the AI of all characters but the players', until <see cref="ContinueFight"/> was called as
    /// often.
    /// </summary>
    internal void StopFight() => StopExcept(FindPeople());

    internal void ContinueFight()
    {
        ReleaseOthers();
        PlayerController.current?.Lock(false);
    }

    /// <summary>Releases the players' keys, so that they don't run or attack during a camera scene.</summary>
    internal void ClearKeys()
    {
        GetSelfPlayer()?.InputManager.LetGo();
        if (!LockstepManager.IsInStep)
            return;
        foreach (Player? person in FindPeople())
            person?.InputManager.ClearBattleKeys();
    }

    /// <summary>
    /// Handles panels that were opened before the stage. In a shared fight they only block the controls. Otherwise they
    /// also stop the other characters, by inputs of the first steps, so that a replay does the same.
    /// </summary>
    public override void OnStageStarted()
    {
        for (; simulatedHolds > 0; simulatedHolds--)
            UnlockAllCharactersAI();
        if (openPanels > 0)
            HoldControls();
        for (int i = 0; i < holds && !LockstepManager.IsShared; i++)
            othersWait.Happen();
    }

    /// <summary>For another round: unlocks all AIs, except for what open panels still lock.</summary>
    protected void UnlockForNextRound()
    {
        while (IsLockingCharactersAI())
            UnlockAllCharactersAI();
        for (int i = 0; i < simulatedHolds; i++)
            LockAllCharactersAI();
    }

    /// <summary>
    /// For panels, dialogues and lessons: locks the AI of all characters but the player, until as many calls with
    /// false. Replays include this. Does nothing in a shared fight, where other players needn't wait for one who is
    /// reading.
    /// </summary>
    public void HoldOthers(bool held)
    {
        if (!held && holds == 0)
            return;
        holds += held ? 1 : -1;
        if (LockstepManager.IsShared)
            return;
        bool isOnRecord = LockstepManager.Instance is { isStarted: true };
        if (held && (LockstepManager.IsInStep || !isOnRecord))
            StopForSelf();
        else if (isOnRecord)
            (held ? othersWait : othersGoOn).Happen();
        else
            GoOnForSelf();
    }

    private void StopForSelf()
    {
        simulatedHolds++;
        StopOthers(GetSelfPlayer());
    }

    private void GoOnForSelf()
    {
        if (simulatedHolds == 0)
            return;
        simulatedHolds--;
        ReleaseOthers();
    }

    private void OnStartDialogue(string dialogueID) => Pause();

    private void OnFinishDialogue(string dialogueID) => Resume();

    /// <summary>The players that aren't robots, the same on every client of a shared room.</summary>
    private Player?[] FindPeople() =>
        LockstepManager.NeedsRelay
            ? [.. GetRealPlayers().Where(static player => !player.playerData.isRobot)]
            : [GetSelfPlayer()];

    private void StopExcept(params Player?[] people)
    {
        HoldControls();
        StopOthers(people);
    }

    private void StopOthers(params Player?[] people)
    {
        foreach (Player? person in people)
            person?.InputManager.ClearBattleKeys();
        LockAllCharactersAI();
        foreach (Player? person in people)
        {
            if (person is { IsAIOn: false })
                person.LockCharacterAI(false);
        }
    }

    private void ReleaseOthers()
    {
        if (!status.isBattleEnded)
            UnlockAllCharactersAI();
    }

    /// <summary>Blocks the controls and releases all keys, without casting a skill that is being aimed.</summary>
    private void HoldControls()
    {
        PlayerController.current?.Lock(true);
        GetSelfPlayer()?.InputManager.LetGo();
    }
}
