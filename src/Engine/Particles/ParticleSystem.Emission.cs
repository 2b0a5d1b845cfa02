namespace Engine;

// How particles are emitted, and the values that they start with.
public sealed partial class ParticleSystem
{
    private const int Most = 10_000;

    private Chance chance;
    private float owed;
    private Vector3 lastPlace;

    /// <summary>While false no particles are emitted, but the round's time goes on.</summary>
    public bool IsEmitting { get; set; } = true;

    /// <summary>Particles a second.</summary>
    public ValueCurve Rate { get; set; } = 15f;

    public ParticleBurst[] Bursts { get; set; } = [];

    /// <summary>The limit of particles alive at once, up to 10,000; further ones are dropped.</summary>
    public int MaxParticles
    {
        get;
        set => field = value <= Most ? value : throw new ArgumentException($"A system has {Most} particles at most");
    } = 500;

    /// <summary>Seconds.</summary>
    public ValueCurve StartLifetime { get; set; } = new(1f, 1.6f);

    public ValueCurve StartSpeed { get; set; } = new(0.4f, 0.8f);
    public ValueCurve StartSize { get; set; } = new(0.5f, 0.9f);

    /// <summary>Degrees.</summary>
    public ValueCurve StartRotation { get; set; } = new(0f, 360f);

    public ColorRange StartColor { get; set; } = Color.White;

    public ParticleShape Shape { get; set; } = ParticleShape.Cone;

    /// <summary>Which way particles fly, relative to this object.</summary>
    public Vector3 Direction { get; set; } = Vector3.Up;

    /// <summary>Degrees that a cone opens to every side.</summary>
    public float Angle { get; set; } = 20f;

    /// <summary>The radius of a cone's opening or of a sphere.</summary>
    public float Radius { get; set; } = 0.1f;

    /// <summary>The size of a box.</summary>
    public Vector3 BoxSize { get; set; } = Vector3.One;

    /// <summary>The same seed gives the same particles; 0 makes each instance different.</summary>
    public int Seed { get; set; }

    private void Spout(float delta)
    {
        delay -= delta;
        float left = MathF.Min(delta, -delay);
        float length = MathF.Max(Duration, 0.01f);
        while (left > 0f && isSpouting)
        {
            float span = MathF.Min(left, MathF.Max(0f, length - time));
            if (IsEmitting)
                Emit(span, left, length);
            time += span;
            left -= span;
            if (time < length)
                continue;
            time = 0f;
            isSpouting = IsLooping;
        }
        lastPlace = Transform.Position;
    }

    /// <summary>Emits the bursts and the steady rate of a time span of the round.</summary>
    private void Emit(float span, float ago, float length)
    {
        foreach (ParticleBurst burst in Bursts)
        {
            if (burst.Time < time || burst.Time >= time + span)
                continue;
            int count = Mathf.RoundToInt(burst.Count.Evaluate(time / length, chance.Next()));
            for (int i = 0; i < count; i++)
                Add(ago - (burst.Time - time), length);
        }
        owed += Rate.Evaluate(time / length, chance.Next()) * span;
        int due = (int)owed;
        owed -= due;
        for (int i = 0; i < due; i++)
            Add(ago - span * (i + 1) / due, length);
    }

    /// <param name="age">Seconds since it came out, within this frame.</param>
    private void Add(float age, float length)
    {
        if (ParticleCount >= MaxParticles)
            return;
        float progress = time / length;
        Aim(out Vector3 place, out Vector3 direction);
        var particle = new Particle
        {
            Age = age,
            Lifetime = StartLifetime.Evaluate(progress, chance.Next()),
            Position = place,
            Velocity = direction * StartSpeed.Evaluate(progress, chance.Next()),
            Size = StartSize.Evaluate(progress, chance.Next()),
            Rotation = StartRotation.Evaluate(progress, chance.Next()) * Mathf.Deg2Rad,
            Spin = Spin.Evaluate(progress, chance.Next()) * Mathf.Deg2Rad,
            Color = StartColor.At(chance.Next()),
        };
        if (!IsLocal)
            ToWorld(ref particle);
        particle.Position += particle.Velocity * age;
        if (ParticleCount == particles.Length)
            Array.Resize(ref particles, System.Math.Max(32, ParticleCount * 2));
        particles[ParticleCount++] = particle;
    }

    private void Aim(out Vector3 place, out Vector3 direction)
    {
        Vector3 ahead = Direction.Normalized;
        place = Vector3.Zero;
        direction = ahead;
        switch (Shape)
        {
            case ParticleShape.Cone:
                Vector3 point = chance.InBall();
                Vector3 aside = (point - ahead * Vector3.Dot(point, ahead)).Normalized * MathF.Sqrt(chance.Next());
                place = aside * Radius;
                (float sin, float cos) = Mathf.SinCos(Angle * Mathf.Deg2Rad * aside.Magnitude);
                direction = ahead * cos + aside.Normalized * sin;
                break;
            case ParticleShape.Sphere:
                Vector3 inside = chance.InBall();
                place = inside * Radius;
                direction = inside == Vector3.Zero ? ahead : inside.Normalized;
                break;
            case ParticleShape.Box:
                var corner = new Vector3(chance.Next() - 0.5f, chance.Next() - 0.5f, chance.Next() - 0.5f);
                place = Vector3.Scale(corner, BoxSize);
                break;
        }
    }

    private void ToWorld(ref Particle particle)
    {
        // Spreads the particles of one frame along the object's path, so that a fast object leaves an even trail.
        float delta = World.Clock.Delta;
        Vector3 source = Transform.Position;
        if (delta > 0f)
            source = Vector3.Lerp(source, lastPlace, particle.Age / delta);
        particle.Position = source + Transform.TransformVector(particle.Position);
        particle.Velocity = Transform.TransformVector(particle.Velocity);
        particle.Size *= Scale;
    }
}
