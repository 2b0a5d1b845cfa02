using Engine;

// Callbacks at the ends of tweens.
public static partial class UILuaHelper
{
    /// <summary>Calls back at the next end of the object's tween; at once, with null, if it has none.</summary>
    public static void OnTweenFinished(EngineObject? obj, Action<Tweener?>? f)
    {
        if (obj.Whole() is not { } item)
            return;
        if (item.GetComponent<Tweener>() is { } tween)
            OnTweenFinished(tween, f);
        else
            Guard.Tell(f, null);
    }

    /// <summary>Calls back at the tween's next end. Replaces all other callbacks for its end.</summary>
    public static void OnTweenFinished(Tweener? tween, Action<Tweener?>? f)
    {
        if (tween.IsAlive())
            tween.SetListener(finished: null, finishedOnce: f);
    }

    /// <summary>Calls back at every end of the owner's tween. Replaces all other callbacks for its end.</summary>
    public static void ListenFinishOfTweener(EngineObject? owner, Action? callback) =>
        owner.Part<Tweener>()?.SetListener(_ => callback?.Invoke());

    /// <param name="value">A name of <see cref="EaseMethod"/>, in any case.</param>
    /// <exception cref="ArgumentException">There is no such method.</exception>
    public static void SetTweenMethod(Tweener? tween, string value)
    {
        if (tween.IsAlive())
            tween.Method = Enum.Parse<EaseMethod>(value, ignoreCase: true);
    }
}
