using Engine;

/// <summary>An effect at a certain moment of a projectile's state.</summary>
[Data]
public class ProjectileFX : BaseFX
{
    public float startTime;

    /// <summary>The effect outlasts the state.</summary>
    public bool keepOnEnd;
}

/// <summary>A sound at a certain moment of a projectile's state.</summary>
[Data]
public class ProjectileAudioInfo : BaseAudioInfo
{
    public float startTime;

    /// <summary>The effect outlasts the state.</summary>
    public bool keepOnEnd;
}
