using Engine;

/// <summary>An instance of an effect, with the life in which it was played: the pool may reuse it later.</summary>
internal readonly record struct PlayedFX(SceneObject? Instance, int Life)
{
    public PlayedFX(SceneObject? instance)
        : this(instance, instance?.Life ?? 0) { }

    /// <summary>Does nothing if the effect has ended, since its instance may show something else by now.</summary>
    public void Stop()
    {
        if (Instance.IsAlive() && Instance.Life == Life)
            UIUtils.StopUIFX(Instance);
    }
}
