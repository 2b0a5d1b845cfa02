using Engine;

/// <summary>An effect in one of its lives.</summary>
internal readonly record struct PlayedFX(SceneObject? Instance, int Life)
{
    public PlayedFX(SceneObject? instance)
        : this(instance, instance?.Life ?? 0) { }

    /// <summary>One that has ended by itself may show something else by now, and is left alone.</summary>
    public void Stop()
    {
        if (Instance.IsAlive() && Instance.Life == Life)
            UIUtils.StopUIFX(Instance);
    }
}
