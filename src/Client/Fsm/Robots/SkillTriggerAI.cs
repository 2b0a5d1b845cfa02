/*
 * Draws one action for an AI player each time the state is entered, then tries on every evaluation
 * to carry it out through the SkillTrigger found in the same state. Init picks a strategy by
 * level, draws an action from its probabilities, lists the usable skill slots and sets an SP
 * threshold. Evaluate only reads those results, so it stays false while the trigger or the
 * strategy is missing. When it returns true, ChangeToTransitionState hands the shared
 * changeToSkill record to the SkillTrigger.
 */
using Engine;
using Lockstep.Math;

/// <summary>
/// Chooses the attacks and skills of a player whom an AI plays. It casts them through the <see cref="SkillTrigger"/> of the
/// same state.
/// </summary>
public partial class SkillTriggerAI : PlayerBaseTrigger
{
    public enum ActionType
    {
        None,
        Dodge,
        Attack,
        Skill,
    }

    /// <summary>
    /// One reused buffer: the slot scan in ResetSkillSlotOrder overwrites it, and
    /// ChangeToTransitionState passes on whatever it holds at that moment.
    /// </summary>
    private readonly SkillInitiativeData changeToSkill = new();

    /// <summary>The slots to try, in this order.</summary>
    private readonly List<int> orderedSkillIndicies = [];

    private SkillTrigger? skillTrigger;
    private StrategyArgs? nextStrategy;
    private ActionType nextAction;
    private float requiredSP;

    /// <summary>
    /// The one with the highest level up to the player's is used, or the first if all levels are higher.
    /// </summary>
    public StrategyByLevel?[] strategies = [null];

    public override bool CanInvertResult() => false;

    /// <summary>Draws the next action, once for each entry of the state.</summary>
    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        if (player is not { IsAIOn: true, locked: false })
            return;
        // Looked up through the machine's current state, so that must already be set; the result
        // is kept for later entries.
        skillTrigger ??= FindSkillTrigger(machine);
        if (skillTrigger == null)
        {
            Log.Warning(
                $"SkillTrigger is needed for SkillTriggerAI to work correctly in state: {machine.currentState?.name}"
            );
            return;
        }
        nextStrategy = GetNextStrategy();
        if (nextStrategy == null)
            return;
        nextAction = CalcNextAction(nextStrategy);
        ResetSkillSlotOrder(machine);
        ResetRequiredSPRation(nextStrategy);
    }

    public override bool Evaluate(Vantrels machine)
    {
        // A drawn None ends here, so attackByDefault has no effect on it.
        if (
            !base.Evaluate(machine)
            || !RoomStatic.IsInBattleRoom()
            || !player!.IsAIOn
            || skillTrigger == null
            || nextStrategy == null
            || nextAction == ActionType.None
        )
            return false;
        int frame = GetCurrentAnmFrame(machine);
        if (nextAction == ActionType.Skill && TrySkill(frame))
            return true;
        // A drawn attack had its transition mask checked in Init. The default attack, which also
        // follows a skill that could not be cast, was not drawn and so checks the mask now.
        bool mayAttack =
            nextAction == ActionType.Attack
            || nextStrategy.attackByDefault && skillTrigger.CheckTransitionMask(SkillTrigger.TransitionMask.Attack);
        return mayAttack && CheckFrames(skillTrigger.attackFrames, frame, time: 0f) && TryAttack();
    }

    public override void ChangeToTransitionState(Vantrels machine) =>
        skillTrigger!.ChangeToTransitionState(machine, changeToSkill);

    /// <summary>Unlike for a human player, every frame of a window is valid.</summary>
    public static bool CheckFrames(SkillTrigger.FrameScope[] scopes, int frame, float time)
    {
        foreach (SkillTrigger.FrameScope scope in scopes)
        {
            // A maximum of 0 or less leaves the window open-ended. Both bounds are inclusive: 10
            // to 20 accepts frames 10 and 20.
            bool isOpen = scope.useTime
                ? time >= scope.minTime && (scope.maxTime <= 0f || time <= scope.maxTime)
                : frame >= scope.minFrame && (scope.maxFrame < 1 || frame <= scope.maxFrame);
            if (isOpen)
                return true;
        }
        // No windows at all means no restriction; otherwise none of them was open.
        return scopes.Length == 0;
    }

    public static SkillTrigger? FindSkillTrigger(Vantrels machine) =>
        machine.currentState?.triggers.OfType<SkillTrigger>().FirstOrDefault();

    public StrategyArgs? GetNextStrategy()
    {
        StrategyByLevel? pick = strategies.FirstOrDefault();
        foreach (StrategyByLevel? strategy in strategies)
        {
            if (strategy == null || strategy.strategyLevel > player!.strategyLevel)
                continue;
            // The first entry is only a fallback, so any entry within the player's level displaces
            // it. With levels 5, 2, 3 and a player at 4, the pick goes 5, 2, 3. On equal levels
            // the earlier entry stays.
            if (
                pick == null
                || pick.strategyLevel > player.strategyLevel
                || strategy.strategyLevel > pick.strategyLevel
            )
                pick = strategy;
        }
        return pick?.args;
    }

    private ActionType CalcNextAction(StrategyArgs args)
    {
        // The weights are stacked along one draw. With 0.5, 0.3 and 0.1, a draw of 0.6 gives
        // Skill, 0.85 Dodge and 0.95 None.
        float attack = WeightOf(SkillTrigger.TransitionMask.Attack, args.attackProbability);
        float skill = WeightOf(SkillTrigger.TransitionMask.Skill, args.skillProbability);
        float dodge = WeightOf(SkillTrigger.TransitionMask.Dodge, args.dodgeProbability);
        float draw = MathHelper.RandomRatio(1f);
        if (draw < attack)
            return ActionType.Attack;
        if (draw < attack + skill)
            return ActionType.Skill;
        return draw < attack + skill + dodge ? ActionType.Dodge : ActionType.None;
    }

    /// <summary>
    /// A closed move weighs 0 and the others are not scaled up, so its share goes to None.
    /// </summary>
    private float WeightOf(SkillTrigger.TransitionMask move, float probability) =>
        skillTrigger!.CheckTransitionMask(move) ? probability : 0f;

    /// <summary>Collects the slots of all equipped skills for which the machine has a state.</summary>
    private void ResetSkillSlotOrder(Vantrels machine)
    {
        orderedSkillIndicies.Clear();
        int count = SkillDataManager.GetSkillSlotCount(player!);
        for (int slot = 0; slot < count; slot++)
        {
            // The call fills changeToSkill, so it must come before stateName is read.
            if (
                SkillDataManager.GetEquippedSkillData(slot, player!, changeToSkill)
                && machine.GetStateByName(changeToSkill.stateName) != null
            )
                orderedSkillIndicies.Add(slot);
        }
    }

    private void ResetRequiredSPRation(StrategyArgs args)
    {
        LFloat range = args.skillMinSPRatioRange;
        // A ratio of 0.5 with a range of 0.1 and a maxSP of 200 gives a threshold between 80 and
        // 120.
        requiredSP = (args.skillMinSPRatio + SimulationRandom.Range(-range, range)).ToFloat() * player!.maxSP;
    }
}
