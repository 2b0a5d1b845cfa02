/*
 * Tests the simple rigid body: falling, landing, sliding to rest and sleeping. Most tests build a
 * body with BodyAt and advance it by hand in steps of 0.05, which keeps speeds and positions exact
 * enough to predict. The last one lets the world step a scene object whose component moves it.
 */
using Engine;
using Lockstep.Logic;
using Lockstep.Math;

public class CRigidbodyTests : WorldTest
{
    private static readonly LFloat step = 0.05;

    private static CRigidbody BodyAt(LFloat height)
    {
        var body = new CRigidbody { transform2D = new(LVector2.zero, height) };
        body.DoStart();
        return body;
    }

    /// <summary>
    /// Gravity and friction are static, so they are set back to the values that the other tests
    /// count on.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        CRigidbody.G = 10;
        CRigidbody.FloorFriction = 20;
    }

    [Fact]
    public void A_body_falls_and_lands_a_step_after_it_reached_the_floor()
    {
        CRigidbody body = BodyAt(1);
        // Gravity adds 10 * 0.05 = 0.5 to the speed before each move. Eight steps cover 0.9 and
        // the ninth brings 1.125, so the body ends below the floor until the next step lifts it to
        // 0.
        int steps = Patience.Until(() => body.transform2D.y <= 0, () => body.DoUpdate(step));
        Assert.Equal(9, steps); // 0.025 + 0.05 + ... + 0.225 reach past 1.
        Assert.True(body.transform2D.y < 0 && !body.isOnFloor);
        body.DoUpdate(step);
        Assert.Equal((0, LVector3.zero, true), (body.transform2D.y, body.Speed, body.isSleep));
    }

    [Theory]
    [InlineData(-2, true, 0)]
    [InlineData(0, true, 0)]
    [InlineData(2, false, 7)]
    public void The_floor_carries_what_would_be_below_it(int height, bool isOn, int expected)
    {
        LFloat y = 7;
        // The height is written only when the floor carries the body, and is then 0. Otherwise the
        // 7 stays.
        Assert.Equal(isOn, new CRigidbody().TestOnFloor(new(1, height, 1), ref y));
        Assert.Equal(expected, y);
    }

    [Fact]
    public void It_never_falls_faster_than_a_limit()
    {
        CRigidbody body = BodyAt(1000);
        // Unlimited, 100 steps would reach a speed of 50. At 10 the body falls less than 50 in
        // that time and is still far above the floor.
        for (int i = 0; i < 100; i++)
            body.DoUpdate(step);
        Assert.Equal(-10, body.Speed.y);
    }

    [Fact]
    public void On_the_floor_it_slides_to_rest_until_it_is_pushed()
    {
        CRigidbody body = BodyAt(0);
        body.Mass = 2;
        // The impulse is divided by the mass, 6 / 2 = 3. It also wakes the body, or the loop below
        // would end at once.
        body.AddImpulse(new(6, 0, 0));
        var speeds = new List<LFloat>();
        Patience.Until(
            () => body.isSleep,
            () =>
            {
                speeds.Add(body.Speed.x);
                body.DoUpdate(step);
            }
        );
        // Friction takes 20 * 0.05 = 1 per step. The speed is noted before each update, so the
        // third update brings it to 0 and puts the body to sleep.
        Assert.Equal([3, 2, 1], speeds);
        LVector3 rest = body.transform2D.Pos3;
        body.DoUpdate(step);
        Assert.Equal(rest, body.transform2D.Pos3);
    }

    [Fact]
    public void Switched_off_it_stays_in_the_air()
    {
        CRigidbody body = BodyAt(3);
        body.isEnable = false;
        body.DoUpdate(step);
        Assert.Equal((3, LVector3.zero), (body.transform2D.y, body.Speed));
    }

    [Fact]
    public void A_scene_object_falls_with_its_body()
    {
        var item = new SceneObject("Crate");
        item.Transform.Position = new(1f, 2f, 3f);
        var fall = item.AddComponent<TestRigidbody>();
        fall.G = 10;
        fall.force = new(0, 3, 0);
        for (int i = 0; i < 120; i++)
            World.Step();
        Assert.Equal(new Vector3(1f, 0f, 3f), item.Transform.Position);
        // Without an argument the impulse comes from the force field, here upwards.
        fall.AddImpulse();
        World.Step();
        Assert.True(item.Transform.Position.y > 0f);
    }
}
