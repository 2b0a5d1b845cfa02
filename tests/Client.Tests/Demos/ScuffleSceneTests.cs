/*
 * Lets the fighters of the scene "Scuffle" meet at chosen places and checks damage, glow, death,
 * replacement and bracing. The constructor opens the scene and runs it briefly before it looks up
 * the room, from which both tests take their fighters. The local functions Shove and Meet bring
 * two fighters together by teleport and then let the simulation run. Dispose clears the static
 * room and the physics, which would otherwise outlive the world.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;

/// <summary>The scene "Scuffle".</summary>
public class ScuffleSceneTests : WorldTest
{
    private readonly ScuffleRoom room;

    public ScuffleSceneTests()
    {
        World.Open("Scuffle");
        World.Run(seconds: 0.1f);
        room = World.FindFirst<ScuffleRoom>()!;
    }

    public override void Dispose()
    {
        base.Dispose();
        LockstepManager.Room = null;
        KvPhysicsManager.instance.Clear();
    }

    [Fact]
    public void A_shove_hurts_lights_up_and_kills_and_the_pool_sends_the_next_one()
    {
        // Fighters are told apart by their data: the hero is the one with 150 maximum health.
        FightableCharacter hero = room.GetFightableCharacters().Find(fighter => fighter.maxHP == 150)!;
        FightableCharacter victim = room.GetFightableCharacters().Find(fighter => fighter != hero)!;
        Material skin = victim.materials[0];
        Color own = skin.GetColor("_GlowColor");
        // A shove takes 20, so the first leaves 10 and the second kills.
        victim.curHP = 30;
        Shove();
        Assert.Equal(10, victim.curHP);
        Assert.NotEqual(own, skin.GetColor("_GlowColor"));
        // A health bar holds a share and not points, here 10 of 60.
        Assert.Contains(World.FindAll<UIAnimatedSlider>(), bar => bar.value == 10f / 60f);

        World.Run(seconds: 0.6f);
        Assert.Equal(own, skin.GetColor("_GlowColor"));
        Shove();
        Assert.Equal((true, "Dead"), (victim.isDead, victim.GetCurrentStateName()));
        World.Run(seconds: 3f);
        Assert.Equal(6, room.GetFightableCharacters().Count);
        Assert.All(room.GetFightableCharacters(), fighter => Assert.True(fighter.curHP > 0));
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);

        void Shove()
        {
            // The hero stands one unit from the victim and is turned towards it, so that the shove
            // can reach.
            victim.moveAgent!.TeleportSimple(new(5, 0, 3));
            hero.moveAgent!.TeleportSimple(new(4, 0, 3));
            hero.moveAgent.LookAt(victim.transform3D);
            int hp = victim.curHP;
            World.Input.Press(Key.Space);
            // Stops at the first loss of health, so that one call lands one blow, and gives up
            // after 60 steps if nothing hits.
            for (int frame = 0; frame < 60 && victim.curHP == hp; frame++)
                World.Step();
            World.Input.Release(Key.Space);
        }
    }

    [Fact]
    public void The_trolls_stamp_throws_whoever_does_not_brace_himself()
    {
        FightableCharacter hero = room.GetFightableCharacters().Find(fighter => fighter.maxHP == 150)!;
        FightableCharacter troll = room.GetFightableCharacters()
            .Find(fighter => fighter.GetStateByName("Roar") != null)!;
        var seen = new HashSet<string>();
        room.GetFightableCharacters().ForEach(fighter => fighter.fsm!.onStateChanged += (now, _) => seen.Add(now.name));
        Assert.Equal("Thrown Idle", Meet());
        // No key has been pressed yet, so this comes from a fighter that braces by itself.
        Assert.Contains("Brace", seen);
        World.Input.Press(Key.LeftShift);
        // An empty string means that the hero changed no state during the stamp. As he is in
        // "Brace" afterwards, he was in it from the beginning.
        Assert.Equal("", Meet());
        Assert.Equal("Brace", hero.GetCurrentStateName());
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);

        // What the hero does from the next roar to the end of the stamp, standing beside the troll.
        string Meet()
        {
            for (float time = 0f; troll.GetCurrentStateName() != "Roar"; time += 0.05f)
            {
                // Fails after 15 s without a roar, where the loop would otherwise run on forever.
                Assert.True(time < 15f);
                World.Run(seconds: 0.05f);
            }
            hero.moveAgent!.TeleportSimple(troll.transform3D.position + new Lockstep.Math.LVector3(1, 0, 0));
            var states = new List<string>();
            // Noted only from here on, so that what the hero did while waiting for the roar stays
            // out of the result.
            hero.fsm!.onStateChanged += Note;
            World.Run(seconds: 3.2f);
            hero.fsm.onStateChanged -= Note;
            return string.Join(' ', states);

            void Note(BaseState now, BaseState? before) => states.Add(now.name);
        }
    }
}
