/*
 * Measures how many steps a skill needs until it can be cast again, and checks how hits are turned
 * into stored casts. The first test sets the bonuses and registers the skill with the player
 * before casting it, then counts steps of 0.05 seconds.
 */
using Engine;
using Lockstep.Math;
using SkillCooldownData = CooldownStatus.SkillCooldownData;

/// <summary>The cooldowns of skills, and casts that are earned by hits.</summary>
public class CooldownTests : DuelTest
{
    /// <summary>
    /// Shared by all rows, so each one sets cdAdjustable before it uses the skill.
    /// </summary>
    private static readonly SkillInitiativeData skill = new() { skillID = 7, cdTime = 8 };

    /// <summary>
    /// The bonus shortens the 8 seconds and recovery speeds them up: 8 * 0.75 / 1.5 is 4 seconds,
    /// or 80 steps. Without adjustment the bonus is ignored, and 8 / 1.5 takes 107 steps, rounded
    /// up. A bonus above 1 leaves no cooldown.
    /// </summary>
    [Theory]
    [InlineData(true, 0.25f, 0.5f, 80)]
    [InlineData(false, 0.25f, 0.5f, 107)]
    [InlineData(true, 1.5f, 0f, 0)]
    [InlineData(true, 0f, 1f, 80)]
    public void A_skill_is_ready_after_its_rest(bool isAdjustable, float bonus, float recovery, int steps)
    {
        Player player = Add(Self);
        Player other = Add(2, x: 5f);
        player.cdTimeBonus = bonus;
        player.RegisterEnhancement("test", new() { skillCDRecEnh = recovery });
        skill.cdAdjustable = isAdjustable;
        player.cooldown.SetupSkillCoolDownData(skill);
        Begin();
        player.cooldown.OnCastSkill(skill);
        player.LockCharacter(true);
        // The cooldown stands still while the player is locked; otherwise the first row would need
        // 75 steps.
        Step(5);
        player.LockCharacter(false);
        Assert.Equal(
            steps,
            Patience.Until(() => player.cooldown.GetSkillCooldownData(skill)!.IsCastable(), () => Step())
        );
        Assert.Null(other.cooldown.GetSkillCooldownData(skill));
    }

    [Fact]
    public void Hits_earn_casts_up_to_a_full_store()
    {
        var data = new SkillCooldownData
        {
            hitsRequirement = 1,
            maxStoreTimes = 2,
            maxHitsValue = 10,
        };
        Assert.False(data.IsCastable());
        // Every 10 points earn a cast, so 25 fill the store of 2, and the 5 left over are dropped.
        data.IncreaseHitValue(25);
        Assert.Equal((2, LFloat.zero), (data.storeTimes, data.hitsValue));
        data.OnCast(null);
        Assert.True(data.IsCastable());
        data.maxHitsValue = 0;
        data.IncreaseHitValue(25); // A maximum of 0 earns no casts, and mustn't cause an endless loop.
        Assert.Equal(1, data.storeTimes);
    }
}
