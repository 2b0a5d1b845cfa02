/*
 * Plays the heroes through simulated keys, mouse moves and time, and checks which state they
 * reach, whom their skills hit and where they end up. Most tests begin with Enter or EnterAlone:
 * these open "Glade", let Choose write the hero and possibly one skill into the Lua tables,
 * restart the stage and return the player. EnterAlone also switches the stage's monsters off, and
 * tests that need targets switch some back on. Expected states and skills come from KnownSkills,
 * and waits of unknown length go through Patience.Until. The room and the player's ID are static,
 * so Dispose resets them between tests.
 */
using Engine;
using KvPackSystem;
using Lockstep;
using Lockstep.Math;

/// <summary>The playable heroes, in the scenes "Glade" and "Duel".</summary>
public sealed class HeroTests : WorldTest
{
    private static readonly Key[] skillKeys = [Key.K, Key.L, Key.I];

    /// <summary>
    /// The room, the lockstep room and the player's ID are static and outlive the world of one
    /// test. Without the reset the next test would start with the values of this one.
    /// </summary>
    public override void Dispose()
    {
        Room.current?.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    [Theory]
    [InlineData("Knight", "Sword")]
    [InlineData("Mage", "Staff")]
    [InlineData("Ranger", "Bow")]
    public void Each_key_casts_its_skill_and_lets_it_rest(string hero, string weapon)
    {
        Player self = Enter(hero);
        // The attack button is the same object for all three heroes' rows; only the sprite on its
        // "Icon" tells which weapon is meant.
        SceneObject strike = PlayerController.Instance!.curAttackJoystick!.SceneObject;
        Assert.Equal(weapon, strike.FindDescendant("Icon")!.GetComponent<Sprite>()!.SpriteName);
        foreach ((int slot, Key key) in skillKeys.Index())
        {
            SkillInitiativeData skill = KnownSkills.On(slot, self);
            // Enter leaves the monsters active, so the hero may be hurt or still busy after the
            // previous key. Full health and a forced idle state give each key the same start.
            self.curHP = self.maxHP;
            self.ChangeToIdleState(force: true);
            World.Tap(key);
            // Long enough for the skill to begin, and short enough that its state has not ended
            // when it is read.
            World.Run(seconds: 0.12f);
            Assert.Equal(skill.stateName, self.GetCurrentStateName());
            Assert.True(self.cooldown.GetSkillCooldownData(skill)!.cdTime > 0);
            // Lets the skill run out before the next key is tapped.
            World.Run(seconds: 1.2f);
        }
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Theory]
    [InlineData("Knight", "Whirlwind", "Knocked")]
    [InlineData("Mage", "FrostRing", "Frozen")]
    [InlineData("Ranger", "ArrowRain", "Hurt")]
    public void Everybody_trains_as_himself(string hero, string skill, string answer)
    {
        // The hero and his skill are written while "Shrine" is open, and "Duel" is opened only
        // afterwards, so the duel begins with the changed tables.
        World.Open("Shrine");
        Choose(hero, Key.K, skill);
        World.Unload(World.Scenes[^1]);
        World.Open("Duel");
        World.Run(seconds: 0.8f);
        World.Tap(Key.K);
        var partner = World.Find("Troll")!.GetComponent<Player>()!;
        HashSet<string> states = [];
        // The skill and the answer to it come at different moments and may be short, so the states
        // of both fighters are gathered after every one of the 90 steps instead of being read once
        // at the end.
        for (int i = 0; i < 90; i++)
        {
            World.Step();
            states.UnionWith([RoomStatic.GetSelfPlayer()!.GetCurrentStateName(), partner.GetCurrentStateName()]);
            // Being frozen is also looked up as a status effect, so it counts whatever state the
            // partner is in at that step.
            if (partner.ContainsStatusEffect("Frozen"))
                states.Add("Frozen");
        }
        // The first set must be contained in the second, and further states do no harm. For the
        // Knight both "Whirlwind" and "Knocked" must have been seen.
        Assert.Superset(new HashSet<string> { skill, answer }, states);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    /// <summary>J is held all the time.</summary>
    [Theory]
    [InlineData("Knight")]
    [InlineData("Mage")]
    [InlineData("Ranger")]
    public void A_tap_in_any_blow_casts_its_skill_next(string hero)
    {
        Player self = EnterAlone(hero);
        string skill = KnownSkills.On(0, self).stateName;
        World.Input.Press(Key.J);
        // The skill on K is left out, because the wait below ends when the state differs from the
        // blow, which could not show a change from the skill to itself.
        foreach (string blow in KnownSkills.StatesOf(self).Except([skill]))
        {
            // Frames of a thirtieth of a second: the tap comes 0, 0.1 or 0.2 seconds after the
            // blow has begun.
            foreach (int frame in (int[])[0, 3, 6])
            {
                // State, cooldowns and joysticks are all reset, since the skill cast in the
                // previous round would otherwise still rest or its button still be in use.
                self.ChangeToIdleState(force: true);
                self.cooldown.ClearAllSkillCD();
                PlayerController.Instance!.SkillJoysticks.ForEach(stick => stick.ResetJoystick());
                self.ChangeStateByName(blow);
                World.Run(seconds: frame / 30f);
                // Makes sure that the tap really falls into the blow and not after it.
                Assert.Equal(blow, self.GetCurrentStateName());
                World.Tap(Key.K);
                // J is still held, so another attack could follow the blow. The first state after
                // it has to be the skill, which is why it is read only 0.05 seconds after the
                // change is noticed.
                Patience.Until(() => self.GetCurrentStateName() != blow, () => World.Run(seconds: 0.05f));
                World.Run(seconds: 0.05f);
                // Blow and frame stand in both strings only so that a failure names its round,
                // such as "Attack03 6" and the two states.
                Assert.Equal($"{blow} {frame} {skill}", $"{blow} {frame} {self.GetCurrentStateName()}");
            }
        }
    }

    /// <summary>Aims twice in the same direction, since the second aim must count as well.</summary>
    [Theory]
    [InlineData("Knight", "Attack03", Key.I, "ShieldRush")]
    [InlineData("Mage", "Spark01", Key.I, "Blink")]
    [InlineData("Mage", "FrostRing", Key.L, "Meteor")]
    [InlineData("Ranger", "Dodge", Key.I, "EagleShot")]
    public void An_aim_out_of_an_attack_counts_for_its_own_skill(string hero, string blow, Key key, string skill)
    {
        Player self = EnterAlone(hero, key, skill);
        for (int i = 0; i < 2; i++)
        {
            // The aim goes to a point at x = -6, so it points exactly left only if the hero stands
            // at the origin. The second round needs this too, as the skill may have moved him.
            self.transform3D.position = LVector3.zero;
            self.ChangeToIdleState(force: true);
            self.cooldown.ClearAllSkillCD();
            PlayerController.Instance!.SkillJoysticks.ForEach(stick => stick.ResetJoystick());
            // He starts by facing right, opposite to the aim, so forward.x has to go from about 1
            // to about -1.
            self.moveAgent!.LookTo(LVector3.right);
            World.Run(seconds: 0.2f);
            // The mouse needs a screen position, so the point on the ground is projected with the
            // camera as it stands after the run above.
            Vector3 pointed = GameMainCamera.Instance.camera!.WorldToScreen(new(-6f, 0f, 0f));
            World.Input.MoveMouse(new(pointed.x, pointed.y));
            // The key goes down while he is idle, the blow begins during the aim, and the key is
            // released within the blow. The skill therefore has to wait with its direction.
            World.Input.Press(key);
            World.Run(seconds: 0.15f);
            self.ChangeStateByName(blow);
            World.Run(seconds: 0.15f);
            World.Input.Release(key);
            Patience.Until(
                () => self.GetCurrentStateName() != blow,
                () =>
                {
                    // Checked before each step of the wait: as long as the blow lasts, the aim
                    // must not turn him.
                    Assert.InRange(self.transform3D.forward.x.ToFloat(), 0.95f, 1.01f);
                    World.Step();
                }
            );
            World.Run(seconds: 0.1f);
            Assert.Equal(skill, self.GetCurrentStateName());
            // The range reaches slightly beyond -1 to leave room for rounding in the fixed-point
            // direction.
            Assert.InRange(self.transform3D.forward.x.ToFloat(), -1.01f, -0.95f);
        }
    }

    [Theory]
    [InlineData("Mage", "Meteor", "Burst")]
    [InlineData("Ranger", "ArrowRain", "Rain")]
    public void A_throw_comes_down_on_its_mark(string hero, string skill, string impact)
    {
        Player self = EnterAlone(hero, Key.L, skill);
        self.transform3D.position = LVector3.zero;
        World.Run(seconds: 0.5f);
        Vector3 pointed = GameMainCamera.Instance.camera!.WorldToScreen(new(-5f, 0f, 0f));
        World.Input.MoveMouse(new(pointed.x, pointed.y));
        World.Input.Press(Key.L);
        World.Run(seconds: 0.3f);
        // Read while the key is still held, because this is the point aimed at, with which the
        // impact is compared later.
        Vector3 mark = World.Find("AttackScope")!.Transform.Position;
        World.Input.Release(Key.L);
        Projectile? shot = null;
        // The condition also stores the projectile that it finds. Single steps keep a short impact
        // state from being missed, and projectiles without a state machine or a current state are
        // passed over.
        Patience.Until(
            () =>
                (shot = World.FindAll<Projectile>().FirstOrDefault(flying => flying.fsm?.currentState?.name == impact))
                != null,
            () => World.Step()
        );
        Assert.InRange(Vector3.Distance(mark, shot!.transform3D.position.ToVector3()), 0f, 0.1f);
    }

    /// <summary>Four monsters stand around the hero, or one behind the other.</summary>
    [Theory]
    [InlineData("Knight", Key.K, "Whirlwind", false)]
    [InlineData("Knight", Key.L, "ShieldWall", false)]
    [InlineData("Knight", Key.I, "ShieldRush", true)]
    [InlineData("Mage", Key.K, "FrostRing", false)]
    public void A_skill_for_an_area_hits_all_who_stand_in_it(string hero, Key key, string skill, bool isLine)
    {
        Player self = EnterAlone(hero, key, skill);
        self.transform3D.position = LVector3.zero;
        self.moveAgent!.LookTo(LVector3.forward);
        // EnterAlone has switched the monsters off, so the search must include inactive ones. They
        // come back with their AI locked, and so do not walk out of their places.
        Monster[] monsters = [.. World.FindAll<Monster>(includeInactive: true).Take(4)];
        // Take returns fewer without complaint, and the test would then prove less than its name
        // says.
        Assert.Equal(4, monsters.Length);
        foreach ((int i, Monster monster) in monsters.Index())
        {
            monster.SceneObject.SetActive(true);
            monster.LockCharacterAI(true);
            // In a line they stand 1.4, 2.5, 3.6 and 4.7 units ahead. Around the hero they stand
            // 1.6 units away at 45, 135, 225 and 315 degrees, so that none is straight in front of
            // him.
            Vector3 place = isLine
                ? Vector3.Forward * (1.4f + i * 1.1f)
                : Quaternion.Euler(0f, 90f * i + 45f, 0f) * Vector3.Forward * 1.6f;
            monster.transform3D.position = place.ToLVector3();
        }
        World.Tap(key);
        World.Run(seconds: 1f);
        Assert.All(monsters, monster => Assert.True(monster.curHP < monster.maxHP));
    }

    [Fact]
    public void The_knights_rush_finds_its_own_way_to_a_monster()
    {
        Player self = EnterAlone("Knight", Key.I, "ShieldRush");
        Monster monster = World.FindAll<Monster>(includeInactive: true)[0];
        monster.SceneObject.SetActive(true);
        monster.LockCharacterAI(true);
        self.transform3D.position = LVector3.zero;
        // The monster stands 4 units to the right while the hero looks along z. A rush straight
        // ahead would miss it, so lost health shows that he turned without being aimed.
        monster.transform3D.position = new(4, 0, 0);
        self.moveAgent!.LookTo(LVector3.forward);
        World.Tap(Key.I);
        World.Run(seconds: 0.8f);
        Assert.True(monster.curHP < monster.maxHP);
    }

    [Theory]
    [InlineData("Knight", "ShieldRush")]
    [InlineData("Mage", "Blink")]
    public void A_leap_ends_beside_its_target(string hero, string skill)
    {
        Player self = EnterAlone(hero, Key.I, skill);
        Monster monster = World.FindAll<Monster>(includeInactive: true)[0];
        monster.SceneObject.SetActive(true);
        monster.LockCharacterAI(true);
        // At this distance between their centres the two bodies just touch; anything less means
        // that they overlap.
        LFloat least = self.bodyLRadius + monster.bodyLRadius;
        // Tries twelve distances, from 3 to 5.75, since a leap may end well from one distance and
        // inside the target from another.
        for (LFloat distance = 3; distance < 6; distance += 0.25f)
        {
            // Each leap may wound the monster, and it has to last through all the rounds.
            monster.curHP = monster.maxHP;
            monster.transform3D.position = new(0, 0, distance);
            self.transform3D.position = LVector3.zero;
            self.moveAgent!.LookTo(LVector3.forward);
            self.cooldown.ClearAllSkillCD();
            World.Tap(Key.I);
            World.Run(seconds: 1.2f);
            // Height is left out, as only the distance on the ground matters for overlapping.
            LFloat end = (monster.transform3D.position - self.transform3D.position).ClearY().magnitude;
            Assert.True(end >= least, $"{end} after a leap from {distance}");
        }
    }

    [Fact]
    public void Whoever_runs_on_gets_out_of_an_attack_and_past_a_column()
    {
        Player self = Enter("Knight", Key.L, "ShieldWall");
        foreach (Monster monster in World.FindAll<Monster>())
            monster.Kill(ignoreDeadState: false);
        // He starts half a unit to the left of the column's centre and 1.9 units in front of it,
        // so running straight on along z brings him up against it.
        self.transform3D.position = new(3.4f, 0, 2); // The column stands at (3.9, 3.9).
        World.Tap(Key.L);
        // W stays down to the end. At first the skill must hold him in spite of it, and later the
        // same key must carry him off without a new press.
        World.Input.Press(Key.W);
        World.Run(seconds: 0.5f);
        Assert.Equal("ShieldWall", self.GetCurrentStateName()); // It lasts 0.9 seconds, and strikes after 0.6.
        World.Run(seconds: 0.4f);
        Assert.Equal("Run", self.GetCurrentStateName());
        World.Run(seconds: 0.6f);
        // The column's centre is at z = 3.9, so a value from 4 on means that he slid past it
        // instead of getting stuck.
        Assert.InRange(self.Transform.Position.z, 4f, 6f);
    }

    [Fact]
    public void The_knights_shield_protects_him_as_soon_as_he_raises_it()
    {
        Player self = EnterAlone("Knight", Key.L, "ShieldWall");
        World.Tap(Key.L);
        // Waiting in single steps makes the 0.06 seconds below count from the start of the state
        // and not from the tap.
        Patience.Until(() => self.GetCurrentStateName() == "ShieldWall", () => World.Step());
        World.Run(seconds: 0.06f);
        Assert.True(self.ContainsStatusEffect("Shield"));
        Assert.Contains(
            World.FindAll<EffectSequencer>(),
            static effect => effect.SceneObject.Name.StartsWith("FxShield(")
        );
    }

    [Fact]
    public void The_knights_whirlwind_breaks_the_jars_around_him()
    {
        Player self = Enter("Knight", Key.K, "Whirlwind");
        SceneObject jar = World.Find("Jar 3")!;
        self.transform3D.position = jar.Transform.Position.ToLVector3() + new LVector3(0, 0, (LFloat)1.6f);
        // Half a second beside the jar shows that his mere presence does not break it; only then
        // is the skill tapped.
        World.Run(seconds: 0.5f);
        Assert.Equal("Idle", jar.GetComponent<Vantrels>()!.currentState!.name);
        World.Tap(Key.K);
        World.Run(seconds: 0.7f);
        Assert.Equal("Break", jar.GetComponent<Vantrels>()!.currentState!.name);
    }

    [Theory]
    [InlineData("Knight", 1)]
    [InlineData("Mage", 2)]
    [InlineData("Ranger", 3)]
    public void A_monster_with_a_heros_body_fights_like_him(string hero, int heroID)
    {
        Player self = EnterAlone(hero);
        // Registers monster 99 with the hero's prefab and ID. In this raw string single braces
        // belong to Lua and double ones insert C# values.
        LuaManager
            .Launch()
            .DoString(
                $$"""
                MonsterDataManager.InitMonsterData {
                    { monsterID = 99, prefab = 'Fighters/{{hero}}', tag = 'Shadow', heroID = {{heroID}}, fxScale = '1.5' },
                }
                """,
                "test"
            );
        var wave = new RoomCommandData { commandType = RoomCommandType.SpawnMonster };
        wave.monsterData.monsterInfos.Add(
            new()
            {
                monsterID = 99,
                level = 1,
                networkID = 900,
                faction = (int)FactionEnum.Monster,
            }
        );
        // The spawn command is built by hand and given to whichever handler the scene has, so no
        // wave of the stage needs to be reached.
        RoomCommandImplementerManager.Instance!.AssignImplementer(wave, World.FindFirst<RoomCommandHandler>()!);
        MonsterPlayer? twin = null;
        Patience.Until(() => (twin = World.FindFirst<MonsterPlayer>()) != null, () => World.Step());
        Assert.Equal(KnownSkills.StatesOf(self), KnownSkills.StatesOf(twin!.player));
        Assert.Equal(self.playerData.moveSpeed, twin.player.playerData.moveSpeed);
        // The hero does nothing, and the stage's monsters were switched off, so this wait needs
        // the twin to strike him.
        Patience.Until(() => self.curHP < self.maxHP, () => World.Step());
        // Counted afresh instead of written as a number, because the sign must agree with the
        // living fighters that the room itself knows.
        int others = RoomStatic.GetFightableCharacters().Count(other => other != self && !other.isDead);
        Assert.Contains($"{others} left", World.FindFirst<StageSigns>()!.wave!.Text);
        // The fxScale of '1.5' from the Lua table above must arrive as the scale on all three
        // axes.
        Assert.Equal(new Vector3(1.5f, 1.5f, 1.5f), twin.player.factionEffect!.Transform.LocalScale);
    }

    /// <inheritdoc cref="Enter"/>
    private Player EnterAlone(string hero, Key key = default, string? skill = null)
    {
        Player self = Enter(hero, key, skill);
        // Switched off and not killed, so that a test can find them again with includeInactive and
        // put them where it needs them.
        foreach (Monster monster in World.FindAll<Monster>())
            monster.SceneObject.SetActive(false);
        return self;
    }

    /// <inheritdoc cref="Choose"/>
    private Player Enter(string hero, Key key = default, string? skill = null)
    {
        // The scene is opened first and the choice written into its Lua state; the stage is then
        // played again to start with that choice. The player is fetched last, after the restart.
        World.Open("Glade");
        World.Run(seconds: 0.1f);
        Choose(hero, key, skill);
        World.FindFirst<ScriptedStage>()!.PlayAgain();
        World.Run(seconds: 0.5f);
        return RoomStatic.GetSelfPlayer()!;
    }

    /// <param name="skill">What the hero has on that key, whatever the game gives him.</param>
    private static void Choose(string hero, Key key, string? skill)
    {
        int slot = Array.IndexOf(skillKeys, key) + 1;
        // Lua's require returns the same table on each call, so changes made here are seen by
        // other scripts that require it. The skill is found by its state name; a name that is not
        // in the table replaces nothing and raises no error.
        LuaManager
            .Launch()
            .DoString(
                $$"""
                require('Server').player().hero = '{{hero}}'
                require 'Heroes'
                for _, skill in ipairs(require 'tables.Skills') do
                    if skill.stateName == '{{skill}}' then
                        Heroes.{{hero}}.skillIDs[{{slot}}] = { skillID = skill.skillID, level = 1 }
                    end
                end
                """,
                "test"
            );
    }
}
