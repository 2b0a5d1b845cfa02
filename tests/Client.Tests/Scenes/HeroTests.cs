using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>Those whom one can play, in the scene "Glade".</summary>
public sealed class HeroTests : WorldTest
{
    public override void Dispose()
    {
        Room.current?.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    [Theory]
    [InlineData("Knight", "Whirlwind", "ShieldWall", "ShieldRush")]
    [InlineData("Mage", "FrostRing", "Meteor", "Blink")]
    [InlineData("Ranger", "ArrowRain", "WindStep", "EagleShot")]
    public void Each_key_casts_its_skill_and_lets_it_rest(string hero, string first, string second, string third)
    {
        World.Open("Glade");
        World.Run(seconds: 0.1f);
        LuaManager.Launch().DoString<object?>($"require('Server').player().hero = '{hero}'", "test");
        World.FindFirst<ScriptedStage>()!.PlayAgain();
        World.Run(seconds: 0.5f);
        Player self = RoomStatic.GetSelfPlayer()!;
        foreach ((Key key, string skill) in ((Key, string)[])[(Key.K, first), (Key.L, second), (Key.I, third)])
        {
            self.curHP = self.maxHP;
            self.ChangeToIdleState(force: true);
            World.Tap(key);
            World.Run(seconds: 0.12f);
            Assert.Equal(skill, self.GetCurrentStateName());
            Assert.True(
                self.cooldown.GetSkillCooldownDataBySkillID(SkillDataManager.GetSkillID(skill, self))!.cdTime > 0
            );
            World.Run(seconds: 1.2f);
        }
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }
}
