using Lockstep;

// Panels stop a fight that the player has alone, and only his hands in one that he shares. What the stage itself stops, it
// stops on every client.
public partial class Room
{
    private SharedCause othersWait = null!;
    private SharedCause othersGoOn = null!;

    /// <summary>Panels and dialogues that are open here.</summary>
    private int openPanels;

    /// <summary>For how many panels, dialogues and lessons the others here would wait, if the player were alone with them.</summary>
    private int holds;

    /// <summary>
    /// How many of these holds the simulation has heard of. It alone decides what steps do, since a record is played without
    /// the panels.
    /// </summary>
    private int simulatedHolds;

    /// <summary>
    /// For panels. Nobody thinks any more until as many calls of <see cref="Resume"/>, and touches have no effect until the
    /// first. The simulation goes on.
    /// </summary>
    public void Pause()
    {
        openPanels++;
        HoldControls();
        HoldOthers(true);
    }

    /// <summary>Lets the fight go on after a panel has closed. After the battle's end only touches come back.</summary>
    public void Resume()
    {
        openPanels = Math.Max(0, openPanels - 1);
        PlayerController.current?.Lock(false);
        HoldOthers(false);
    }

    /// <summary>For the stage: nobody thinks but those whom people play, until as many calls of <see cref="ContinueFight"/>.</summary>
    internal void StopFight() => StopExcept(FindPeople());

    internal void ContinueFight()
    {
        ReleaseOthers();
        PlayerController.current?.Lock(false);
    }

    /// <summary>For cameras that take the fight out of sight: nobody runs or strikes on.</summary>
    internal void ClearKeys()
    {
        GetSelfPlayer()?.InputManager.LetGo();
        if (!LockstepManager.IsInStep)
            return;
        foreach (Player? person in FindPeople())
            person?.InputManager.ClearBattleKeys();
    }

    /// <summary>
    /// What was open before the stage holds nobody in a fight with others. Alone it does, by the first steps, so that a record
    /// tells of it.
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

    /// <summary>For another round: nobody waits any more, except for what is still open.</summary>
    protected void UnlockForNextRound()
    {
        while (IsLockingCharactersAI())
            UnlockAllCharactersAI();
        for (int i = 0; i < simulatedHolds; i++)
            LockAllCharactersAI();
    }

    /// <summary>
    /// For panels, dialogues and lessons: nobody but the player thinks, until as many calls that take it back. A record tells
    /// for how long. In a shared fight nothing happens: others don't wait for one who reads slowly.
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

    /// <summary>The same ones on every client of a shared room.</summary>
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

    /// <summary>The player lets go of everything, and a skill that is being aimed isn't cast.</summary>
    private void HoldControls()
    {
        PlayerController.current?.Lock(true);
        GetSelfPlayer()?.InputManager.LetGo();
    }
}
