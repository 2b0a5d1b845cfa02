/*
 * Measures the gifts by stepping the world until something changes, then comparing the HP, the
 * time or the number of comets with the values for the level. Level 0 stands for no gift and gives
 * the value to compare with. Each test gives the gift first, through Receive, so that it already
 * works when the measuring begins.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>What the effects that shrines offer do at their levels, for the knight of the scene "Buffs".</summary>
public sealed class GiftTests : WorldTest
{
    private readonly Player hero;

    public GiftTests()
    {
        World.Open("Buffs");
        World.Run(seconds: 0.1f);
        hero = World.Find("Hero")!.GetComponent<Player>()!;
    }

    public override void Dispose()
    {
        base.Dispose();
        // The room is static and would otherwise be left to the tests that follow.
        LockstepManager.Room = null;
    }

    /// <param name="lost">HP, by one blow of the troll.</param>
    [Theory]
    [InlineData(0, 90)]
    [InlineData(1, 63)]
    [InlineData(5, 52)]
    public void Whoever_is_blessed_loses_less_by_a_blow(int level, int lost)
    {
        Receive("Blessing", level);
        // The troll strikes by itself, so the test only waits for the first loss. It is 90 without
        // the gift and 63, or 70 % of that, at level 1.
        Patience.Until(() => hero.curHP < hero.maxHP, () => World.Step());
        Assert.Equal(lost, hero.maxHP - hero.curHP);
    }

    /// <param name="haste">How many times sooner.</param>
    [Theory]
    [InlineData(0, 1f)]
    [InlineData(1, 1.5f)]
    [InlineData(5, 1.7f)]
    public void With_a_clear_mind_skills_are_ready_sooner(int level, float haste)
    {
        Receive("Clarity", level);
        SkillInitiativeData skill = KnownSkills.On(0, hero);
        hero.ChangeStateByName(skill.stateName);
        LFloat start = LockstepManager.Time;
        CooldownStatus.SkillCooldownData rest = hero.cooldown.GetSkillCooldownData(skill)!;
        // Makes sure that the skill is really resting, or the wait below would end at once.
        Assert.False(rest.IsCastable());
        Patience.Until(rest.IsCastable, () => World.Step());
        // A skill that rests for 6 seconds must be ready after 4 at a haste of 1.5, give or take
        // 0.1.
        Assert.Equal(skill.cdTime.ToFloat() / haste, (LockstepManager.Time - start).ToFloat(), 0.1f);
    }

    [Theory]
    [InlineData("Comets", 1, 15f, 8)]
    [InlineData("Comets", 5, 21f, 11)]
    [InlineData("Majesty", 1, 15f, 0)]
    [InlineData("Majesty", 5, 21f, 0)]
    [InlineData("Splinters", 1, 15f, 0)]
    [InlineData("Splinters", 5, 21f, 0)]
    public void Gifts_of_a_higher_level_last_longer(string gift, int level, float seconds, int comets)
    {
        int launched = 0;
        Projectile[] flying = [];
        Receive(gift, level);
        LFloat start = LockstepManager.Time;
        Patience.Until(
            () => !hero.ContainsStatusEffect(gift),
            () =>
            {
                World.Step();
                Projectile[] before = flying;
                flying =
                [
                    .. World.FindAll<Projectile>().Where(static shot => shot.SceneObject.Name.StartsWith("Comet")),
                ];
                // Only comets that weren't there one step earlier count, so each is counted once
                // in its flight: after {a, b}, the set {b, c} adds 1.
                launched += flying.Except(before).Count();
            }
        );
        Assert.Equal(seconds, (LockstepManager.Time - start).ToFloat(), 0.1f);
        Assert.Equal(comets, launched);
    }

    private void Receive(string gift, int level)
    {
        // Level 0 leaves the hero as he is. For others, a gift that isn't taken fails here and not
        // in a later, misleading comparison.
        if (level > 0)
            Assert.True(hero.AddBuff(gift, level, BuffType.None, null, null, loosely: false));
    }
}
