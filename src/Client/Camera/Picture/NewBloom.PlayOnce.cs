// Effects that play for a fixed time after each request.
public partial class NewBloom
{
    public delegate void PlayOnceFunc<TSource, TTarget>(TSource src, TTarget target);

    /// <summary>Plays an effect for a fixed time. Another request restarts the time.</summary>
    /// <returns>Whether it played.</returns>
    public bool PlayOnceEffectRefresh<TSource, TTarget>(
        ref bool openPlay,
        ref float startTime,
        float intervalTime,
        PlayOnceFunc<TSource, TTarget> func,
        TSource src,
        TTarget target
    )
    {
        float now = World.Clock.Time;
        bool isPlaying = intervalTime > now - startTime;
        if (isPlaying)
            func(src, target);
        if (openPlay)
            startTime = now;
        openPlay = false;
        return isPlaying;
    }

    /// <summary>Plays an effect for a fixed time. Ignores requests while it plays.</summary>
    /// <returns>Whether it played.</returns>
    public bool PlayOnceEffectInTime<TSource, TTarget>(
        ref bool openPlay,
        ref float startTime,
        float intervalTime,
        PlayOnceFunc<TSource, TTarget> func,
        TSource src,
        TTarget target
    )
    {
        bool isPlaying = intervalTime > World.Clock.Time - startTime;
        openPlay &= !isPlaying;
        PlayOnceEffectRefresh(ref openPlay, ref startTime, intervalTime, func, src, target);
        return isPlaying;
    }
}
