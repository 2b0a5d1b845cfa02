namespace Engine;

/// <summary>The state that an <see cref="Animator"/> plays, and how far it has come.</summary>
/// <param name="Progress">Lengths of the clip since the state began: 1.5 is the middle of the second round.</param>
public readonly record struct AnimatorStateInfo(string Name, int Hash, float Length, float Progress, bool IsLooping);

/// <summary>
/// Plays the states of a controller on the figure below its object and follows the transitions whose conditions hold.
/// Parameters go by name or by the name's <see cref="Hash"/>.
/// </summary>
public sealed class Animator : PosePlayer
{
    private readonly Dictionary<int, double> values = [];
    private readonly HashSet<int> triggers = [];
    private readonly HashSet<object> missing = [];
    private AnimatorMotion[] motions = [];

    /// <summary>Setting another controller starts its first state and resets the parameters.</summary>
    public AnimatorController? Controller
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            End();
            motions = [.. (value?.States ?? []).Select(state => new AnimatorMotion(this, state))];
            ResetParameters();
        }
    }

    public float Speed { get; set; } = 1f;

    /// <summary>Null before the first frame and without a controller.</summary>
    public AnimatorStateInfo? CurrentState =>
        Current is AnimatorMotion motion
            ? new(motion.State.Name, Hash(motion.State.Name), motion.Length, motion.Progress, motion.Loops)
            : null;

    public bool IsInTransition => IsFading;

    /// <summary>The same number for the same name on every machine, and never 0.</summary>
    public static int Hash(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name)
            hash = (hash ^ letter) * 16777619;
        return hash == 0 ? 1 : (int)hash;
    }

    /// <summary>Starts a state at a part of its length. The name of a clip stands for the first state that plays it.</summary>
    public bool Play(string state, float progress = 0f) => CrossFade(state, 0f, progress);

    public bool Play(int stateHash, float progress = 0f) => CrossFade(stateHash, 0f, progress);

    /// <summary>Goes over to a state from its start. False, with one warning, when there is none of that name.</summary>
    public bool CrossFade(string state, float seconds, float progress = 0f) =>
        Enter(
            Array.Find(motions, motion => motion.State.Name == state)
                ?? Array.Find(motions, motion => motion.State.Clips.Any(clip => clip.Name == state)),
            seconds,
            progress,
            state
        );

    public bool CrossFade(int stateHash, float seconds, float progress = 0f) =>
        Enter(Array.Find(motions, motion => Hash(motion.State.Name) == stateHash), seconds, progress, stateHash);

    public int GetInt(string name) => GetInt(Hash(name));

    public int GetInt(int hash) => (int)values.GetValueOrDefault(hash);

    public void SetInt(string name, int value) => SetInt(Hash(name), value);

    public void SetInt(int hash, int value) => values[hash] = value;

    public float GetFloat(string name) => GetFloat(Hash(name));

    public float GetFloat(int hash) => (float)values.GetValueOrDefault(hash);

    public void SetFloat(string name, float value) => SetFloat(Hash(name), value);

    public void SetFloat(int hash, float value) => values[hash] = value;

    public bool GetBool(string name) => GetBool(Hash(name));

    public bool GetBool(int hash) => values.GetValueOrDefault(hash) != 0.0;

    public void SetBool(string name, bool value) => SetBool(Hash(name), value);

    public void SetBool(int hash, bool value) => values[hash] = value ? 1.0 : 0.0;

    /// <summary>Set until a transition that asks for it is taken.</summary>
    public void SetTrigger(string name) => SetTrigger(Hash(name));

    public void SetTrigger(int hash) => triggers.Add(hash);

    public void ResetTrigger(string name) => ResetTrigger(Hash(name));

    public void ResetTrigger(int hash) => triggers.Remove(hash);

    private protected override float MotionDelta => World.Clock.Delta * Speed;

    private protected override void Choose()
    {
        if (Current is not AnimatorMotion current)
        {
            if (motions.Length > 0)
                Enter(motions[0], 0f, 0f, "");
            return;
        }
        if (FindOpen(Controller!.FromAnyState, current, isFromAny: true) is { } any)
            Take(any);
        else if (FindOpen(current.State.Transitions, current, isFromAny: false) is { } own)
            Take(own);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        if (!SceneObject.ActiveInHierarchy)
            ResetParameters();
    }

    private void ResetParameters()
    {
        values.Clear();
        triggers.Clear();
        foreach (AnimatorParameter parameter in Controller?.Parameters ?? [])
            SetFloat(parameter.Name, parameter.Value);
    }

    private bool Enter(AnimatorMotion? motion, float seconds, float progress, object asked)
    {
        if (motion == null)
        {
            if (missing.Add(asked))
                Log.Warning($"{this} has no state {asked}");
            return false;
        }
        Begin(motion, seconds);
        motion.Begin(progress);
        return true;
    }

    private AnimatorTransition? FindOpen(AnimatorTransition[] transitions, AnimatorMotion from, bool isFromAny)
    {
        foreach (AnimatorTransition transition in transitions)
        {
            bool restarts = isFromAny && transition.To == from.State.Name;
            if (IsOpen(transition, from) && (!restarts || NeedsTrigger(transition)))
                return transition;
        }
        return null;
    }

    private bool IsOpen(AnimatorTransition transition, AnimatorMotion from)
    {
        float exit = transition.ExitTime < 0f && transition.Conditions.Length == 0 ? 1f : transition.ExitTime;
        if (exit >= 0f && !HasPassed(exit, from))
            return false;
        foreach (AnimatorCondition condition in transition.Conditions)
        {
            if (!Holds(condition))
                return false;
        }
        return true;
    }

    private bool NeedsTrigger(AnimatorTransition transition)
    {
        foreach (AnimatorCondition condition in transition.Conditions)
        {
            if (triggers.Contains(condition.Hash))
                return true;
        }
        return false;
    }

    private static bool HasPassed(float exit, AnimatorMotion motion) =>
        motion.Progress >= exit
        && (!motion.Loops || MathF.Floor(motion.Progress - exit) > MathF.Floor(motion.ProgressBefore - exit));

    private bool Holds(AnimatorCondition condition)
    {
        double value = values.GetValueOrDefault(condition.Hash);
        bool isSet = value != 0.0 || triggers.Contains(condition.Hash);
        return condition.Test switch
        {
            AnimatorTest.IsSet => isSet,
            AnimatorTest.IsNotSet => !isSet,
            AnimatorTest.Above => value > condition.Value,
            AnimatorTest.Below => value < condition.Value,
            AnimatorTest.Equals => value == condition.Value,
            _ => value != condition.Value,
        };
    }

    private void Take(AnimatorTransition transition)
    {
        foreach (AnimatorCondition condition in transition.Conditions)
            triggers.Remove(condition.Hash);
        CrossFade(transition.To, transition.Duration);
    }
}
