namespace Engine;

/// <summary>Where particles begin and which way they fly.</summary>
public enum ParticleShape
{
    /// <summary>Particles begin at one spot and fly along the direction.</summary>
    Point,

    /// <summary>From a disc of the radius, spread by the angle around the direction.</summary>
    Cone,

    /// <summary>Particles begin inside a ball and fly outwards.</summary>
    Sphere,

    /// <summary>Particles begin inside a box and fly along the direction.</summary>
    Box,
}

/// <summary>Emits a number of particles at once, at a time in seconds of each round.</summary>
public record struct ParticleBurst(float Time, ValueCurve Count);

internal struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float Age;
    public float Lifetime;
    public float Size;
    public float Rotation;
    public float Spin;
    public Color Color;
}
