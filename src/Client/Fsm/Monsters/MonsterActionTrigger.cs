using Engine;
using Lockstep.Math;

/// <summary>
/// Lets a monster wait for a while, then chooses what it does next: by weight, among actions whose target is at the right
/// distance, and whose state isn't resting.
/// </summary>
public partial class MonsterActionTrigger : BaseTrigger
{
    private Monster? monster;
    private Strategy? nextStrategy;
    private Action? nextAction;

    /// <summary>One for each strategy level; the last one is for all above.</summary>
    public Strategy?[] strategies = [null];

    public override bool CanInvertResult() => false;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        monster ??= machine.Need<Monster>(this);
        if (monster == null || strategies.Length == 0)
            return;
        nextStrategy = strategies[Math.Min(monster.strategyLevel, strategies.Length - 1)];
        nextStrategy?.Setup();
        nextAction = null;
    }

    public override bool Evaluate(Vantrels machine) =>
        monster.IsAlive()
        && nextStrategy != null
        && machine.currentState is GameObjectBaseState state
        && TryCalcNextAction(state);

    public override void ChangeToTransitionState(Vantrels machine)
    {
        if (nextAction == null)
            return;
        if (machine.GetStateByName(nextAction.stateName) is { } state)
            machine.ChangeActiveState(state, null);
        else
            Log.Warning($"Cannot find state [{nextAction.stateName}] for [{machine.SceneObject.Name}]");
    }

    /// <summary>Draws once a step until an action is ready and has a target.</summary>
    public bool TryCalcNextAction(GameObjectBaseState state)
    {
        if (state.stateTime.ToFloat() < nextStrategy!.delay)
            return false;
        nextAction = nextStrategy.Draw();
        if (nextAction != null && !IsActionAvailable(nextAction))
            nextAction = null;
        return nextAction != null;
    }

    public bool IsActionAvailable(Action action)
    {
        if (monster!.GetStateByName(action.stateName)?.Available() == false)
            return false;
        if (GetActionTarget(action.targetFilter.targetType) is not { } target)
            return false;
        Vector3 place = monster.transform3D.position.ToVector3();
        float distance = Vector3.Distance(target.transform3D.position.ToVector3(), place);
        return distance >= action.targetFilter.distanceMin && distance <= action.targetFilter.distanceMax;
    }

    public Character? GetActionTarget(TargetType type) =>
        type switch
        {
            TargetType.Opponent => FactionManager.Instance.FindOpponent(
                monster,
                float.MaxValue,
                CharacterFindMode.Closest
            ),
            TargetType.Friend => FactionManager.Instance.FindFriend(
                monster,
                null,
                float.MaxValue,
                CharacterFindMode.Closest
            ),
            TargetType.Superior => monster!.superior,
            _ => null,
        };
}
