using Engine;
using Lockstep;

// Requests for a change of state, which all go through ChangeActiveState.
public partial class Vantrels
{
    private const string AnyState = "*";

    /// <summary>Decides about a change: true replaces the requested state by the final one, null for no change at all.</summary>
    public delegate bool StateChangeHandler(BaseState? current, BaseState requested, out BaseState? final);

    /// <summary>Changes that are allowed while it is in force, by the names of states; "*" stands for any.</summary>
    [Data]
    public class TransitionRule
    {
        public string?[] fromStates = [null];
        public string?[] toStates = [null];

        internal bool Allows(BaseState? from, BaseState? to) =>
            to != null && (from == null || Contains(fromStates, from.name) && Contains(toStates, to.name));

        private static bool Contains(string?[] names, string name)
        {
            foreach (string? entry in names)
            {
                if (entry == AnyState || entry == name)
                    return true;
            }
            return false;
        }
    }

    /// <summary>Told of each accepted change: the new state and the one before it.</summary>
    public Action<BaseState, BaseState?>? onStateChanged;

    /// <summary>Gets the animations that states play.</summary>
    public Action<AIAnimationState?>? onPlayAnimation;

    /// <summary>Where there are any, a change needs one that allows it.</summary>
    [NotData]
    public List<TransitionRule> transitionRules = [];

    /// <summary>Set by the object that the machine belongs to.</summary>
    public StateChangeHandler? stateChangeHandler;

    [NotData]
    public BaseState? currentState { get; set; }

    [NotData]
    public BaseState? previousState { get; set; }

    /// <summary>Attempts since the last text dump, refused ones included.</summary>
    public int changeCount { get; private set; }

    /// <summary>
    /// Ends the current state and enters the new one, unless rules, the new state or the object's handler refuse it.
    /// The current state may be entered again. A request made during a change is decided at once, but carried out after
    /// the entry or exit that made it.
    /// </summary>
    public void ChangeActiveState(BaseState? newState, BaseState.InitParam? param)
    {
        if (SceneObject.IsResting)
            return;
        SimulatedState.Touch("A state");
        // Otherwise the first tick would replace the requested state by the initial one.
        if (newState != initialState && !isChanging)
            ChangeInitState();
        changeCount++;
        if (Decide(newState) is not { } state)
            return;
        if (isChanging)
            Postpone(state, param);
        else
            Change(state, param);
    }

    public void ChangeActiveStateByName(string name, BaseState.InitParam? param)
    {
        if (GetStateByName(name) is { } state)
            ChangeActiveState(state, param);
        else
            Log.Warning($"Cannot find state [{name}] on game object [{SceneObject.Name}]");
    }

    /// <summary>Counts from 0; nothing happens where there is no such state.</summary>
    public void ChangeActiveStateByIndex(int index)
    {
        if (GetStateByIndex(index) is { } state)
            ChangeActiveState(state, null);
    }

    /// <summary>The state that a request leads to; null when it is refused.</summary>
    private BaseState? Decide(BaseState? requested)
    {
        if (!CheckTransitionRules(currentState, requested) || !requested.IsAlive() || !requested.CanSwitchToState())
            return null;
        return Guard
            .Ask(
                stateChangeHandler,
                (Machine: this, State: requested),
                static (handler, asked) =>
                    handler(asked.Machine.currentState, asked.State, out BaseState? final)
                        ? asked with
                        {
                            State = final!,
                        }
                        : asked
            )
            .State.OrNone();
    }

    private bool CheckTransitionRules(BaseState? from, BaseState? to)
    {
        foreach (TransitionRule rule in transitionRules)
        {
            if (rule.Allows(from, to))
                return true;
        }
        return transitionRules.Count == 0;
    }
}
