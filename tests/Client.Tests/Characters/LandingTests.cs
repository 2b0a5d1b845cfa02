/*
 * Checks how a KvCharacterMoveAgent gets clear of others after it returns from the Float layer to
 * Default while it overlaps them. The constructor puts the leaper at the origin, a test adds
 * figures or walls around it, Land makes the change of layer, and further steps let it slide.
 * Figures have a radius of 0.5, so two of them are clear of each other at a distance of 1.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>A figure floats through others and comes down inside them.</summary>
public class LandingTests : MoveAgentTest
{
    private readonly KvCharacterMoveAgent leaper;

    public LandingTests() => leaper = AddFigure<KvCharacterMoveAgent>();

    /// <summary>
    /// AddFigure takes whole numbers, so the figure is made at x = 9 and then shifted: for 0.4 it
    /// moves by -8.6.
    /// </summary>
    private static KvCharacterMoveAgent AddAt(float x, float z)
    {
        KvCharacterMoveAgent figure = AddFigure<KvCharacterMoveAgent>(x: 9);
        figure.MoveDirectly(new((LFloat)(x - 9), 0, (LFloat)z));
        return figure;
    }

    /// <summary>
    /// The agent has to be updated once while the layer is still Float. Steps on the Default layer
    /// alone leave it inside the others.
    /// </summary>
    private void Land()
    {
        leaper.SceneObject.Layer = GameLayer.ID.Float;
        Step(leaper);
        leaper.SceneObject.Layer = GameLayer.ID.Default;
    }

    private float DistanceTo(KvCharacterMoveAgent other) =>
        (leaper.controller.transform3D.position - other.controller.transform3D.position).magnitude.ToFloat();

    [Theory]
    [InlineData("0.3 0.2")]
    [InlineData("0 0")]
    [InlineData("-0.4 0, 0.4 0")] // Each of them would push it into the other one.
    [InlineData("-0.4 0, 0.5 0.1, 0.1 -0.4")]
    [InlineData("0.3 0.3, -1.2 -0.6, -0.6 -1.2")] // Two stand in its way.
    public void It_slides_out_and_the_others_stay(string places)
    {
        float[][] spots = [.. places.Split(", ").Select(place => place.Split(' ').Select(float.Parse).ToArray())];
        KvCharacterMoveAgent[] others = [.. spots.Select(spot => AddAt(spot[0], spot[1]))];
        (float, float)[] before = [.. others.Select(PlaceOf)];
        Land();
        for (int step = 0; step < 20; step++)
        {
            Step(leaper);
            Array.ForEach(others, static other => Step(other));
        }
        // Two radii of 0.5 make 1, and 0.999 leaves room for rounding. The upper limit catches a
        // leaper that is thrown too far.
        Assert.All(others, other => Assert.InRange(DistanceTo(other), 0.999f, 3f));
        Assert.Equal(before, others.Select(PlaceOf));
    }

    [Fact]
    public void In_a_corner_it_slides_along_the_walls()
    {
        // Each wall ends at -2 + 3 / 2 = -0.5 on its axis, so a centre at 0 just touches it and a
        // negative coordinate lies inside it.
        AddWall(new(-2, 0, 0), new(3, 4, 3));
        AddWall(new(0, 0, -2), new(3, 4, 3));
        leaper.MoveDirectly(new(0.1f, 0, 0.1f));
        KvCharacterMoveAgent other = AddAt(0.4f, 0.4f);
        Land();
        Step(leaper, 30);
        (float x, float z) = PlaceOf(leaper);
        Assert.InRange(DistanceTo(other), 0.999f, 2f);
        Assert.True(x >= 0f && z >= 0f, $"{x}, {z}");
    }

    [Fact]
    public void Out_of_a_nook_it_slides_straight_through_who_stands_before_it()
    {
        AddWall(new(0, 0, -2), new(2, 4, 2));
        foreach (int side in (int[])[-1, 1])
            AddWall(new(side * 2, 0, 0), new(2, 4, 2));
        AddAt(0, 0.4f);
        Land();
        // After nine steps of 0.15 the leaper is at 1.35, still short of the 1.4 where it is clear
        // of the figure at 0.4, so the pace is the same throughout.
        for (int step = 1; step <= 9; step++)
        {
            Step(leaper);
            Assert.Equal(0f, PlaceOf(leaper).X);
            Assert.Equal(step * 0.15f, PlaceOf(leaper).Z, 0.001f);
        }
    }

    [Fact]
    public void Grass_notices_who_comes_down_in_it()
    {
        KvColliderProxy grass = AddBox(0, 3);
        grass.IsTrigger = true;
        List<KvColliderProxy> seen = [];
        grass.OnTriggerEvent += (other, _) => seen.Add(other);
        // The leaper is still outside the box here, so the one entry expected in the list comes
        // from the landing.
        KvPhysicsManager.instance.DoUpdate(LockstepManager.DeltaTime);
        leaper.SceneObject.Layer = GameLayer.ID.Float;
        leaper.Move(new(0, 0, 3));
        Land();
        Step(leaper);
        KvPhysicsManager.instance.DoUpdate(LockstepManager.DeltaTime);
        Assert.Equal([leaper.controller.Body!], seen);
    }

    [Fact]
    public void Whoever_walks_is_not_held_back()
    {
        AddAt(0, 0.5f);
        Land();
        for (int step = 1; step <= 20; step++)
        {
            leaper.MovePast(new(0, 0, 0.1f));
            Step(leaper);
            Assert.Equal(step * 0.1f, PlaceOf(leaper).Z, 0.001f);
        }
    }

    [Fact]
    public void Only_a_leap_leads_to_it_and_only_in_the_same_life()
    {
        AddAt(0.5f, 0);
        Step(leaper, 3);
        Assert.Equal((0, 0), PlaceOf(leaper));
        Land();
        // A slide is due at this point, and the end of the life must drop it although the two
        // still overlap.
        leaper.EndLife();
        leaper.DoInit();
        Step(leaper, 3);
        Assert.Equal((0, 0), PlaceOf(leaper));
    }
}
