using Korvane;
using Lockstep;

// Pauses. Menus, dialogues and lessons pause all AIs if the player fights alone, and menus also stop time; in a shared
// fight, menus and dialogues only lock the player's own controls. Pauses by the stage itself happen on every client.
public partial class Room
{
    private SharedCause othersWait = null!;
    private SharedCause othersGoOn = null!;
    private SharedCause skillsWake = null!;

    /// <summary>The number of open menus and dialogues. Several menus count as one.</summary>
    private int openPanels;

    private int openMenus;

    /// <summary>
    /// The number of open menus, dialogues and lessons. They only pause AIs in a fight without other players.
    /// </summary>
    private int holds;

    /// <summary>
    /// The number of AI locks that the simulation has taken for <see cref="holds"/>. Once a stage has started it
    /// changes by inputs only, so that a replay, in which nobody opens the panels, has the same locks.
    /// </summary>
    private int simulatedHolds;

    internal bool IsMenuOpen => openMenus > 0;

    /// <summary>
    /// For menus: pauses the fight until it was called as often with false. Unlike <see cref="Pause"/>, it also stops
    /// time if nobody else takes part, and with it steps, animations, films and the scripts' routines.
    /// </summary>
    public void PauseForMenu(bool paused)
    {
        bool wasOpen = IsMenuOpen;
        openMenus = Math.Max(0, openMenus + (paused ? 1 : -1));
        if (IsMenuOpen == wasOpen)
            return;
        GameManager.Instance?.ShowForMenu(IsMenuOpen);
        if (IsMenuOpen)
        {
            Pause();
            return;
        }
        World.Clock.Hold(this, false);
        Resume();
    }

    /// <summary>
    /// For dialogues. AIs are paused until <see cref="Resume"/> was called as often, and the player's controls are
    /// locked until its first call. The simulation goes on.
    /// </summary>
    public void Pause()
    {
        openPanels++;
        HoldControls();
        HoldOthers(true);
    }

    /// <summary>Ends one <see cref="Pause"/>. After the battle's end, only the controls are unlocked.</summary>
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
    /// Takes back the AI locks of what was opened before the stage. In a fight without other players they are requested
    /// again as inputs, so that the replay has them; the other clients of a shared fight never had them.
    /// </summary>
    public override void OnStageStarted()
    {
        World.Clock.Hold(this, false);
        for (; simulatedHolds > 0; simulatedHolds--)
            UnlockAllCharactersAI();
        if (openPanels > 0)
            HoldControls();
        for (int i = 0; i < holds && !LockstepManager.IsShared; i++)
            othersWait.Happen();
    }

    /// <summary>For the next round: removes all AI locks but those of what is still open.</summary>
    protected void UnlockForNextRound()
    {
        while (IsLockingCharactersAI())
            UnlockAllCharactersAI();
        for (int i = 0; i < simulatedHolds; i++)
            LockAllCharactersAI();
    }

    /// <summary>
    /// For menus, dialogues and lessons: pauses all AIs, or takes back one such call. Always sent as an input, also
    /// during a step: a replay does the same then, even if it doesn't show a dialogue that the player knows by now.
    /// Without effect in a shared fight, where the other players wouldn't wait.
    /// </summary>
    public void HoldOthers(bool held)
    {
        if (!held && holds == 0)
            return;
        holds += held ? 1 : -1;
        if (LockstepManager.IsShared)
            return;
        if (LockstepManager.Instance is { isStarted: true })
            (held ? othersWait : othersGoOn).Happen();
        else if (held)
            StopForSelf();
        else
            GoOnForSelf();
    }

    /// <summary>For lessons: makes the player's skills ready. Without effect in a shared fight.</summary>
    public void ReadySkills() => skillsWake.Happen();

    /// <summary>
    /// Time stops for a menu only in the step that locks the AIs, so that a record of the fight contains the lock.
    /// </summary>
    private void StopInStep()
    {
        StopForSelf();
        if (IsMenuOpen)
            World.Clock.Hold(this, true);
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

    /// <summary>Whoever is locked already stays so: a menu before a boss's film would let him strike the boss.</summary>
    private void StopOthers(params Player?[] people)
    {
        Player?[] free = Array.FindAll(people, static person => person is { IsAIOn: false, IsAILocked: false });
        foreach (Player? person in people)
            person?.InputManager.LetGoLocal();
        LockAllCharactersAI();
        foreach (Player? person in free)
            person!.LockCharacterAI(false);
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
