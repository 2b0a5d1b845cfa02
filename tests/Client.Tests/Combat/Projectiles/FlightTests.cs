/*
 * Launches projectiles built from short texts by Shell and checks their path, their hits and their
 * way back to the pool. Launch puts one into the battle, Step moves it, and Flying lists those
 * under way. Positions are compared after a counted number of steps of 0.05 seconds, often as raw
 * values with 10000 to the unit. Several tests launch again after an end, because a pooled
 * projectile is used anew and must not carry anything over.
 */
using Engine;
using Lockstep.Math;

/// <summary>How projectiles move, hit and end.</summary>
public class FlightTests : ProjectileTest
{
    [Fact]
    public void An_arrow_flies_for_its_time_and_leaves_in_the_step_of_its_death()
    {
        Player archer = Add(Self);
        Begin();
        Projectile arrow = Launch(Shell(""" "speed": 10, "acceleration": 2, "duration": 1 """), archer);
        Projectile behind = Launch(Shell(""" "speed": 10, "duration": 5 """), archer);
        Step(20);
        // The speed grows before each move: the sum of 0.05 * (10 + 0.1 * k) for k from 1 to 20 is
        // 11.05, not the 11 of the exact formula.
        Assert.Equal(110500, arrow.transform3D.position.z.RawValue);
        Step();
        Assert.Equal((110500, 2), (arrow.transform3D.position.z.RawValue, Flying.Count));
        Step();
        Assert.Same(behind, Assert.Single(Flying));
        // This is 22 steps of 0.5. Had the removal of the arrow before it in the list made it miss
        // a step, it would be at 10.5.
        Assert.Equal(110000, behind.transform3D.position.z.RawValue);
        Assert.False(arrow.SceneObject.ActiveInHierarchy);
        Assert.False(arrow.IsDestroy);
    }

    /// <summary>
    /// At speed 20 a step covers 1. The victim is 5 away at (4, 3), so one step towards it ends at
    /// (0.8, 0.6), while the modes that attach or place are there at once.
    /// </summary>
    [Theory]
    [InlineData("MoveForward", 0f, 1f)]
    [InlineData("FollowTarget", 0.8f, 0.6f)]
    [InlineData("MoveForwardToTarget", 0.8f, 0.6f)]
    [InlineData("MoveForwardToTargetInitPos", 0.8f, 0.6f)]
    [InlineData("AttachToTarget", 4f, 3f)]
    [InlineData("AttachToTargetOnce", 4f, 3f)]
    [InlineData("PlaceToTargetInitPos", 4f, 3f)]
    [InlineData("AttachToOwner", 0f, 0f)]
    public void Each_mode_leads_where_it_says(string mode, float x, float z)
    {
        Player archer = Add(Self);
        Player victim = Add(2, 4f, 3f);
        Begin();
        Projectile shot = Launch(Shell($""" "speed": 20, "duration": 1, "moveMode": "{mode}" """), archer, victim);
        Step();
        Assert.Equal(x, shot.transform3D.position.x.ToFloat(), 0.01f);
        Assert.Equal(z, shot.transform3D.position.z.ToFloat(), 0.01f);
    }

    [Theory]
    [InlineData("MoveForwardToTarget")]
    [InlineData("MoveForwardToTargetInitPos")]
    public void Whoever_is_exactly_below_is_hit_from_above(string mode)
    {
        Player archer = Add(Self);
        Player victim = Add(2);
        // The way to the victim points straight down and has no horizontal part to take a heading
        // from. Four steps of 1 lead from 8 to 4.
        archer.transform3D.position = LVector3.up * 8;
        Begin();
        Projectile shot = Launch(Shell($""" "speed": 20, "duration": 1, "moveMode": "{mode}" """), archer, victim);
        Step(4);
        Assert.Equal(4f, shot.transform3D.position.y.ToFloat(), 0.02f);
    }

    [Fact]
    public void A_blade_comes_back_to_whoever_threw_it()
    {
        Player thrower = Add(Self);
        Begin();
        SceneObject blade = Shell(
            """ "speed": 10, "duration": 0.4 """,
            more: """
            "StateEndTrigger turn": { "transitionState": ".:Return" },
            "ProjectileState Return": { "name": "Return", "moveMode": "FollowOwner", "speed": 10, "duration": 9, "triggers": [".:over"] },
            """,
            trigger: "turn"
        );
        Projectile thrown = Launch(blade, thrower);
        Step(8);
        Assert.Equal(4f, thrown.transform3D.position.z.ToFloat(), 0.01f);
        // The way back is now the root of 20, about 4.47, or nine steps of 0.5. So the blade is
        // still returning after seven steps and gone after thirteen, long before the 9 seconds of
        // its state are over.
        thrower.transform3D.position = new LVector3(2, 0, 0);
        Step(7);
        Assert.Equal("Return", thrown.fsm!.currentState!.name);
        Step(6);
        Assert.Empty(Flying);
    }

    /// <summary>
    /// The first arrow carries 100 * 1.5 = 150 and the name "Skill01", although the archer is idle
    /// again before it lands. The second is launched without the enhancement and costs 100.
    /// </summary>
    [Fact]
    public void A_hit_counts_for_the_state_that_launched_it_with_the_strength_of_that_moment()
    {
        Player archer = Add(Self, data: "attack = 100");
        Player victim = Add(2, z: 3f, data: "maxHP = 1000");
        Begin();
        archer.ChangeStateByName("Skill01");
        archer.AddAttackingEnhancement(new() { attackEnh = 0.5f });
        SceneObject arrow = Shell(
            """ "speed": 10, "duration": 2, "attackInfos": [{ "endTime": 2, "attackLockedOpponentOnce": false }] """
        );
        victim.onAttacked += context => Calls.Add($"{context.opponentState} {victim.curHP}");
        Launch(arrow, archer);
        archer.ChangeStateByName("Idle");
        Launch(arrow, archer);
        Step(20);
        Assert.Equal("Skill01 850, Idle 750", TakeCalls());
    }

    [Fact]
    public void Windows_open_and_close_by_the_seconds_of_the_state()
    {
        Player archer = Add(Self);
        Begin();
        Projectile shot = Launch(
            Shell(
                """
                "duration": 1.2, "attackInfos": [
                    { "startTime": 0.1, "endTime": 0.2, "loopIntervalTime": 0.3, "loopEndTime": 0.5 },
                    { "startTime": 0, "endTime": 0.05 }]
                """
            ),
            archer
        );
        ProjectileAttackInfo[] windows = FlightOf<ProjectileState>(shot).attackInfos;
        string open = "";
        for (int i = 1; i <= 24; i++)
        {
            Step();
            open += windows[0].executing ? "x" : ".";
            // A window that should close in the step in which it opens stays open until the state ends.
            Assert.True(windows[1].executing);
        }
        // The window opens at 0.1 seconds, which is step 2, and closes at 0.2, step 4. It opens
        // again 0.3 after its start, at step 8, and closes at step 10. A third opening at 0.7
        // would lie beyond the loop's end of 0.5.
        Assert.Equal(".xx....xx...............", open);
        Step(2);
        Assert.False(windows[1].executing);
    }

    /// <summary>
    /// A trigger ends the arrow only if the layer is in the mask and a player touched isn't a
    /// friend. The fifth row shows that a mask of "Player" covers "SelfPlayer" too.
    /// </summary>
    [Theory]
    [InlineData("Wall", "Wall", 0, true)]
    [InlineData("Wall", "Ground", 0, false)]
    [InlineData("Monster", "Player, Wall", 2, false)]
    [InlineData("Player", "Player, Wall", 2, true)]
    [InlineData("SelfPlayer", "Player", 2, true)]
    [InlineData("Player", "Player", Self, false)] // A friend.
    public void What_it_touches_may_end_it(string layer, string mask, int faction, bool ends)
    {
        Player archer = Add(Self);
        if (faction == 0)
            AddWall(layer, z: 3f);
        else
            Add(2, z: 3f, faction: faction).SceneObject.Layer = Layers.Find(layer);
        Begin();
        SceneObject arrow = Shell(
            """
            "speed": 10, "duration": 5,
            "attackInfos": [{ "endTime": 5, "attackLockedOpponentOnce": false }]
            """,
            more: $$""" "CollisionControllerTrigger hit": { "collisionMask": "{{mask}}", "transitionState": ".:Dead" }, """,
            trigger: "hit"
        );
        Launch(arrow, archer);
        // In 15 steps the arrow flies 7.5, well past the target at 3, while its 5 seconds would
        // take 100 steps, so only the contact can end it.
        Step(15);
        Assert.Equal(ends ? 0 : 1, Flying.Count);
        // The contacts of the first projectile don't count for the next one.
        Launch(arrow, archer);
        Step();
        Assert.Equal(ends ? 1 : 2, Flying.Count);
    }

    [Fact]
    public void Nothing_of_a_life_reaches_the_next()
    {
        Player archer = Add(Self);
        Begin();
        SceneObject arrow = Shell(""" "speed": 10, "duration": 5, "attackInfos": [{ "endTime": 5 }] """);
        Projectile first = Launch(arrow, archer);
        Step(3);
        first.IsDestroy = true;
        archer.ClearProjectiles();
        Assert.Empty(Flying);
        // Despawns a projectile that the room still lists.
        World.Pools.Find(PoolKey.PROJECTILE)!.Despawn(Launch(arrow, archer).SceneObject);
        Step();
        Projectile second = Launch(arrow, archer);
        Assert.Same(first, second);
        Step(3);
        Assert.Same(second, Assert.Single(Flying));
        // Three steps of 0.5 make 1.5, so the new flight starts from the archer and at full speed.
        Assert.Equal(15000, second.transform3D.position.z.RawValue);
        Assert.True(FlightOf<ProjectileState>(second).attackInfos[0].executing);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Each_launch_has_a_number_that_all_clients_share(int preloaded)
    {
        Player archer = Add(Self);
        Begin();
        SceneObject arrow = Shell(""" "speed": 10, "duration": 5 """);
        // Numbers must follow the launches and not the creation of objects, since the count of
        // warmed objects would otherwise shift them. Reuse gives a new number as well.
        World.Pools.Find(PoolKey.PROJECTILE)!.Warm(arrow, preloaded);
        Assert.Equal(0, Launch(arrow, archer).objID);
        archer.ClearProjectiles();
        Assert.Equal(1, Launch(arrow, archer).objID);
        Assert.Equal(2, Launch(arrow, archer).objID);
    }

    /// <summary>
    /// The first window closes at 0.1 seconds, just when the second is due. The hit on the last
    /// victim clears the projectiles within that step, so the second window must stay shut. The 90
    /// HP show that this victim was hit only once.
    /// </summary>
    [Fact]
    public void Nothing_begins_after_the_hit_that_ends_it_all()
    {
        Player archer = Add(Self);
        Player[] victims = [Add(2, z: 0.4f), Add(3, x: 0.3f), Add(4, x: -0.3f)];
        Begin();
        SceneObject shell = Shell(
            """
            "duration": 9, "attackInfos": [
              { "endTime": 0.1, "boxSize": [1, 1, 1], "attackLockedOpponentOnce": false },
              { "startTime": 0.1, "endTime": 9 }
            ]
            """
        );
        victims[2].onAttacked += _ => archer.ClearProjectiles();
        Projectile shot = Launch(shell, archer);
        Step(3);
        Assert.Equal(90, victims[2].curHP);
        Assert.Empty(Flying);
        Assert.False(FlightOf<ProjectileState>(shot).attackInfos[1].executing);
    }

    [Fact]
    public void The_last_hit_of_a_projectile_may_take_all_away()
    {
        Player archer = Add(Self);
        Player[] victims = [Add(2, z: 0.4f), Add(3, x: 0.3f), Add(4, x: -0.3f)];
        Begin();
        SceneObject arrow = Shell(
            """ "duration": 0.05, "attackInfos": [{ "endTime": 9, "boxSize": [1, 1, 1], "attackLockedOpponentOnce": false }] """
        );
        // Each arrow hits one victim per step, and at its end all remaining ones.
        victims[2].onAttacked += _ => archer.ClearProjectiles();
        Projectile[] first = [Launch(arrow, archer), Launch(arrow, archer)];
        Step(3);
        // Each victim is hit once by both arrows, 100 - 2 * 10, even though a hit clears all
        // projectiles while the arrows are ending.
        Assert.Equal((80, 80, 80), (victims[0].curHP, victims[1].curHP, victims[2].curHP));
        Assert.Empty(Flying);
        // Both objects come back, each once. Had one been returned to the pool twice, the two
        // launches would share it and the sets would differ.
        Assert.Equal(first.ToHashSet(), [Launch(arrow, archer), Launch(arrow, archer)]);
        Step();
        Assert.Equal(2, Flying.Count);
    }

    [Fact]
    public void Projectiles_fly_without_allocating()
    {
        Player archer = Add(Self);
        Player victim = Add(2, z: 30f);
        Begin();
        SceneObject arrow = Shell(
            """ "speed": 1, "duration": 1000, "moveMode": "FollowTarget", "attackInfos": [{ "endTime": 1000 }] """
        );
        for (int i = 0; i < 10; i++)
            Launch(arrow, archer, victim);
        // The first 50 steps let lists and caches grow to their size before the count starts. At
        // speed 1 the arrows cover only 5 of the 30 to the victim in all 100 steps, so no hit
        // falls into the measured time.
        Step(50);
        Assert.Equal(0, Allocations.Of(() => Step(50)));
    }
}
