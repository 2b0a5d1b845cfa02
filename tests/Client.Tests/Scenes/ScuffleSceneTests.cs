/*
 * Lets the hero of the scene "Scuffle" strike another fighter twice and follows the wounds, the
 * glow, the health bar, the death and the replacement. The constructor opens the scene anew for
 * each test and keeps its room, from which the fighters are taken. Dispose clears the static room
 * and the physics, which would outlive the world.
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
        // The hero is known by his 150 health points.
        FightableCharacter hero = room.GetFightableCharacters().Find(fighter => fighter.maxHP == 150)!;
        FightableCharacter victim = room.GetFightableCharacters().Find(fighter => fighter != hero)!;
        Material skin = victim.materials[0];
        Color own = skin.GetColor("_GlowColor");
        // Each shove takes 20, so 30 leaves 10 after the first and death after the second.
        victim.curHP = 30;
        Shove();
        Assert.Equal(10, victim.curHP);
        Assert.NotEqual(own, skin.GetColor("_GlowColor"));
        Assert.Contains(World.FindAll<UIAnimatedSlider>(), bar => bar.value == 10f / 60f);

        World.Run(seconds: 0.6f);
        Assert.Equal(own, skin.GetColor("_GlowColor"));
        Shove();
        Assert.Equal((true, "Dead"), (victim.isDead, victim.GetCurrentStateName()));
        World.Run(seconds: 3f);
        // The dead fighter has been replaced, so six living ones remain.
        Assert.Equal(6, room.GetFightableCharacters().Count);
        Assert.All(room.GetFightableCharacters(), fighter => Assert.True(fighter.curHP > 0));
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);

        void Shove()
        {
            // Both are placed one unit apart before every shove, as they may have moved.
            victim.moveAgent!.TeleportSimple(new(5, 0, 3));
            hero.moveAgent!.TeleportSimple(new(4, 0, 3));
            hero.moveAgent.LookAt(victim.transform3D);
            int hp = victim.curHP;
            World.Input.Press(Key.Space);
            // Waits at most 60 frames for the blow to land.
            for (int frame = 0; frame < 60 && victim.curHP == hp; frame++)
                World.Step();
            World.Input.Release(Key.Space);
        }
    }
}
