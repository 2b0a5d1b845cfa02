/*
 * Follows the status effect "Glow" as it reaches characters and leaves them again. It comes either
 * from a projectile launched with Launch or from the fighter's own state "Sing", which the
 * constructor adds to the template. Each test registers the effect with AddEffect before the
 * battle begins, then moves players in and out of range and looks after a few steps at who has it.
 */
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>Projectiles and states that give a status effect to the characters around them.</summary>
public class AuraTests()
    : ProjectileTest(
        states: """
        , "StatusEffectState Sing": { "name": "Sing", "animationStates": ["/Move"], "detectionRadius": 3, "effectName": "Glow",
          "startFrame": 5, "executionMode": "Loop", "interval": 4, "removeOnAway": true, "awayThreshold": 0.5, "removeOnEnd": true }
        """
    )
{
    /// <summary>Removes all projectiles when its effect ends.</summary>
    public class LastBreath : BaseSubLogic
    {
        public override void OnStart() { }

        public override bool OnUpdate() => true;

        /// <summary>
        /// Runs while the aura is taking its effect away, so it removes the aura from within the
        /// aura's own work.
        /// </summary>
        public override void OnFinish() => Array.ForEach(World.FindAll<Player>(), player => player.ClearProjectiles());
    }

    /// <summary>
    /// Lasts far longer than a test, so only distance can end the effect. It closes with a comma
    /// because more fields follow.
    /// </summary>
    private const string Aura = """ "duration": 1000, "effectName": "Glow", "removeOnAway": true, """;

    /// <summary>
    /// Each word of the way is a distance and whether the friend has the effect there. The order
    /// matters: with radius 3 and threshold 1 the effect is gained up to 3 but kept up to 4, so 3.9
    /// after 2 keeps it, while 3.1 after 4.1 doesn't bring it back. The bounds of the ring and the
    /// rectangle belong to the inside.
    /// </summary>
    [Theory]
    [InlineData(""" "detectionRadius": 3, "awayThreshold": 1 """, "2+ 3.9+ 4.1- 3.1- 3+")]
    [InlineData(""" "detectShape": "Ring", "detectionRingMin": 1, "detectionRingMax": 2 """, "0- 0.9- 1+ 2+ 2.1-")]
    [InlineData(""" "detectShape": "Rectangle", "detectionRect": [0.1, 2] """, "2+ 2.1-")]
    public void Whoever_is_inside_has_the_effect(string shape, string way)
    {
        AddEffect("Glow");
        Player singer = Add(Self);
        // Starts out of reach, so the effect can't stem from the time before the first place.
        Player friend = Add(2, faction: Self, z: 50f);
        Player foe = Add(3);
        Begin();
        Launch(Shell($""" {Aura} "targetType": "OwnerFriend", {shape} """, "ProjectileStatusEffectState"), singer);
        string seen = "";
        foreach (string place in way.Split(' '))
        {
            string distance = place[..^1];
            friend.transform3D.position = LVector3.forward * (LFloat)float.Parse(distance);
            Step(2);
            seen += $" {distance}{(friend.ContainsStatusEffect("Glow") ? '+' : '-')}";
        }
        Assert.Equal(way, seen.Trim());
        Assert.False(foe.ContainsStatusEffect("Glow"));
    }

    [Fact]
    public void The_end_of_an_aura_can_take_its_effect_back()
    {
        AddEffect("Glow");
        Player caster = Add(Self);
        Player foe = Add(2, z: 1f);
        // The caster is the locked opponent of its foe and still must not get the effect, since
        // opponents are reckoned from the owner.
        foe.lockedOpponent = caster;
        Begin();
        Launch(
            Shell(
                """ "duration": 0.2, "effectName": "Glow", "targetType": "OwnerOpponent", "removeOnEnd": true """,
                "ProjectileStatusEffectState"
            ),
            caster
        );
        // A duration of 0.2 seconds is four steps, after which the effect is still there; it goes
        // when the projectile ends within the next two.
        Step(4);
        Assert.Equal((false, true), (caster.ContainsStatusEffect("Glow"), foe.ContainsStatusEffect("Glow")));
        Step(2);
        Assert.False(foe.ContainsStatusEffect("Glow"));
    }

    [Fact]
    public void An_effect_that_ends_may_end_its_aura()
    {
        World.Types.Add(typeof(LastBreath).Assembly);
        AddEffect("Glow", """ , "LastBreath": {} """, "\".:LastBreath\"");
        Player singer = Add(Self);
        Player[] friends = [Add(2, faction: Self, z: 1f), Add(3, faction: Self, x: 1f)];
        Begin();
        Launch(Shell($""" {Aura} "targetType": "OwnerFriend" """, "ProjectileStatusEffectState"), singer);
        Step(2);
        // Both friends leave in the same step. The first loss already clears the projectiles, and
        // the second friend must lose the effect all the same.
        foreach (Player friend in friends)
            friend.transform3D.position = LVector3.forward * 9;
        Step();
        Assert.Empty(Flying);
        Assert.DoesNotContain(friends, friend => friend.ContainsStatusEffect("Glow"));
    }

    [Fact]
    public void A_state_spreads_its_effect_at_its_frames()
    {
        AddEffect("Glow");
        Player singer = Add(Self);
        Player near = Add(2, faction: Self, z: 2f);
        Player late = Add(3, faction: Self, z: 20f);
        Begin();
        singer.ChangeStateByName("Sing");
        Assert.Equal("....x", Watch(near, 5));
        late.transform3D.position = LVector3.right * 2;
        // Every fifth frame from then on.
        Assert.Equal("....x", Watch(late, 5));
        // Radius 3 and threshold 0.5 put the limit at 3.5, between the two places. One step is
        // enough to lose the effect, although the next spreading isn't due yet.
        near.transform3D.position = LVector3.forward * (LFloat)3.4f;
        late.transform3D.position = LVector3.right * (LFloat)3.6f;
        Step();
        Assert.Equal((true, false), (near.ContainsStatusEffect("Glow"), late.ContainsStatusEffect("Glow")));
        Assert.False(singer.ContainsStatusEffect("Glow"));
        // Leaving the state takes the effect back at once, without a step.
        singer.ChangeStateByName("Idle");
        Assert.False(near.ContainsStatusEffect("Glow"));
    }

    private string Watch(Player player, int steps)
    {
        string seen = "";
        for (int i = 0; i < steps; i++)
        {
            Step();
            seen += player.ContainsStatusEffect("Glow") ? 'x' : '.';
        }
        return seen;
    }
}
