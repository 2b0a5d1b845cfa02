using Engine;

/// <summary>Looks up how long the cross-fade between two states takes, by the groups of the states.</summary>
public class AnimationTransitionManager : Component
{
    /// <summary><c>{ "transitions": [ { "prevStateGroup": "Move", "curStateGroup": "Idle", "transitionTime": 0.15 } ] }</c></summary>
    public TextAsset? animationTransitionJsonData;

    private Transitions? transitions;

    private record Transitions(Transition[] transitions);

    private record Transition(string prevStateGroup, string curStateGroup, double transitionTime);

    public static AnimationTransitionManager? Instance => Living<AnimationTransitionManager>.Instance;

    /// <summary>The time of the first entry whose groups contain both states. False and 0 without one.</summary>
    public bool GetAnimationTransitionTime(string prevState, string curState, out float time)
    {
        Transition? found = Array.Find(
            transitions?.transitions ?? [],
            entry => IsIn(prevState, entry.prevStateGroup) && IsIn(curState, entry.curStateGroup)
        );
        time = (float)(found?.transitionTime ?? 0.0);
        return found != null;
    }

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        Living<AnimationTransitionManager>.Instance = this;
        transitions = StateTable.Read<Transitions>(animationTransitionJsonData);
    }

    private static bool IsIn(string state, string group) =>
        CharacterStatesManager.Instance?.IsStateInStateGroup(state, group) == true;
}
