using Lockstep;

// Panels stop a fight that the player has alone, and only his hands in one that he shares. What the stage itself stops, it
// stops on every client.
public partial class Room
{
    // Alone, a panel stops the fight at once. Nobody can play that again.
    private static readonly string[] changesOfPanels = ["A lock", "A key"];

    /// <summary>Panels that everybody waits for.</summary>
    private int openPanels;
    private SharedCause othersWait = null!;
    private SharedCause othersGoOn = null!;

    /// <summary>
    /// For panels. Nobody thinks any more until as many calls of <see cref="Resume"/>, and touches have no effect until the
    /// first. The simulation goes on.
    /// </summary>
    public void Pause()
    {
        if (LockstepManager.IsShared)
        {
            HoldControls();
            return;
        }
        openPanels++;
        BetweenSteps.Allow(changesOfPanels, this, static self => self.StopExcept(self.GetSelfPlayer()));
    }

    /// <summary>Lets the fight go on after a panel has closed. After the battle's end only touches come back.</summary>
    public void Resume()
    {
        if (LockstepManager.IsShared)
        {
            PlayerController.current?.Lock(false);
            return;
        }
        openPanels = Math.Max(0, openPanels - 1);
        BetweenSteps.Allow(changesOfPanels, this, static self => self.ContinueFight());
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

    /// <summary>The others don't wait for a panel that was open before the fight with them.</summary>
    public override void OnStageStarted()
    {
        if (!LockstepManager.IsShared || openPanels == 0)
            return;
        for (; openPanels > 0; openPanels--)
            UnlockAllCharactersAI();
        HoldControls();
    }

    /// <summary>For another round: nobody waits any more, except for panels that are still open.</summary>
    protected void UnlockForNextRound()
    {
        while (IsLockingCharactersAI())
            UnlockAllCharactersAI();
        for (int i = 0; i < openPanels; i++)
            LockAllCharactersAI();
    }

    /// <summary>
    /// For lessons and dialogues: nobody but the player thinks, until as many calls that take it back. A record tells for how
    /// long. In a shared fight nothing happens: others don't wait for one who reads slowly.
    /// </summary>
    public void HoldOthers(bool held)
    {
        if (LockstepManager.IsShared)
            return;
        bool isOnRecord = LockstepManager.Instance is { isStarted: true };
        if (held && (LockstepManager.IsInStep || !isOnRecord))
            StopOthers(GetSelfPlayer());
        else if (isOnRecord)
            (held ? othersWait : othersGoOn).Happen();
        else
            ReleaseOthers();
    }

    private void OnStartDialogue(string dialogueID)
    {
        HoldControls();
        HoldOthers(true);
    }

    private void OnFinishDialogue(string dialogueID)
    {
        PlayerController.current?.Lock(false);
        HoldOthers(false);
    }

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
