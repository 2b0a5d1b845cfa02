using Engine;
using Lockstep;

/// <summary>The scene "Summons".</summary>
public class SummonsSceneTests : WorldTest
{
    public SummonsSceneTests()
    {
        World.Open("Summons");
        World.Run(seconds: 0.2f);
    }

    public override void Dispose()
    {
        LockstepManager.Instance!.OnStageCompleted();
        base.Dispose();
        LockstepManager.Room = null;
    }

    private static Monster[] Monsters => [.. RoomStatic.GetFightableCharacters().OfType<Monster>()];

    [Fact]
    public void Helpers_fight_for_the_hero_and_each_wave_follows_the_last()
    {
        Player hero = RoomStatic.GetSelfPlayer()!;
        Monster[] first = Monsters;
        World.Tap(Key.L);
        World.Run(seconds: 0.1f);
        Puppet helper = RoomStatic.GetFightableCharacters().OfType<Puppet>().Single();
        Assert.Equal((hero, hero.faction, 320), (helper.superior, helper.faction, helper.maxHP));

        int helped = 0;
        hero.LockCharacterAI(true);
        helper.onAttacking += _ => helped++;
        World.Run(seconds: 5f);
        Assert.NotEqual(0, helped);
        Assert.True(hero.curHP < hero.maxHP);

        first[0].Kill(ignoreDeadState: false);
        World.Run(seconds: 0.1f);
        Assert.Equal((22, 33), (first[0].attack, first[1].attack)); // The last one is furious.
        first[1].Kill(ignoreDeadState: false);
        World.Run(seconds: 3f);
        Assert.Equal([220, 836, 220], Monsters.Select(monster => monster.maxHP));
        Assert.DoesNotContain(first, monster => monster.IsAlive());
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
    }
}
