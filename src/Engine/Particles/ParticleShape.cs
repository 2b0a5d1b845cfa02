namespace Engine;

/// <summary>Where particles begin and which way they fly.</summary>
public enum ParticleShape
{
    /// <summary>All from one spot along the direction.</summary>
    Point,

    /// <summary>From a disc of the radius, spread by the angle around the direction.</summary>
    Cone,

    /// <summary>From inside a ball, outwards.</summary>
    Sphere,

    /// <summary>From inside a box along the direction.</summary>
    Box,
}

/// <summary>So many particles at once, at a moment of each round.</summary>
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
