/*
 * Ages, moves and draws the living particles, which fill the first ParticleCount places of one
 * array. In a late frame while the system plays, Move advances them and closes the gaps of dead
 * ones, then new ones are added, and Measure boxes the result. Draw takes its centre from that box
 * and has Fill write one quad for each particle. With IsLocal, positions, velocities and the box
 * are in this object's space and are transformed when read; otherwise they are in world space.
 */
namespace Engine;

// How particles move, age and are drawn.
public sealed partial class ParticleSystem
{
    private const float Fall = 9.81f;

    private readonly FacingQuads quads = new("Particles");
    /// <summary>
    /// Places from ParticleCount on hold leftovers; Add writes over them and enlarges the array
    /// when it is full.
    /// </summary>
    private Particle[] particles = [];
    private Bounds flight;

    public int ParticleCount { get; private set; }

    /// <summary>Particles move with this object; otherwise they stay behind where it leaves them.</summary>
    public bool IsLocal { get; set; }

    /// <summary>The factor on gravity; negative values rise.</summary>
    public float Gravity { get; set; }

    /// <summary>How quickly the air slows particles down.</summary>
    public float Drag { get; set; }

    /// <summary>Degrees a second.</summary>
    public ValueCurve Spin { get; set; } = new(-30f, 30f);

    /// <summary>Multiplies the start colour, by the particle's age from 0 (birth) to 1 (death).</summary>
    public ColorKey[] ColorOverLifetime { get; set; } =
    [
        new(0f, Color.White.WithAlpha(0f)),
        new(0.15f, Color.White),
        new(0.5f, Color.White),
        new(1f, Color.White.WithAlpha(0f)),
    ];

    /// <summary>Multiplies the start size, by the particle's age from 0 to 1; null keeps it.</summary>
    public AnimationCurve? SizeOverLifetime { get; set; }

    /// <summary>Stretches particles along their path, by so many seconds of it: for sparks and rain.</summary>
    public float Stretch { get; set; }

    /// <summary>Draws particles across <see cref="Direction"/>, like rings on the ground.</summary>
    public bool IsFlat { get; set; }

    /// <summary>Without a material: blends additively, as for fire, instead of covering, as for smoke.</summary>
    public bool Glows { get; set; }

    public override Bounds Bounds
    {
        get
        {
            if (ParticleCount == 0)
                return new(Transform.Position, default);
            return IsLocal ? flight.Transform(Transform.LocalToWorld) : flight;
        }
    }

    /// <summary>
    /// Only an empty SharedMaterials brings a built-in material; when the first slot gives null,
    /// Draw draws nothing.
    /// </summary>
    private Material? Look =>
        SharedMaterials.Length > 0 ? SharedMaterials[0].OrNone()
        : Glows ? World.EffectMaterials.Glow
        : World.EffectMaterials.Smoke;

    private float Scale => MathF.Abs(Transform.LossyScale.x);

    public void Clear() => ParticleCount = 0;

    protected internal override void DrawSample(DrawList list) => FacingQuads.AddSample(list, Look);

    protected internal override void Draw(DrawList list)
    {
        if (ParticleCount == 0 || Look is not { } material)
            return;
        Vector3 middle = Bounds.center;
        Mesh mesh = quads.Begin(list.Camera, ParticleCount);
        // The quads' forward is against Direction: with Direction up they lie level, and they turn
        // with the object.
        Quaternion eye = IsFlat
            ? Transform.Rotation * Quaternion.LookRotation(-Direction, Vector3.Forward)
            : list.EyeRotation;
        Fill(mesh, middle, eye);
        list.Add(
            FacingQuads.ItemAt(middle, mesh, material) with
            {
                CastsShadows = CastsShadows,
                ReceivesShadows = ReceivesShadows,
            }
        );
    }

    /// <summary>
    /// Must run before Spout: Add already moves a new particle by its age within the frame, and a
    /// second move would put it too far ahead.
    /// </summary>
    private void Move(float delta)
    {
        Vector3 fall = Vector3.Down * (Gravity * Fall * delta);
        if (IsLocal)
            fall = Transform.InverseTransformDirection(fall);
        // Dividing keeps the factor above 0 on long frames: drag 4 over 0.5 s gives 1/3, where 1 -
        // 4 * 0.5 would reverse the flight.
        float keep = 1f / (1f + Drag * delta);
        // Never exceeds i, so no unread particle is overwritten: if the second of four dies, the
        // third and fourth move down one place.
        int living = 0;
        for (int i = 0; i < ParticleCount; i++)
        {
            ref Particle particle = ref particles[i];
            particle.Age += delta;
            if (particle.Age >= particle.Lifetime)
                continue;
            particle.Velocity = (particle.Velocity + fall) * keep;
            particle.Position += particle.Velocity * delta;
            particle.Rotation += particle.Spin * delta;
            particles[living++] = particle; // Keeps the drawing order, so that overlapping particles don't flicker.
        }
        ParticleCount = living;
    }

    private void Measure()
    {
        if (ParticleCount == 0)
            return;
        Vector3 min = particles[0].Position;
        Vector3 max = min;
        float reach = 0f;
        foreach (ref readonly Particle particle in particles.AsSpan(0, ParticleCount))
        {
            min = Vector3.Min(min, particle.Position);
            max = Vector3.Max(max, particle.Position);
            // Covers a quad turned any way: with size 1, stretch 0.1 and speed 5 it is 1.5, while
            // the farthest corner is about 0.9 from the centre.
            reach = MathF.Max(reach, particle.Size + Stretch * particle.Velocity.Magnitude);
        }
        flight = Bounds.MinMax(min, max);
        flight.extents += Vector3.One * reach;
    }

    private void Fill(Mesh mesh, Vector3 middle, Quaternion eye)
    {
        Vector3 right = eye * Vector3.Right;
        Vector3 up = eye * Vector3.Up;
        Vector3 ahead = eye * Vector3.Forward;
        // ToWorld has already scaled the size of world-space particles, so scaling them here would
        // count twice.
        float scale = IsLocal ? Scale : 1f;
        for (int i = 0; i < ParticleCount; i++)
        {
            ref readonly Particle particle = ref particles[i];
            float part = particle.Age / particle.Lifetime;
            float half = particle.Size * scale / 2f * (SizeOverLifetime?.Evaluate(part) ?? 1f);
            Vector3 place = (IsLocal ? Transform.TransformPoint(particle.Position) : particle.Position) - middle;
            Vector3 across;
            Vector3 along;
            if (Stretch > 0f)
            {
                Vector3 way = IsLocal ? Transform.TransformVector(particle.Velocity) : particle.Velocity;
                // Drops the part along the view, so that the streak lies in the quad's plane; a
                // particle flying straight at the viewer has nothing left and uses up instead.
                way -= ahead * Vector3.Dot(way, ahead);
                along = way == Vector3.Zero ? up : way.Normalized;
                across = Vector3.Cross(along, ahead) * half;
                // Each end gets half of the stretch: half a size of 0.5, speed 4 across the view
                // and stretch 0.1 make 0.7, so 1.4 from end to end.
                along = along * half + way * (Stretch / 2f);
            }
            else
            {
                (float sin, float cos) = Mathf.SinCos(particle.Rotation);
                across = (right * cos + up * sin) * half;
                along = (up * cos - right * sin) * half;
            }
            mesh.Positions[i * 4] = place - across - along;
            mesh.Positions[i * 4 + 1] = place - across + along;
            mesh.Positions[i * 4 + 2] = place + across + along;
            mesh.Positions[i * 4 + 3] = place + across - along;
            Color color = particle.Color * ColorKey.Evaluate(ColorOverLifetime, part);
            mesh.Colors.AsSpan(i * 4, 4).Fill(color);
        }
    }
}
