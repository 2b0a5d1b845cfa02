namespace Engine;

public enum EaseMethod
{
    Linear,
    EaseIn,
    EaseOut,
    EaseInOut,
    BounceIn,
    BounceOut,
}

public enum TweenStyle
{
    Once,
    Loop,
    PingPong,
}

public enum TweenDirection
{
    Reverse = -1,
    Toggle = 0,
    Forward = 1,
}

/// <summary>
/// Animates a value of its object between two states. It plays while it is enabled, and disables itself at the end. An
/// object has at most one tween of each type.
/// </summary>
public abstract class Tweener : Component
{
    private float factor;
    private float waited;
    private float speed = 1f;
    private int firstFrame;

    public EaseMethod Method { get; set; }
    public TweenStyle Style { get; set; }
    public float Duration { get; set; } = 1f;

    /// <summary>Seconds to wait before it moves.</summary>
    public float Delay { get; set; }

    /// <summary>Uses real time, so that the tween also plays while the game is paused.</summary>
    public bool IgnoresTimeScale { get; set; } = true;

    /// <summary>Called with the tween at each end, after <see cref="Calls"/>. Replaces the previous callback.</summary>
    public Action<Tweener>? Finished { get; set; }

    /// <summary>Called only at the next end, after <see cref="Finished"/>. Replaces the previous callback.</summary>
    public Action<Tweener>? FinishedOnce { get; set; }

    public Call[] Calls { get; set; } = [];

    /// <summary>Replaces all callbacks, those from data included.</summary>
    public void SetListener(Action<Tweener>? finished, Action<Tweener>? finishedOnce = null)
    {
        Calls = [];
        Finished = finished;
        FinishedOnce = finishedOnce;
    }

    /// <summary>The progress from the first state, 0, to the second, 1.</summary>
    [NotData]
    public float Factor
    {
        get => factor;
        set
        {
            factor = Mathf.Clamp01(value);
            Sample();
        }
    }

    public TweenDirection Direction => speed < 0f ? TweenDirection.Reverse : TweenDirection.Forward;

    /// <summary>The object's tween of this kind, made when there is none.</summary>
    public static T Of<T>(SceneObject item)
        where T : Tweener, new()
    {
        if (item.GetComponent<T>() is { } known)
            return known;
        var made = item.AddComponent<T>();
        made.Enabled = false;
        made.SetFromToCurrent();
        made.SetToToCurrent();
        return made;
    }

    public void PlayForward() => Play(TweenDirection.Forward);

    public void PlayReverse() => Play(TweenDirection.Reverse);

    public void Play(TweenDirection direction)
    {
        speed =
            direction == TweenDirection.Toggle && factor > 0f ? -speed
            : direction == TweenDirection.Reverse ? -1f
            : 1f;
        Enabled = false;
        Enabled = true;
    }

    /// <summary>Shows the state that it starts from: the first one, or the last one when it plays in reverse.</summary>
    public void ResetToBeginning()
    {
        waited = 0f;
        Factor = speed < 0f ? 1f : 0f;
    }

    /// <summary>Sets the start value to the object's current one.</summary>
    public abstract void SetFromToCurrent();

    /// <summary>Sets the end value to the object's current one.</summary>
    public abstract void SetToToCurrent();

    /// <summary>Applies the state at a point between the start value, 0, and the end value, 1.</summary>
    protected abstract void Show(float share);

    protected internal override void OnEnabled()
    {
        waited = 0f;
        firstFrame = World.Clock.FrameCount;
    }

    protected internal override void OnStart() => Sample();

    protected internal override void OnFrame()
    {
        // A tween begins to move in the frame after the one in which it was started.
        if (World.Clock.FrameCount == firstFrame)
            return;
        float seconds = IgnoresTimeScale ? World.Clock.RealDelta : World.Clock.Delta;
        if (waited < Delay)
        {
            waited += seconds;
            if (waited < Delay)
                return;
            seconds = waited - Delay;
        }
        Advance(Duration <= 0f ? 1f : seconds / Duration);
    }

    private void Advance(float share)
    {
        factor += speed * share;
        bool isOver = speed > 0f ? factor >= 1f - 1e-5f : factor <= 1e-5f;
        if (!isOver || Style == TweenStyle.Once || Duration <= 0f)
        {
            factor = Mathf.Clamp01(factor);
            Sample();
            if (isOver)
                Finish();
            return;
        }
        if (Style == TweenStyle.Loop)
        {
            factor = Mathf.Repeat(factor, 1f);
        }
        else
        {
            factor = speed > 0f ? 2f - factor : -factor;
            speed = -speed;
        }
        factor = Mathf.Clamp01(factor);
        Sample();
    }

    private void Finish()
    {
        Enabled = false;
        Action<Tweener>? once = FinishedOnce;
        FinishedOnce = null;
        Call.RunAll(Calls);
        Guard.Tell(Finished, this);
        Guard.Tell(once, this);
    }

    private void Sample() => Show(Ease(Method, factor));

    /// <summary>The eased progress at a time, both from 0 to 1.</summary>
    public static float Ease(EaseMethod method, float time) =>
        method switch
        {
            EaseMethod.EaseIn => 1f - Mathf.Cos(time * Mathf.Pi / 2f),
            EaseMethod.EaseOut => Mathf.Sin(time * Mathf.Pi / 2f),
            EaseMethod.EaseInOut => (1f - Mathf.Cos(time * Mathf.Pi)) / 2f,
            EaseMethod.BounceIn => 1f - Bounce(1f - time),
            EaseMethod.BounceOut => Bounce(time),
            _ => time,
        };

    /// <summary>Falls on the end and jumps back three times, each time lower.</summary>
    private static float Bounce(float time)
    {
        const float Strength = 7.5625f;
        const float Part = 2.75f;
        if (time < 1f / Part)
            return Strength * time * time;
        if (time < 2f / Part)
            return Strength * (time -= 1.5f / Part) * time + 0.75f;
        if (time < 2.5f / Part)
            return Strength * (time -= 2.25f / Part) * time + 0.9375f;
        return Strength * (time -= 2.625f / Part) * time + 0.984375f;
    }
}
