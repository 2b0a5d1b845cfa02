using System.Globalization;
using Engine;
using Korvane;

// Starting the channels. Tweens, delays included, use the game's time; closing and events wait in real time.
public partial class UITweenerEx
{
    /// <summary>The number in a text; <paramref name="v"/> if the text is empty or invalid.</summary>
    public static float Or(string? s, float v)
    {
        if (string.IsNullOrEmpty(s))
            return v;
        if (float.TryParse(s, NumberStyles.Float, CultureInfo.InvariantCulture, out float number))
            return number;
        Log.Warning($"A tween's \"{s}\" is no number");
        return v;
    }

    public static void PlayTweenPosition(Position to, Transform transform, EaseMethod method, Action onFinish)
    {
        Vector3 now = transform.LocalPosition;
        Vector3 target = to.relative ? now + Offset(to.x, to.y) : new(Or(to.x, now.x), Or(to.y, now.y), now.z);
        Prepare(PositionTween.Begin(transform.SceneObject, to.duration, target), to.delay, method, onFinish);
    }

    public static void PlayTweenRotation(Rotation to, Transform transform, EaseMethod method, Action onFinish)
    {
        Vector3 now = transform.LocalEulerAngles;
        Vector3 target = to.relative
            ? now + Offset(to.x, to.y, to.z)
            : new(Or(to.x, now.x), Or(to.y, now.y), Or(to.z, now.z));
        Prepare(RotationTween.Begin(transform.SceneObject, to.duration, target), to.delay, method, onFinish);
    }

    public static void PlayTweenScaling(Scale to, Transform transform, EaseMethod method, Action onFinish)
    {
        Vector3 now = transform.LocalScale;
        Vector3 target = to.relative ? now + Offset(to.x, to.y) : new(Or(to.x, now.x), Or(to.y, now.y), 0f);
        target.z = 1f;
        Prepare(ScaleTween.Begin(transform.SceneObject, to.duration, target), to.delay, method, onFinish);
    }

    public static void PlayTweenAlpha(Alpha to, Transform transform, EaseMethod method, Action onFinish)
    {
        AlphaTween tween = AlphaTween.Begin(transform.SceneObject, to.duration, to.to);
        tween.From = to.from;
        Prepare(tween, to.delay, method, onFinish);
        tween.ResetToBeginning(); // So that the target value doesn't flash up during the delay.
    }

    /// <param name="onFinish">Called once, when both width and height are finished.</param>
    public static void PlayTweenWidgetSize(WidgetSize to, Transform transform, EaseMethod method, Action onFinish)
    {
        SceneObject item = transform.SceneObject;
        Widget? widget = item.GetComponent<Widget>();
        if (widget == null)
            Log.Warning($"{UIUtils.GetFullPath(item)} has no widget whose size could change");
        int sides = (string.IsNullOrEmpty(to.w) ? 0 : 1) + (string.IsNullOrEmpty(to.h) ? 0 : 1);
        if (widget == null || sides == 0)
        {
            onFinish();
            return;
        }
        if (!string.IsNullOrEmpty(to.w))
            Prepare(WidthTween.Begin(item, to.duration, (int)Or(to.w, widget.Width)), to.delay, method, FinishSide);
        if (!string.IsNullOrEmpty(to.h))
            Prepare(HeightTween.Begin(item, to.duration, (int)Or(to.h, widget.Height)), to.delay, method, FinishSide);

        void FinishSide()
        {
            if (--sides == 0)
                onFinish();
        }
    }

    /// <summary>Calls back after a delay in seconds of real time; at once for 0.</summary>
    public static void PlayDelayTween(Transform transform, float delay, Action callback) =>
        TimeInfoManager.StartTimer((int)(delay * 1000f), 0, callback);

    public static void PlayCloseTween(Transform transform, float delay, SceneObject? target, Action callback) =>
        PlayDelayTween(
            transform,
            delay,
            () =>
            {
                if (target.IsAlive())
                    target.SetActive(false);
                else
                    Log.Warning("What a tween shall close is gone");
                callback();
            }
        );

    public static void PlayEventTween(Transform transform, string eventName, float delay, Action callback) =>
        PlayDelayTween(
            transform,
            delay,
            () =>
            {
                Guard.Run(eventName, static name => Messenger.Broadcast(name));
                callback();
            }
        );

    /// <summary>Enables touches on panels, or blocks them for as long as any caller asks for it.</summary>
    /// <param name="transform">Identifies the caller.</param>
    public static void EnableChildrenColliders(Transform transform, bool enable) =>
        GameManager.Instance.OrNone()?.EnableUIEvent(enable, transform);

    private static Vector3 Offset(string x, string y, string z = "") => new(Or(x, 0f), Or(y, 0f), Or(z, 0f));

    private static void Prepare(Tweener tween, float delay, EaseMethod method, Action onFinish)
    {
        tween.Delay = delay;
        tween.Method = method;
        tween.IgnoresTimeScale = false;
        tween.Style = TweenStyle.Once; // An existing tween may be a looping one.
        tween.SetListener(_ => onFinish());
    }
}
