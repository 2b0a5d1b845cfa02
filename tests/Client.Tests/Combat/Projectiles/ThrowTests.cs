/*
 * Follows single projectiles from launch to landing and compares their path with the one that
 * their settings demand. A parabolic throw gets its length from the thrower's aim or target and
 * its duration from that length; a curve is stretched until it reaches the target. The aim must be
 * set before Launch, which already fixes the duration.
 */
using Engine;
using Lockstep.Math;

/// <summary>Projectiles that fly in arcs and curves.</summary>
public class ThrowTests : ProjectileTest
{
    private const string Throw =
        """ "moveMode": "ParabolicMotion", "parabolaInfo": { "moveRange": 10, "totalMoveTime": 1 } """;

    /// <summary>
    /// With moveRange 10 an aim of 0.5 gives a length of 5. The expected durations are length / 10
    /// + 0.1, so 5 takes 0.6 and 8 takes 0.9. A foe at 80 is out of reach and leaves the shortest
    /// throw, 2.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0f, 0.6f, 5f)]
    [InlineData(0.05f, 0f, 0.3f, 2f)] // The shortest throw is a fifth of the range.
    [InlineData(0f, 8f, 0.9f, 8f)] // Without an aim the nearest opponent is the target.
    [InlineData(0f, 80f, 0.3f, 2f)]
    public void The_aim_says_how_far_and_how_long(float aim, float foe, float duration, float length)
    {
        Player thrower = Add(Self);
        Add(2, z: foe == 0f ? 3f : foe);
        Begin();
        thrower.InputManager.SetSkillAxis(LVector3.forward * (LFloat)aim);
        thrower.InputManager.BeginAttack();
        Projectile grenade = Launch(Shell(Throw), thrower);
        Assert.Equal(duration, FlightOf<ProjectileState>(grenade).duration.ToFloat(), 0.001f);
        float highest = 0f;
        Patience.Until(
            () => Flying.Count == 0,
            () =>
            {
                Step();
                highest = MathF.Max(highest, grenade.transform3D.position.y.ToFloat());
                // Raw values are ten-thousandths, so the grenade must stay at least 0.0001 above
                // the ground.
                Assert.True(grenade.transform3D.position.y.RawValue >= 1);
            }
        );
        // An arc of 45 degrees is a quarter as high as long.
        Assert.Equal(length / 4f, highest, 0.1f);
        Assert.Equal(length, grenade.transform3D.position.z.ToFloat(), 0.02f);
    }

    [Fact]
    public void A_curve_reaches_its_target()
    {
        World.Assets.AddText(
            "Curves",
            """{ "curveItems": [{ "id": "lob", "points": [{ "x": 0, "y": 0, "z": 0 }, { "x": 0, "y": 10000, "z": 5000 }, { "x": 0, "y": 0, "z": 10000 }] }] }"""
        );
        Player thrower = Add(Self);
        Player victim = Add(2, x: 6f);
        Begin();
        Projectile shot = Launch(
            Shell(
                """ "curveID": "lob", "curveTarget": "AttackTarget", "heightScale": 2, "calculateDurationBySpeed": true, "speed": 3 """,
                "ProjectileCurveState",
                """ "AnimCurveManager": { "curveItemsJsonData": "Curves" }, """
            ),
            thrower,
            victim
        );
        var flight = FlightOf<ProjectileCurveState>(shot);
        // The target is 6 away, so the curve is scaled to 6 in length and to heightScale 2 in
        // height, and 6 at speed 3 lasts 2 seconds, or 40 steps. After 20 steps the curve's top of
        // 1, times 2, gives the height 2.
        Assert.Equal(
            (60000, 20000, 60000, 20000),
            (
                flight.curveScale.x.RawValue,
                flight.curveScale.y.RawValue,
                flight.curveScale.z.RawValue,
                flight.duration.RawValue
            )
        );
        Step(20);
        Assert.Equal(2f, shot.transform3D.position.y.ToFloat(), 0.01f);
        Step(20);
        Assert.Equal(6f, shot.transform3D.position.x.ToFloat(), 0.05f);
        Assert.Equal(0f, shot.transform3D.position.y.ToFloat(), 0.01f);
        victim.isDead = true;
        Step(2);
        Assert.Empty(Flying);
    }
}
