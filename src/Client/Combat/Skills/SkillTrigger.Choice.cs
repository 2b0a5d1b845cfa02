// Chooses a skill by the player's keys: the skill key comes first, then attacks, then running and standing.
public partial class SkillTrigger
{
    /// <summary>The step at which a choice ended. Clients compare the numbers.</summary>
    private enum CheckStep
    {
        None,
        Skill,
        RunAttack,
        RunAttackPressed,
        RunAttackChosen,
        AttackPressed,
        AttackChosen,
        Run,
        RunPressed,
        RunChosen,
        Idle,
        IdleWhileRunning,
        IdleChosen,
    }

    /// <summary>The step at which the last choice ended, whichever player's trigger made it.</summary>
    private static CheckStep checkStep;

    /// <summary>Called when a stage begins, so that its dumps contain nothing of the previous one.</summary>
    internal static void ForgetLastChoice() => checkStep = default;

    private InputManager Inputs => player!.InputManager;

    /// <summary>
    /// Whether the skill key was tapped. The tap is kept during attacks and hit reactions, until a window opens for the
    /// skill.
    /// </summary>
    private bool IsSkillMeant =>
        CheckTransitionMask(TransitionMask.Skill) && Inputs.IsBattleKeyUp(SkillDataManager.SKILL_KEYS[0]);

    public bool TryGetChangeToSkill(Vantrels machine)
    {
        if (player!.IsAIOn)
            return false;
        int frame = GetCurrentAnmFrame(machine);
        changeToSkillSlot = 0;
        if (IsSkillMeant)
            return ChooseSkill(machine, frame);
        bool isRunning = machine.currentState?.name == runData.stateName;
        SkillInitiativeData? chosen =
            ChooseRunAttack(frame, isRunning) ?? ChooseAttack(frame) ?? ChooseStep(frame, isRunning);
        if (chosen == null)
            return false;
        changeToSkill.CopyFrom(chosen);
        return true;
    }

    /// <summary>Without any windows, every frame is allowed.</summary>
    public bool CheckFrames(FrameScope[] frames, int curFrame)
    {
        foreach (FrameScope scope in frames)
        {
            if (
                scope is { triggered: true, useTime: false }
                && scope.minFrame <= curFrame
                && (scope.maxFrame < 1 || curFrame <= scope.maxFrame)
            )
                return true;
        }
        return frames.Length == 0;
    }

    /// <summary>Opens the windows whose first frame has come, a little later than authored.</summary>
    public void TriggerAttackFrames(FrameScope[] frames, int curFrame)
    {
        foreach (FrameScope scope in frames)
            scope.triggered = curFrame >= scope.minFrame + attackTriggerFrameOffset;
    }

    public void ResetFrames(FrameScope[] frames, bool triggered)
    {
        foreach (FrameScope scope in frames)
            scope.triggered = triggered;
    }

    /// <summary>
    /// Chooses the skill whose key was released. No other key counts in this step. If the skill or its state is on
    /// cooldown the tap is dropped, since it would block all other keys until then.
    /// </summary>
    private bool ChooseSkill(Vantrels machine, int frame)
    {
        checkStep = CheckStep.Skill;
        changeToSkillSlot = Inputs.SkillSlot;
        if (
            SkillDataManager.GetEquippedSkillData(changeToSkillSlot, player!, changeToSkill, berror: true)
            && TransfromSkill(changeToSkill)
            && CheckSkillCooldown(changeToSkill)
            && machine.GetStateByName(changeToSkill.stateName)?.Available() != false
        )
            return changeToSkill.forceCast || CheckFrames(skillFrames, frame);
        Inputs.DropSkill();
        return false;
    }

    /// <summary>Null if the player has no run attack, so that its usual attack is chosen.</summary>
    private SkillInitiativeData? ChooseRunAttack(int frame, bool isRunning)
    {
        if (!CheckTransitionMask(TransitionMask.RunAttack) || !runAttackSkillData.IsValid())
            return null;
        checkStep = CheckStep.RunAttack;
        bool isMeant =
            isRunning && Inputs.IsBattleKeyDown(BattleKeyType.Attack)
            || keepMoveAttack && Inputs.IsDirectionArrowDown();
        if (!isMeant)
            return null;
        checkStep = CheckStep.RunAttackPressed;
        TriggerAttackFrames(runAttackFrames, frame);
        if (!CheckFrames(runAttackFrames, frame))
            return null;
        checkStep = CheckStep.RunAttackChosen;
        return runAttackSkillData;
    }

    private SkillInitiativeData? ChooseAttack(int frame)
    {
        if (!CheckTransitionMask(TransitionMask.Attack) || !Inputs.IsBattleKeyDown(BattleKeyType.Attack))
            return null;
        checkStep = CheckStep.AttackPressed;
        TriggerAttackFrames(attackFrames, frame);
        if (!CheckFrames(attackFrames, frame))
            return null;
        checkStep = CheckStep.AttackChosen;
        return attackSkillData;
    }

    /// <summary>Chooses between running and standing. Null for a player who runs on.</summary>
    private SkillInitiativeData? ChooseStep(int frame, bool isRunning)
    {
        if (!CheckTransitionMask(TransitionMask.Run) || !CheckFrames(runFrames, frame))
            return ChooseIdle(frame, isRunning);
        checkStep = CheckStep.Run;
        if (!Inputs.IsDirectionArrowDown())
            return ChooseIdle(frame, isRunning);
        checkStep = CheckStep.RunPressed;
        if (isRunning)
            return null;
        checkStep = CheckStep.RunChosen;
        return runData;
    }

    private SkillInitiativeData? ChooseIdle(int frame, bool isRunning)
    {
        if (!CheckTransitionMask(TransitionMask.Idle) || !CheckFrames(idleFrames, frame))
            return null;
        checkStep = CheckStep.Idle;
        if (!isRunning)
            return null;
        checkStep = CheckStep.IdleWhileRunning;
        if (!Inputs.IsBattleKeyUp(BattleKeyType.Move))
            return null;
        checkStep = CheckStep.IdleChosen;
        return idleData;
    }
}
