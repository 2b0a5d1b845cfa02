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
    [InlineData("Ranger", "ArrowRain", "Dodge", "EagleShot")]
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

    [Fact]
    public void Whoever_runs_on_gets_out_of_an_attack_and_past_a_column()
    {
        World.Open("Glade");
        World.Run(seconds: 0.5f);
        Player self = RoomStatic.GetSelfPlayer()!;
        foreach (Monster monster in World.FindAll<Monster>())
            monster.Kill(ignoreDeadState: false);
        self.transform3D.position = new(3.4f, 0, 2); // The column stands at (3.9, 3.9).
        World.Tap(Key.L);
        World.Input.Press(Key.W);
        World.Run(seconds: 0.5f);
        Assert.Equal("ShieldWall", self.GetCurrentStateName()); // It lasts 0.9 seconds, and strikes after 0.6.
        World.Run(seconds: 0.4f);
        Assert.Equal("Run", self.GetCurrentStateName());
        World.Run(seconds: 0.6f);
        Assert.InRange(self.Transform.Position.z, 4f, 6f);
    }
}
