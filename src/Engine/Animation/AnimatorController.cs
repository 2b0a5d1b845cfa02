namespace Engine;

/// <summary>The states of an <see cref="Animator"/> and their transitions. Many figures can share one.</summary>
public sealed class AnimatorController : DataAsset
{
    /// <summary>Starting values; a parameter without one starts at 0.</summary>
    public AnimatorParameter[] Parameters { get; set; } = [];

    /// <summary>The states of the controller, which begins with the first.</summary>
    public AnimatorState[] States { get; set; } = [];

    /// <summary>Checked before a state's own transitions. Only a set trigger restarts the current state.</summary>
    public AnimatorTransition[] FromAnyState { get; set; } = [];

    /// <summary>Every clip once, in the order of the states.</summary>
    public IEnumerable<AnimationClip> Clips =>
        States.SelectMany(state => state.Clips).Where(clip => clip.IsAlive()).Distinct();
}

/// <summary>The value that a parameter begins with.</summary>
[Data]
public sealed class AnimatorParameter
{
    public string Name { get; set; } = "";
    public float Value { get; set; }
}

/// <summary>A clip, or a row of clips that a parameter blends between, such as standing, walking and running by speed.</summary>
[Data]
public sealed class AnimatorState
{
    public string Name { get; set; } = "";
    public AnimationClip? Clip { get; set; }
    public float Speed { get; set; } = 1f;
    public WrapMode WrapMode { get; set; }
    public AnimatorTransition[] Transitions { get; set; } = [];

    /// <summary>The parameter by whose value the clips of <see cref="Blend"/> are mixed.</summary>
    public string BlendParameter { get; set; } = "";

    /// <summary>Clips to mix, by rising value, in place of <see cref="Clip"/>.</summary>
    public BlendClip[] Blend { get; set; } = [];

    internal IEnumerable<AnimationClip> Clips =>
        Blend.Length > 0 ? Blend.Select(part => part.Clip).OfType<AnimationClip>()
        : Clip != null ? [Clip]
        : [];
}

/// <summary>A clip that shows alone when the parameter has this value.</summary>
[Data]
public sealed class BlendClip
{
    public AnimationClip? Clip { get; set; }
    public float Value { get; set; }
}

/// <summary>Leads to the state <see cref="To"/> when all its conditions hold.</summary>
[Data]
public sealed class AnimatorTransition
{
    public string To { get; set; } = "";
    public AnimatorCondition[] Conditions { get; set; } = [];

    /// <summary>
    /// How far the state must have come, in lengths of its clip; a looping state then leaves at that point of any round.
    /// Below 0 it may leave at any time; without conditions that means at the end.
    /// </summary>
    public float ExitTime { get; set; } = -1f;

    /// <summary>Seconds that the fade takes.</summary>
    public float Duration { get; set; } = 0.15f;
}

public enum AnimatorTest
{
    /// <summary>Holds for a number that isn't 0, and for a trigger that was set.</summary>
    IsSet,
    IsNotSet,
    Above,
    Below,
    Equals,
    DiffersFrom,
}

/// <summary>Compares a parameter with a value.</summary>
[Data]
public sealed class AnimatorCondition
{
    public string Parameter
    {
        get;
        set
        {
            field = value;
            Hash = Animator.Hash(value);
        }
    } = "";

    public AnimatorTest Test { get; set; }
    public float Value { get; set; }

    internal int Hash { get; private set; }
}
