/*
 * Spawns one fighter after another through EveryFighter and checks each beside the player, Self,
 * in the scene "Glade". Show is lazy: a fighter is spawned when the loop asks for it and released
 * when the loop asks for the next, so a loop's body, even one that ends in continue, has it alone
 * with the player. What a test does to the player stays, since Clear releases only the others.
 * Most checks put the fighter's name in the message, because one test covers many kinds.
 */
using Engine;
using KvPackSystem;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>What holds for all monsters of the tables, and for the heroes.</summary>
public sealed class EveryFighterTests : StageTest
{
    /// <summary>
    /// Made in the constructor, since it needs the world in which the base class has already opened
    /// the scene.
    /// </summary>
    private readonly EveryFighter fighters;

    public EveryFighterTests()
        : base("Glade")
    {
        // This switches off the monsters of the first wave and registers the heroes under the ids
        // 101 to 103, so it has to come before any call of Show.
        fighters = new(World);
        Self.LockCharacterAI(true);
    }

    /// <summary>
    /// Every projectile attack is started at the origin and its shots are followed for 120 steps,
    /// each compared with its own place one step earlier.
    /// </summary>
    [Fact]
    public void A_shot_flies_above_the_ground()
    {
        HashSet<string> shooters = [];
        Dictionary<GameplayObject, LVector3> places = [];
        foreach (FightableCharacter fighter in fighters.Show())
        foreach (AttackStateEx attack in fighter.fsm!.states.OfType<AttackStateEx>())
        {
            // Attacks without projectiles have nothing to measure, and their fighters must not
            // count as shooters.
            if (attack.projectiles.Length + attack.batchProjectiles.Length == 0)
                continue;
            shooters.Add(EveryFighter.NameOf(fighter));
            // An earlier attack may have moved the fighter, so each one starts from height zero,
            // from which the shots' heights are measured.
            fighter.transform3D.position = LVector3.zero;
            fighter.ChangeStateByName(attack.name);
            for (int frame = 0; frame < 120; frame++)
            {
                World.Step();
                // The dictionary is replaced, not refilled, so the places of the step before
                // remain readable here.
                Dictionary<GameplayObject, LVector3> former = places;
                places = BaseRoom.current!.Projectiles.All.ToDictionary(
                    static shot => shot,
                    static shot => shot.transform3D.position
                );
                foreach ((GameplayObject shot, LVector3 place) in places)
                {
                    // A shot that is new in this step is compared with its own place, so its way
                    // is zero and it only has to be at 0 or higher. One that moves level at height
                    // 1 has to keep to 0.5, while one that sinks from 0.6 to 0.4 passes.
                    LVector3 way = place - former.GetValueOrDefault(shot, place);
                    bool isFlying = way != LVector3.zero && way.y >= 0; // Others lie, or come down.
                    string name =
                        $"{shot.SceneObject.Name} of {EveryFighter.NameOf(fighter)}, {attack.name}, at {place}";
                    Assert.True(place.y >= (isFlying ? LFloat.half : LFloat.zero), name);
                }
            }
        }
        // Without this, the test would also pass if no attack had projectiles. Further shooters
        // are allowed.
        Assert.Superset(new HashSet<string> { "Golem", "ShadeArcher", "ShadeHealer", "Mage", "Ranger" }, shooters);
    }

    /// <summary>
    /// For a collider of height 2 the stars must be between 1.4 and 3, and the sign above both 2
    /// and the stars. The positions are those in the world, so the comparison relies on a fighter
    /// that stands at height zero.
    /// </summary>
    [Fact]
    public void Signs_and_stars_are_above_each_head()
    {
        foreach (FightableCharacter fighter in fighters.Show())
        {
            // AddBuff returns false for whoever doesn't take the effect, and then there are no
            // stars to look for.
            if (!Receive(fighter, "Stun"))
                continue;
            World.Run(seconds: 0.1f);
            float height = Bodies.GetKvCollider(fighter.SceneObject)!.Height.ToFloat();
            float sign = fighter.Transform.Find("HeadFXPivot")!.Position.y;
            var stun = (StatusEffectEx)fighter.statusController!.GetStatusEffect("Stun")!;
            float stars = stun.currentFX!.fxInstance!.Transform.Position.y;
            Assert.True(sign > height && sign > stars, $"{EveryFighter.NameOf(fighter)}'s sign is at {sign}");
            Assert.True(
                stars > 0.7f * height && stars < 1.5f * height,
                $"{EveryFighter.NameOf(fighter)}'s stars are at {stars}"
            );
        }
    }

    /// <summary>He is locked, as before a boss's film.</summary>
    [Fact]
    public void The_player_makes_way_for_whoever_appears_where_he_stands()
    {
        // Null only for the first fighter, when the player hasn't yet been put where someone
        // appears.
        LVector3? place = null;
        foreach (FightableCharacter fighter in fighters.Show())
        {
            fighter.LockCharacterAI(true);
            World.Run(seconds: 1f);
            // Only the distance along the ground counts, and it must be at least the sum of both
            // radii, so that the bodies don't overlap.
            LFloat distance = (fighter.transform3D.position - Self.transform3D.position).ClearY().magnitude;
            string name = EveryFighter.NameOf(fighter);
            Assert.True(place == null || distance >= fighter.bodyLRadius + Self.bodyLRadius, $"{name} at {distance}");
            place = fighter.initialPosition.ClearY(); // The next one's, too.
            // Done after the check, so that the next fighter is spawned on top of the player and
            // has the second above to get clear of him.
            Self.moveAgent!.TeleportSimple(place.Value);
        }
    }

    [Fact]
    public void Whoever_is_stunned_reels_until_it_is_over()
    {
        foreach (FightableCharacter fighter in fighters.Show())
        {
            if (!Receive(fighter, "Stun"))
                continue;
            string name = EveryFighter.NameOf(fighter);
            // The blow lands during the stun, to prove that the reaction to a hit doesn't replace
            // the clip "Stun".
            fighter.damageCom!.OnAttacked(new() { attacker = Self, stateName = "Attack01" }); // Changes nothing.
            var figure = fighter.SceneObject.GetComponentInChildren<ClipPlayer>()!;
            int frames = 0;
            // The effect is looked up before each step and the clip after it, so the clip must
            // still play in the very step in which the effect ends.
            for (; fighter.ContainsStatusEffect("Stun"); frames++)
            {
                World.Step();
                Assert.True(figure.IsPlaying("Stun"), $"{name} stands still after {frames} frames");
            }
            World.Run(seconds: 0.3f);
            // More than 60 frames are demanded because a stun that ended at once would leave the
            // loop with nothing to check.
            Assert.True(frames > 60 && !figure.IsPlaying("Stun"), $"{name} reels on after {frames} frames");
        }
    }

    [Fact]
    public void A_blow_shows_one_spark()
    {
        foreach (FightableCharacter fighter in fighters.Show())
        {
            fighter.LockCharacterAI(true);
            fighter.damageCom!.OnAttacked(
                new()
                {
                    attacker = Self,
                    controller = Self.GetComponent<CharacterAttackController>(),
                    stateName = "Attack01",
                }
            );
            World.Run(seconds: 0.1f);
            int sparks = World
                .FindAll<EffectSequencer>()
                .Count(static effect => effect.SceneObject.Name.StartsWith("FxHit"));
            Assert.True(sparks == 1, $"{EveryFighter.NameOf(fighter)} shows {sparks}");
            // The sparks need time to vanish, or they would be counted for the next fighter, too;
            // Clear alone runs just 0.1 seconds.
            World.Run(seconds: 0.5f);
        }
    }

    [Fact]
    public void Whoever_is_frozen_stops_running()
    {
        foreach (FightableCharacter fighter in fighters.Show())
        {
            if (fighter.GetStateByName("Run") == null)
                continue;
            fighter.ChangeStateByName("Run");
            // No step is made in between, so the effect itself must end the run at once. The name
            // stands before the state only to appear in the message, as EndsWith looks at the end.
            if (Receive(fighter, "Frozen"))
                Assert.EndsWith("Idle", $"{EveryFighter.NameOf(fighter)}: {fighter.GetCurrentStateName()}");
        }
    }

    [Fact]
    public void Monsters_that_are_hit_shy_away_from_majesty()
    {
        // Collected instead of failing at the first, so that the exact exceptions can be compared,
        // in the order of their ids.
        List<string> others = [];
        foreach (FightableCharacter fighter in fighters.Show())
        {
            if (fighter is not Monster)
                continue;
            Receive(Self, "Majesty");
            fighter.damageCom!.OnAttacked(new() { attacker = Self, stateName = "Attack01" });
            bool shies = false;
            // Up to 480 steps, but the loop ends as soon as the monster shies away.
            for (int frame = 0; frame < 60 * 8 && !shies; frame++)
            {
                World.Step();
                shies = fighter.GetCurrentStateName() == "ShyAway";
            }
            if (!shies)
                others.Add(EveryFighter.NameOf(fighter));
        }
        Assert.Equal(["CrownThief", "Barricade"], others); // One runs away by itself, the other can't.
    }

    [Fact]
    public void No_monster_stands_idle_until_the_player_comes()
    {
        Self.transform3D.position = new(0, 0, -15);
        foreach (FightableCharacter fighter in fighters.Show())
        {
            if (fighter is not Monster || EveryFighter.NameOf(fighter) is "Barricade" or "Squire") // Squires wait for commands.
                continue;
            int idle = 0;
            for (int frame = 0; frame < 60 * 15; frame++)
            {
                World.Step();
                // Counts idle steps in a row: 299 are allowed, and any other state sets the count
                // back to 0.
                idle = fighter.GetCurrentStateName() == "Idle" ? idle + 1 : 0;
                Assert.True(idle < 60 * 5, EveryFighter.NameOf(fighter));
            }
        }
    }

    [Fact]
    public void A_golem_keeps_its_new_attack_for_the_end_of_its_roar()
    {
        // First stops the enumeration at the golem, so Show never gets to release it and it stays
        // for the rest of the test.
        FightableCharacter golem = fighters.Show().First(static fighter => EveryFighter.NameOf(fighter) == "Golem");
        HashSet<string> states = [];
        for (int frame = 0; frame < 60 * 40; frame++)
        {
            // Refilled before each of the 2400 steps, so that the player lasts long enough for the
            // golem to show its usual attacks.
            Self.curHP = Self.maxHP;
            World.Step();
            states.Add(golem.GetCurrentStateName());
        }
        Assert.Contains("StoneFist", states);
        Assert.DoesNotContain("Earthquake", states);
        // Half of its HP makes it roar. The new attack was ruled out above, so its appearance now
        // must come from this.
        golem.curHP = golem.maxHP / 2;
        WaitUntil(() => golem.GetCurrentStateName() == "Roar");
        World.Run(seconds: 2f);
        Assert.Equal("Earthquake", golem.GetCurrentStateName());
    }

    [Fact]
    public void Comets_hit_all_sizes()
    {
        Self.transform3D.position = LVector3.zero;
        foreach (FightableCharacter fighter in fighters.Show())
        {
            fighter.LockCharacterAI(true);
            fighter.transform3D.position = new(0, 0, 4);
            Receive(Self, "Comets");
            // Ends with the first HP lost, or after 240 steps, in which case the check below
            // fails.
            for (int frame = 0; frame < 60 * 4 && fighter.curHP == fighter.maxHP; frame++)
                World.Step();
            Assert.True(fighter.curHP < fighter.maxHP, EveryFighter.NameOf(fighter));
            // The effect is on the player, where Clear would leave it, and the next fighter is to
            // be hit by comets of its own turn.
            Self.RemoveStatusEffect("Comets");
        }
    }

    [Fact]
    public void Whoever_is_frozen_behind_his_shield_has_no_protection()
    {
        FightableCharacter guard = fighters
            .Show()
            .First(static fighter => EveryFighter.NameOf(fighter) == "ShadeGuard");
        // Gives the HP lost by one blow. They are read right after the call, without a step, so
        // nothing else can add to them.
        int Strike()
        {
            int before = guard.curHP;
            guard.damageCom!.OnAttacked(new() { attacker = Self, stateName = "Attack01" });
            return before - guard.curHP;
        }
        // Facing the player, he has the shield towards the blow.
        guard.moveAgent!.LookTo(Self.transform3D.position - guard.transform3D.position);
        int usual = Strike();
        guard.ChangeStateByName("Guard");
        World.Run(seconds: 0.2f);
        int covered = Strike();
        Receive(guard, "Frozen");
        // The last blow is struck while the tuple is built, after the freeze. If a usual blow
        // takes 20 and a covered one 8, this one must take 20 again.
        Assert.Equal((true, usual), (covered < usual, Strike()));
    }

    /// <summary>
    /// Gives the effect at level 1 and tells whether it was taken, which some callers use to skip a
    /// fighter.
    /// </summary>
    private static bool Receive(FightableCharacter fighter, string effect) =>
        fighter.AddBuff(effect, 1, BuffType.None, null, null, loosely: false);
}
