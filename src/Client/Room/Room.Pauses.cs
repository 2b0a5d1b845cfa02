using Lockstep;

// Panels stop a fight that the player has alone, and only his hands in one that he shares. What the stage itself stops, it
// stops on every client.
public partial class Room
{
    /// <summary>Panels that everybody waits for.</summary>
    private int openPanels;
    private SharedCause dialogueBegins = null!;
    private SharedCause dialogueEnds = null!;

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
        StopExcept(GetSelfPlayer());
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
        ContinueFight();
    }

    /// <summary>For the stage: nobody thinks but those whom people play, until as many calls of <see cref="ContinueFight"/>.</summary>
    internal void StopFight() => StopExcept(FindPeople());

    internal void ContinueFight()
    {
        if (!status.isBattleEnded)
            UnlockAllCharactersAI();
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
    /// Alone, the fight waits while people talk, and a record tells for how long. Others don't wait for one who reads slowly.
    /// </summary>
    private void OnStartDialogue(string dialogueID)
    {
        if (LockstepManager.IsShared)
            HoldControls();
        else if (LockstepManager.IsInStep || LockstepManager.Instance is not { isStarted: true })
            StopFight();
        else
            dialogueBegins.Happen();
    }

    private void OnFinishDialogue(string dialogueID)
    {
        PlayerController.current?.Lock(false);
        if (LockstepManager.IsShared)
            return;
        if (LockstepManager.Instance is { isStarted: true })
            dialogueEnds.Happen();
        else
            ContinueFight();
    }

    /// <summary>The same ones on every client of a shared room.</summary>
    private Player?[] FindPeople() =>
        LockstepManager.NeedsRelay
            ? [.. GetRealPlayers().Where(static player => !player.playerData.isRobot)]
            : [GetSelfPlayer()];

    private void StopExcept(params Player?[] people)
    {
        HoldControls();
        foreach (Player? person in people)
            person?.InputManager.ClearBattleKeys();
        LockAllCharactersAI();
        foreach (Player? person in people)
        {
            if (person is { IsAIOn: false })
                person.LockCharacterAI(false);
        }
    }

    /// <summary>The player lets go of everything, and a skill that is being aimed isn't cast.</summary>
    private void HoldControls()
    {
        PlayerController.current?.Lock(true);
        GetSelfPlayer()?.InputManager.LetGo();
    }
}
