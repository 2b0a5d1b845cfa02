/*
 * Drives a ParticleSystem through World.Step with fixed time steps and checks how many particles
 * live, where they lie and how they are drawn. The constructor sets up a camera and an effect
 * whose rate, speed, rotation and spin are zero, so a test switches on just what it measures.
 * Steps lets time pass; ParticleCount is then read from the system itself, while Shown renders a
 * view and returns the corners of the quads in world space. Settings have to come before the first
 * Steps, because a burst at time 0 goes off in that step.
 */
using Engine;

public class ParticleSystemTests : WorldTest
{
    private readonly ParticleSystem particles;
    private readonly Camera camera;

    public ParticleSystemTests()
    {
        camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new(0f, 0f, -10f);
        particles = new SceneObject("Effect").AddComponent<ParticleSystem>();
        particles.SharedMaterials = [new Material(new Shader("Plain"))];
        particles.Shape = ParticleShape.Point;
        particles.Rate = 0f;
        particles.StartLifetime = 1f;
        particles.StartSpeed = 0f;
        particles.StartSize = 1f;
        particles.StartRotation = 0f;
        particles.Spin = 0f;
        particles.ColorOverLifetime = [];
    }

    /// <summary>
    /// Hands the == operator of Vector3 to Assert.Equal as its comparer, in place of Equals.
    /// </summary>
    private static bool Near(Vector3 a, Vector3 b) => a == b;

    /// <summary>
    /// An eighth of a second is exact in binary, so eight steps make exactly one second, and counts
    /// at the edge of a lifetime don't depend on rounding.
    /// </summary>
    private void Steps(int count, float seconds = 0.125f)
    {
        for (int i = 0; i < count; i++)
            World.Step(seconds);
    }

    /// <summary>The corners of each particle on show.</summary>
    private Vector3[][] Shown()
    {
        // A step of no length lets no time pass, so a test can look at the particles between two
        // Steps without ageing or moving them.
        World.Step(0f);
        World.Graphics.RenderCameras();
        DrawItem item = World.Graphics.Views.Single().Pieces.Items.ToArray().Single(item => item.Mesh.IsDynamic);
        // A particle is a quad of two triangles, hence six indices, and it has four corners, hence
        // the chunks of four below.
        Assert.Equal(particles.ParticleCount * 6, item.Mesh.SubMeshes[0].IndexCount);
        return
        [
            .. item
                .Mesh.Positions.Take(item.Mesh.VertexCount)
                .Select(corner => item.World.TransformPoint(corner))
                .Chunk(4),
        ];
    }

    /// <summary>
    /// After the delay of 0.25 s, four steps at 16 a second give 8 particles. The burst's 0.5 s
    /// count from the end of the delay, and it belongs to the step that begins then: the seventh
    /// step adds 2 by rate and 10 by burst.
    /// </summary>
    [Fact]
    public void Particles_come_at_their_rate_and_in_bursts_and_live_their_time()
    {
        particles.Rate = 16f;
        particles.Bursts = [new(0.5f, 10f)];
        particles.StartDelay = 0.25f;
        Steps(2);
        Assert.Equal(0, particles.ParticleCount);
        Steps(4);
        Assert.Equal(8, particles.ParticleCount);
        Steps(1);
        Assert.Equal(20, particles.ParticleCount);

        particles.IsEmitting = false;
        // Eight steps are one whole lifetime, so even the youngest are gone. The system still
        // counts as playing, since only its emission was switched off.
        Steps(8);
        Assert.Equal(0, particles.ParticleCount);
        Assert.True(particles.IsPlaying);
    }

    [Fact]
    public void A_file_cant_ask_for_more_particles_than_memory_has_room_for()
    {
        const string Flood =
            """{ "components": { "ParticleSystem": { "maxParticles": 2000000000, "rate": 1e9, "startLifetime": 99 } } }""";
        // The limit is checked while the template is read, before a step is made. The message
        // leads from the template over the object to the property.
        var error = Assert.Throws<DataException>(() => Template.Read(World, Flood, "Flood"));
        Assert.Equal("Flood: Flood, ParticleSystem.maxParticles: A system has 10000 particles at most", error.Message);
    }

    [Fact]
    public void A_single_round_ends_when_its_last_particle_is_gone()
    {
        particles.IsLooping = false;
        particles.Duration = 0.25f;
        particles.Bursts = [new(0f, 3f)];
        // Half a second is past the Duration of 0.25 s, but the three particles live for 1 s and
        // keep the round playing. It is over after nine steps, at 1.125 s.
        Steps(4);
        Assert.Equal((3, true), (particles.ParticleCount, particles.IsPlaying));
        Steps(5);
        Assert.Equal((0, true), (particles.ParticleCount, particles.IsStopped));

        particles.Play();
        Steps(1);
        Assert.Equal(3, particles.ParticleCount);
        // Switching the object off and on drops the living particles without a step and begins the
        // round anew, so the burst at time 0 comes again.
        particles.SceneObject.SetActive(false);
        particles.SceneObject.SetActive(true);
        Assert.Equal(0, particles.ParticleCount);
        Steps(1);
        Assert.Equal(3, particles.ParticleCount);
    }

    [Fact]
    public void Playing_pausing_and_stopping_take_the_systems_below_along()
    {
        var below = new SceneObject("Below").AddComponent<ParticleSystem>();
        below.Transform.SetParent(particles.Transform);
        below.StartLifetime = 1f;
        // Eight a second is one particle per step, so the counts equal the steps played until the
        // first ones die.
        below.Rate = particles.Rate = 8f;
        Steps(4);
        particles.Pause();
        // These 2.5 s are longer than a lifetime: if particles aged during a pause, none would be
        // left.
        Steps(20);
        Assert.Equal((4, 4), (particles.ParticleCount, below.ParticleCount));
        Assert.True(below.IsPaused && !below.IsPlaying);

        particles.Play();
        Steps(1);
        Assert.Equal((5, 5), (particles.ParticleCount, below.ParticleCount));

        particles.Pause();
        // Stop has to end the pause too. Without clear the particles live on and age, so five are
        // there after two steps and none after eight more.
        particles.Stop();
        Steps(2);
        Assert.Equal(5, below.ParticleCount);
        Steps(8);
        Assert.True(particles.IsStopped && below.IsStopped);

        particles.Play();
        Steps(2);
        particles.Stop();
        Steps(2);
        particles.Play(); // While the last ones still fly.
        Steps(2);
        // Two from before the Stop and two new ones; none of them is a second old yet.
        Assert.Equal((4, 4), (particles.ParticleCount, below.ParticleCount));
        // With clear the end comes at once, without another step.
        particles.Stop(clear: true);
        Assert.Equal((0, true), (below.ParticleCount, below.IsStopped));
    }

    [Fact]
    public void They_fly_fall_and_stay_behind_unless_they_are_local()
    {
        particles.Bursts = [new(0f, 1f)];
        particles.StartSpeed = 8f;
        particles.Transform.Position = new(1f, 0f, 0f);
        // One step at speed 8 carries the particle 1 unit up from (1, 0, 0). The system's move to
        // x = 5 comes later and doesn't take it along.
        Steps(1);
        particles.Transform.Position = new(5f, 0f, 0f);
        Assert.Equal(new(1f, 1f, 0f), Middle(), Near);

        particles.IsLocal = true;
        particles.Stop(clear: true);
        // This lays the system's up along x. A local particle follows the system, so after the
        // move to the origin it is found 1 unit to the right of it.
        particles.Transform.Rotation = Quaternion.Euler(0f, 0f, -90f);
        particles.Play();
        Steps(1);
        particles.Transform.Position = Vector3.Zero;
        Assert.Equal(new(1f, 0f, 0f), Middle(), Near);
        particles.Gravity = 1f;
        Steps(1);
        // Gravity changes the speed before the speed changes the place, so the first step falls
        // 9.81 * 0.125 * 0.125. It pulls down in the world, even on a turned local system.
        Assert.Equal(new(2f, -9.81f / 64f, 0f), Middle(), Near);

        Vector3 Middle()
        {
            // Corners 0 and 2 are opposite each other, so their mean is the centre; Assert.Single
            // also makes sure that one particle is on show.
            Vector3[] corners = Assert.Single(Shown());
            return (corners[0] + corners[2]) / 2f;
        }
    }

    [Fact]
    public void They_face_the_camera_or_stretch_along_their_way()
    {
        particles.Bursts = [new(0f, 1f)];
        particles.SizeOverLifetime = AnimationCurve.Linear(0f, 0f, 1f, 8f);
        particles.StartColor = Color.Red;
        particles.ColorOverLifetime = [new(0f, Color.White), new(1f, Color.Clear)];
        camera.Transform.Position = new(-10f, 0f, 0f);
        camera.Transform.Forward = Vector3.Right;
        Steps(2);
        // At a quarter of its life the size is 8 * 0.25 = 2, so the corners are 1 from the centre,
        // in the plane across the camera's view. They run up one side and down the other.
        Vector3[] square = [new(0f, -1f, 1f), new(0f, 1f, 1f), new(0f, 1f, -1f), new(0f, -1f, -1f)];
        Assert.Equal(square, Assert.Single(Shown()), Near);
        DrawItem item = World.Graphics.Views.Single().Pieces.Items.ToArray().Single(item => item.Mesh.IsDynamic);
        // The start colour is multiplied by the one over life: red times a quarter of the way from
        // white to clear, which is 0.75 in each channel.
        Assert.Equal(new Color(0.75f, 0f, 0f, 0.75f), item.Mesh.Colors![0]);

        particles.Stop(clear: true);
        particles.SizeOverLifetime = null;
        particles.StartSpeed = 4f;
        particles.Stretch = 0.5f;
        particles.Play();
        Steps(1);
        Vector3[] corners = Assert.Single(Shown());
        // The length is the size plus speed times stretch, 1 + 4 * 0.5 = 3, while the width stays
        // 1.
        Assert.Equal(3f, corners[1].y - corners[0].y, 1e-4f);
        Assert.Equal(1f, corners[0].z - corners[3].z, 1e-4f);
    }

    [Theory]
    [InlineData(ParticleShape.Sphere)]
    [InlineData(ParticleShape.Box)]
    [InlineData(ParticleShape.Cone)]
    public void They_begin_inside_their_shape_the_same_way_for_the_same_seed(ParticleShape shape)
    {
        particles.Shape = shape;
        particles.Radius = 2f;
        particles.BoxSize = new(4f, 1f, 2f);
        particles.Bursts = [new(0f, 200f)];
        particles.Seed = 5;
        // Twin reads BoxSize and Bursts from the first system, so it is called after they are set,
        // and before the step that all three share.
        ParticleSystem twin = Twin(5);
        ParticleSystem other = Twin(6);
        Steps(1);
        Vector3 reach = particles.Bounds.extents - Vector3.One; // Without the particles' own size.
        Vector3 most = shape switch
        {
            ParticleShape.Sphere => new(2f, 2f, 2f),
            ParticleShape.Box => new(2f, 0.5f, 1f),
            _ => new(2f, 0f, 2f),
        };
        // The tolerance is needed because 200 random places come near the border of the shape but
        // needn't touch it.
        Assert.Equal(0f, (reach - most).Magnitude, 0.3f);
        Assert.Equal(particles.Bounds, twin.Bounds);
        Assert.NotEqual(particles.Bounds, other.Bounds);

        ParticleSystem Twin(int seed)
        {
            var copy = new SceneObject("Twin").AddComponent<ParticleSystem>();
            copy.Shape = shape;
            copy.Radius = 2f;
            copy.BoxSize = particles.BoxSize;
            copy.Bursts = particles.Bursts;
            copy.Rate = 0f;
            (copy.StartSpeed, copy.StartSize, copy.StartLifetime) = (0f, 1f, 1f);
            copy.Seed = seed;
            return copy;
        }
    }

    [Fact]
    public void A_fast_source_leaves_an_even_trail()
    {
        // Four particles come in each step. The first four lie at 0 and become one value through
        // Distinct; the next four are spread over the move from 0 to 4, at 1, 2, 3 and 4.
        particles.Rate = 32f;
        Steps(1);
        particles.Transform.Position = new(4f, 0f, 0f);
        Steps(1);
        Assert.Equal(
            [0f, 1f, 2f, 3f, 4f],
            Shown().Select(corners => (corners[0].x + corners[2].x) / 2f).Distinct().Order()
        );
    }

    [Fact]
    public void A_flat_one_lies_across_its_direction_whatever_the_camera()
    {
        particles.IsFlat = true;
        particles.Bursts = [new(0f, 1f)];
        // A turn around y leaves the system's up as it is, so the quad lies in the plane y = 0,
        // but it takes the system's forward to x, where the edge from corner 0 to corner 1 points.
        particles.Transform.Rotation = Quaternion.Euler(0f, 90f, 0f);
        Steps(1);
        Vector3[] corners = Shown().Single();
        Assert.All(corners, corner => Assert.Equal(0f, corner.y, 1e-5f));
        Assert.True(Near(Vector3.Right, corners[1] - corners[0])); // Its upper side is ahead.
    }

    [Fact]
    public void A_value_is_constant_between_two_or_on_curves()
    {
        // At 0.5 these two give 5 and 2. The second argument of Evaluate is the share between two
        // values: 1 + 2 * 0.25 = 1.5 for the constants, and 2 + 3 * 0.25 = 2.75 for the curves,
        // counted from 2 towards 5.
        AnimationCurve rising = AnimationCurve.Linear(0f, 0f, 1f, 10f);
        AnimationCurve flat = AnimationCurve.Linear(0f, 2f, 1f, 2f);
        (ValueCurve, ValueCurveMode, float)[] cases =
        [
            (3f, ValueCurveMode.Constant, 3f),
            (new(1f, 3f), ValueCurveMode.TwoConstants, 1.5f),
            (new(rising), ValueCurveMode.Curve, 5f),
            (new(rising, flat), ValueCurveMode.TwoCurves, 2.75f),
        ];
        foreach ((ValueCurve value, ValueCurveMode mode, float expected) in cases)
        {
            Assert.Equal(mode, value.Mode);
            Assert.Equal(expected, value.Evaluate(0.5f, 0.25f), 1e-5f);
        }
    }
}
