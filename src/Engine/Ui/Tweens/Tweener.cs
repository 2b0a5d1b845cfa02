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
/// Carries a value of its object from one state to another. While it is enabled it plays; at the end it switches itself
/// off. An object has one tween of a kind at most.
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

    /// <summary>Goes by real time, so that a paused game doesn't stop it.</summary>
    public bool IgnoresTimeScale { get; set; } = true;

    /// <summary>Called at each end with the tween, after the calls from data. Set it to replace what was there.</summary>
    public Action<Tweener>? Finished { get; set; }

    /// <summary>Called at the next end only, after <see cref="Finished"/>. Set it to replace what waits for that.</summary>
    public Action<Tweener>? FinishedOnce { get; set; }

    public Call[] Calls { get; set; } = [];

    /// <summary>Lets one listener hear of every end, or of the next one only, in place of all who did before.</summary>
    public void SetListener(Action<Tweener>? finished, Action<Tweener>? finishedOnce = null)
    {
        Calls = [];
        Finished = finished;
        FinishedOnce = finishedOnce;
    }

    /// <summary>How far it is, from 0 at the beginning to 1.</summary>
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

    /// <summary>Takes the object's state of the moment as the one to start from.</summary>
    public abstract void SetFromToCurrent();

    /// <summary>Takes the object's state of the moment as the one to reach.</summary>
    public abstract void SetToToCurrent();

    /// <summary>Puts the object into the state between the two ends.</summary>
    protected abstract void Show(float share);

    protected internal override void OnEnabled()
    {
        waited = 0f;
        firstFrame = World.Clock.FrameCount;
    }

    protected internal override void OnStart() => Sample();

    protected internal override void OnFrame()
    {
        // Whatever a frame starts begins to move in the next one.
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
        Finished?.Invoke(this);
        once?.Invoke(this);
    }

    private void Sample() => Show(Ease(Method, factor));

    /// <summary>The course of a movement: how far it is at a share of its time.</summary>
    public static float Ease(EaseMethod method, float time) =>
        method switch
        {
            EaseMethod.EaseIn => 1f - MathF.Cos(time * Mathf.Pi / 2f),
            EaseMethod.EaseOut => MathF.Sin(time * Mathf.Pi / 2f),
            EaseMethod.EaseInOut => (1f - MathF.Cos(time * Mathf.Pi)) / 2f,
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
