/*
 * Plays short duels step by step and checks in which frame a blow lands, who loses HP and when the
 * attack box opens and closes. A test adds the players, adjusts the blow of the attacker, and only
 * then calls Begin, changes the attacker to Attack01 and advances with Step. Results are read from
 * HP, from the executing flag of the blow, or from the texts that event handlers put into Calls.
 */
using System.Text;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>When a blow hits, and whom.</summary>
public class BlowTests : DuelTest
{
    [Fact]
    public void Those_who_were_touched_are_hit_one_in_each_step_before_the_attacker_acts()
    {
        Player attacker = Add(Self);
        Player near = Add(2, x: -1f, z: 1.5f);
        Player other = Add(3, x: 1f, z: 1.5f);
        // The late end keeps the box open, so that the victims are hit one by one. With an end at
        // frame 4, as in the next test, both would be hit in the same step.
        BlowOf(attacker).endFrame = 10;
        Begin();
        attacker.ChangeStateByName("Attack01");
        near.onAttacked += _ => Calls.Add($"near {FrameOf(attacker)}");
        other.onAttacked += _ => Calls.Add($"other {FrameOf(attacker)}");
        Step(3);
        Assert.Equal((100, 100), (near.curHP, other.curHP));
        Step();
        Assert.Equal((90, 100), (near.curHP, other.curHP));
        Step(10);
        Assert.Equal((90, 90), (near.curHP, other.curHP));
        // The first hit comes in the fourth step but reads frame 3, because it is dealt before the
        // attacker's own frame moves on.
        Assert.Equal("near 3, other 4", TakeCalls());
    }

    [Fact]
    public void A_box_that_closes_hits_all_who_are_left()
    {
        Player attacker = Add(Self);
        Player near = Add(2, x: -1f, z: 1.5f);
        Player other = Add(3, x: 1f, z: 1.5f);
        BlowOf(attacker).endFrame = 4;
        Begin();
        attacker.ChangeStateByName("Attack01");
        Step(4);
        // The box closes in the fourth step, so the second victim can't wait for the fifth and is
        // hit together with the first.
        Assert.Equal((90, 90), (near.curHP, other.curHP));
    }

    [Fact]
    public void A_repeated_blow_hits_anew_each_time()
    {
        Player attacker = Add(Self);
        Player victim = Add(2, z: 1.5f);
        (BlowOf(attacker).maxLoopTimes, BlowOf(attacker).loopIntervalFrame) = (2, 5);
        Begin();
        attacker.ChangeStateByName("Attack01");
        string boxes = "";
        for (int frame = 1; frame <= 20; frame++)
        {
            // The flag is compared before and after a step, so a frame is noted both when the box
            // opens and when it closes.
            bool wasOpen = BlowOf(attacker).executing;
            Step();
            if (BlowOf(attacker).executing != wasOpen)
                boxes += $"{FrameOf(attacker)} ";
        }
        // The box is open from 3 to 6, from 8 to 11 and from 13 to 16. Two loops thus mean two
        // repeats after the first blow, five frames apart, and three hits of 10 leave 70 HP.
        Assert.Equal("3 6 8 11 13 16 ", boxes);
        Assert.Equal(70, victim.curHP);
    }

    /// <summary>
    /// A limit of 0 means no limit: the victim at (2, 0.5) stands about 76 degrees off the front
    /// and is hit with 0, but not with 60.
    /// </summary>
    [Theory]
    [InlineData(0f, 1.5f, 2, 0f, 90)]
    [InlineData(0f, -1.5f, 2, 0f, 100)] // Behind the attacker.
    [InlineData(0f, 1.5f, 1, 0f, 100)] // A friend.
    [InlineData(2f, 0.5f, 2, 0f, 90)]
    [InlineData(2f, 0.5f, 2, 60f, 100)] // Too far to the side.
    [InlineData(0f, 1.5f, 2, 60f, 90)]
    public void A_blow_hits_foes_before_it(float x, float z, int faction, float limitAngle, int hp)
    {
        Player attacker = Add(Self);
        Player victim = Add(2, x, z, faction: faction);
        BlowOf(attacker).limitAngle = limitAngle;
        Begin();
        attacker.ChangeStateByName("Attack01");
        Step(10);
        Assert.Equal(hp, victim.curHP);
    }

    [Fact]
    public void A_box_that_only_tells_hits_nobody()
    {
        Player attacker = Add(Self);
        Player victim = Add(2, z: 1.5f);
        BlowOf(attacker).isTrigger = true;
        attacker.onAttackBoxTriggered += _ => Calls.Add("attacker");
        victim.onAttackBoxTriggered += _ => Calls.Add("victim");
        Begin();
        attacker.ChangeStateByName("Attack01");
        Step(3);
        Assert.Equal("attacker, victim", TakeCalls());
        // Ten more steps show that the damage isn't merely delayed.
        Step(10);
        Assert.Equal(100, victim.curHP);
    }

    [Fact]
    public void Whoever_leaves_an_attack_closes_its_box()
    {
        Player attacker = Add(Self);
        Player victim = Add(2, z: 1.5f);
        Begin();
        attacker.ChangeStateByName("Attack01");
        Step(3);
        var dump = new StringBuilder();
        KvPhysicsManager.instance.DumpBuffer(dump);
        Assert.Contains("[Player1:AttackStateEx:Attack01,", dump.ToString());
        attacker.ChangeStateByName("Idle");
        // No step runs between the change to Idle and this check, so leaving the state itself
        // deals the pending hit and closes the box.
        Assert.Equal((90, false), (victim.curHP, BlowOf(attacker).executing));
        attacker.ChangeStateByName("Attack01");
        Step(4);
        // A box that was closed early must open again in the next attack, which takes the second
        // 10 HP.
        Assert.Equal(80, victim.curHP);
    }

    [Fact]
    public void Whoever_dies_of_a_blow_strikes_no_more()
    {
        Player attacker = Add(Self);
        Player near = Add(2, x: -1f, z: 1.5f);
        Player other = Add(3, x: 1f, z: 1.5f);
        BlowOf(attacker).endFrame = 4;
        // This blow starts in the frame in which the first one ends. The attacker dies while the
        // first box deals its last hits, just before this one would open.
        var next = new AttackInfo { startFrame = 4, boxSize = new(4, 2, 3) };
        ((AttackStateEx)attacker.GetStateByName("Attack01")!).attackInfos = [BlowOf(attacker), next];
        other.onAttacked += _ => attacker.Kill(ignoreDeadState: false);
        Begin();
        attacker.ChangeStateByName("Attack01");
        Step(10);
        Assert.Equal(("Dead", 90, false), (attacker.GetCurrentStateName(), near.curHP, next.executing));
    }

    [Fact]
    public void Blows_allocate_nothing()
    {
        Player attacker = Add(Self);
        Add(2, z: 1.5f, data: "maxHP = 1000000");
        Begin();
        // The first round runs unmeasured, so that whatever is made only once already exists when
        // allocations are counted. The huge HP of the victim keep it alive through all rounds.
        Fight(20);
        Assert.Equal(0, Allocations.Of(() => Fight(20)));

        void Fight(int times)
        {
            for (int i = 0; i < times; i++)
            {
                attacker.ChangeStateByName("Attack01");
                Step(8);
            }
        }
    }

    private static int FrameOf(Player player) => ((AnimationBasedState)player.GetCurrentState()!).curAnimFrame;
}
