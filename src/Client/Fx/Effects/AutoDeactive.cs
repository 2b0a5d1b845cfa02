using Engine;

/// <summary>Switches its object off after a while.</summary>
public class AutoDeactive : Component
{
    /// <summary>Seconds.</summary>
    public float delay = 1f;

    /// <summary>The time begins anew.</summary>
    public void Reset() { }
}
