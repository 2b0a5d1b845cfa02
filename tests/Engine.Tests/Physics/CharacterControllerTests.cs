/*
 * Moves a CharacterController through small scenes of boxes and checks where it ends up, what it
 * reports and whether it is grounded. The constructor lays a floor with its top at y = 0 and
 * stands the hero on it, so y = 1 is the hero's resting height. Tests call Move for a single
 * displacement, or Walk, which repeats SimpleMove at 60 frames a second and so adds falling. Both
 * act at once, without a step of the world.
 */
using Engine;

public class CharacterControllerTests : PhysicsTest
{
    private const float Frame = 1f / 60f;
    private readonly CharacterController hero;

    public CharacterControllerTests()
    {
        Box("ground", new(0f, -0.5f, 0f), new(100f, 1f, 100f));
        hero = Add<CharacterController>("hero", new(0f, 1f, 0f)); // Radius 0.5, height 2: it stands on the ground.
    }

    private Vector3 Position => hero.Transform.Position;

    /// <summary>
    /// The count is rounded up: a last part of a frame is walked as a whole one.
    /// </summary>
    private void Walk(Vector3 velocity, float seconds)
    {
        for (int i = 0; i < seconds / Frame; i++)
            hero.SimpleMove(velocity, Frame);
    }

    [Fact]
    public void Falls_onto_the_ground_and_stays_there()
    {
        hero.Transform.Position = new(0f, 3f, 0f);
        Assert.False(hero.SimpleMove(Vector3.Zero, Frame));
        Walk(Vector3.Zero, 2f);
        Assert.True(hero.IsGrounded);
        AssertNear(new(0f, 1f, 0f), Position, 0.001f);
    }

    [Fact]
    public void Reports_what_it_touched_as_flags()
    {
        Box("ceiling", new(0f, 3.5f, 0f), new(10f, 1f, 10f));
        Box("wall", new(3f, 0f, 0f), new(1f, 10f, 10f));
        // Standing on the ground isn't a touch by itself; Below is only reported once a move
        // pushes down.
        Assert.Equal(CollisionFlags.None, hero.Move(new(1f, 0f, 0f)));
        Assert.Equal(CollisionFlags.Below, hero.Move(new(0f, -1f, 0f)));
        Assert.Equal(CollisionFlags.Above, hero.Move(new(0f, 5f, 0f)));
        // The wall's face is at x = 2.5, so with a radius of 0.5 the hero stops at x = 2. One move
        // can meet several sides, and the flags add up.
        Assert.Equal(CollisionFlags.Sides | CollisionFlags.Below, hero.Move(new(5f, -5f, 0f)));
        AssertNear(new(2f, 1f, 0f), Position);
        Assert.Equal(
            (0, 1, 2, 4),
            ((int)CollisionFlags.None, (int)CollisionFlags.Sides, (int)CollisionFlags.Above, (int)CollisionFlags.Below)
        );
    }

    [Fact]
    public void Slides_along_a_wall_and_stops_in_a_corner()
    {
        Box("wall", new(3f, 0f, 0f), new(1f, 10f, 60f));
        Walk(new(3f, 0f, 3f), 2f);
        // The wall takes the motion along x only; along z the hero still covers 3 * 2 = 6.
        AssertNear(new(2f, 1f, 6f), Position, 0.1f);

        Box("end", new(0f, 0f, 10f), new(60f, 10f, 1f));
        Walk(new(3f, 0f, 3f), 2f);
        // The end's face is at z = 9.5, which leaves the centre at 9.
        AssertNear(new(2f, 1f, 9f), Position);
    }

    [Fact]
    public void Nothing_is_too_fast_for_a_thin_wall()
    {
        Box("wall", new(5f, 0f, 0f), new(0.02f, 10f, 10f));
        hero.Move(new(60f, 0f, 0f));
        // The near face is at 4.99, less the radius of 0.5. A check of the end position alone
        // would miss the wall.
        AssertNear(new(4.49f, 1f, 0f), Position);
    }

    [Theory]
    [InlineData(0.1f, true)]
    [InlineData(0.29f, true)]
    [InlineData(0.4f, false)]
    [InlineData(0.8f, false)]
    public void Climbs_steps_up_to_its_offset(float height, bool climbs)
    {
        Box("step", new(6f, height / 2f, 0f), new(8f, height, 8f)); // Begins at x = 2.
        Walk(new(2f, 0f, 0f), 2f);
        // Two seconds at speed 2 lead to x = 4 on top of the step; a step that is too high stops
        // the hero a radius before x = 2.
        AssertNear(climbs ? new(4f, 1f + height, 0f) : new(1.5f, 1f, 0f), Position, 0.15f);
        Assert.True(hero.IsGrounded);
    }

    [Theory]
    [InlineData(30f, true)]
    [InlineData(44f, true)]
    [InlineData(46f, false)]
    [InlineData(70f, false)]
    public void Climbs_slopes_up_to_its_limit(float degrees, bool climbs)
    {
        BoxCollider ramp = Box("ramp", new(2f, 0f, 0f), new(20f, 1f, 8f));
        ramp.Transform.Rotation = Quaternion.AngleAxis(degrees, Vector3.Forward);
        ramp.Transform.Position = new Vector3(2f, 0f, 0f) - ramp.Transform.Up * 0.5f; // Its surface rises from (2, 0, 0).
        Walk(new(2f, 0f, 0f), 3f);
        Assert.Equal(climbs, Position.y > 2f);

        Vector3 resting = Position;
        Walk(Vector3.Zero, 1f);
        AssertNear(resting, Position, 0.02f); // Without input it doesn't slide.
    }

    [Fact]
    public void Keeps_to_the_ground_on_the_way_down()
    {
        BoxCollider ramp = Box("ramp", Vector3.Zero, new(20f, 1f, 8f));
        ramp.Transform.Rotation = Quaternion.AngleAxis(-30f, Vector3.Forward);
        hero.Transform.Position = new(-4f, 5f, 0f);
        Walk(Vector3.Zero, 2f);
        // The ramp falls by about 0.038 per frame at this speed, far more than gravity covers in
        // one frame from rest, so the hero must be held to the ground or it would be in the air
        // between frames.
        for (int i = 0; i < 60; i++)
            Assert.True(hero.SimpleMove(new(4f, 0f, 0f), Frame));
    }

    private class Bumper : Component, IControllerListener
    {
        public List<string> Hits = [];

        public void OnControllerHit(Collider other) => Hits.Add(other.SceneObject.Name);
    }

    [Fact]
    public void Tells_what_it_bumped_into_but_passes_through_triggers_and_its_own_parts()
    {
        Bumper bumper = hero.SceneObject.AddComponent<Bumper>();
        Box("zone", new(1f, 1f, 0f), Vector3.One, isTrigger: true);
        Box("shield", Position + Vector3.Right * 0.4f, Vector3.One).Transform.SetParent(hero.Transform);
        Add<CharacterController>("rival", new(4f, 1f, 0f));
        // The slight push down makes the ground the first hit. The rival stops the hero at 4 - 0.5
        // - 0.5 = 3; the zone and the shield in between are neither hit nor in the way.
        hero.Move(new(8f, -0.1f, 0f));
        Assert.Equal(["ground", "rival"], bumper.Hits);
        AssertNear(new(3f, 1f, 0f), Position);
    }

    [Fact]
    public void Comes_free_when_it_was_put_into_something()
    {
        Box("crate", new(0f, 0.5f, 0f), Vector3.One);
        // The crate reaches to x = 0.5 and the hero's side to 0.1, so they overlap by 0.4, and the
        // hero is pushed out to x = 1.
        hero.Transform.Position = new(0.6f, 1f, 0f);
        Walk(Vector3.Zero, 0.5f);
        AssertNear(new(1f, 1f, 0f), Position, 0.02f);
    }
}
