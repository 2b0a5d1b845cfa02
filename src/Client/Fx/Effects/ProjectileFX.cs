using Engine;

/// <summary>An effect that starts at a given time in a projectile's state.</summary>
[Data]
public class ProjectileFX : BaseFX
{
    public float startTime;

    /// <summary>The effect outlasts the state.</summary>
    public bool keepOnEnd;
}

/// <summary>A sound that starts at a given time in a projectile's state.</summary>
[Data]
public class ProjectileAudioInfo : BaseAudioInfo
{
    public float startTime;

    /// <summary>The effect outlasts the state.</summary>
    public bool keepOnEnd;
}
