// Which skill the keys mean: a skill's own key first, then blows, then steps.
public partial class SkillTrigger
{
    /// <summary>How far a choice went. Clients compare the numbers.</summary>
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

    /// <summary>How far the last choice came that anybody's trigger made.</summary>
    private static CheckStep checkStep;

    /// <summary>A stage begins, and dumps of it tell nothing of the one before.</summary>
    internal static void ForgetLastChoice() => checkStep = default;

    private InputManager Inputs => player!.InputManager;

    /// <summary>The skill's key was tapped. The tap waits, through a blow or a hit, until a window opens for it.</summary>
    private bool IsSkillMeant =>
        CheckTransitionMask(TransitionMask.Skill) && Inputs.IsBattleKeyUp(SkillDataManager.SKILL_KEYS[0]);

    public bool TryGetChangeToSkill(Vantrels machine)
    {
        if (player!.IsAIOn)
            return false;
        int frame = GetCurrentAnmFrame(machine);
        changeToSkillSlot = 0;
        if (IsSkillMeant)
            return ChooseSkill(frame);
        bool isRunning = machine.currentState?.name == runData.stateName;
        SkillInitiativeData? chosen =
            ChooseRunAttack(frame, isRunning) ?? ChooseAttack(frame) ?? ChooseStep(frame, isRunning);
        if (chosen == null)
            return false;
        changeToSkill.CopyFrom(chosen);
        return true;
    }

    /// <summary>No windows admit every frame.</summary>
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

    /// <summary>Each press opens the windows anew, a little later than authored.</summary>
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
    /// Whoever lets go of the key means the skill, and nothing else in this step. A skill that rests isn't waited for: until
    /// then no other key would count.
    /// </summary>
    private bool ChooseSkill(int frame)
    {
        checkStep = CheckStep.Skill;
        changeToSkillSlot = Inputs.SkillSlot;
        if (
            SkillDataManager.GetEquippedSkillData(changeToSkillSlot, player!, changeToSkill, berror: true)
            && TransfromSkill(changeToSkill)
            && CheckSkillCooldown(changeToSkill)
        )
            return changeToSkill.forceCast || CheckFrames(skillFrames, frame);
        Inputs.DropSkill();
        return false;
    }

    /// <summary>Null for a player who knows none: his usual attack does as well.</summary>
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

    /// <summary>Chooses between running and standing. Whoever runs already just runs on.</summary>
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
