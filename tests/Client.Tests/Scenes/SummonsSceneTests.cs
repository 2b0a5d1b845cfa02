/*
 * Checks the waves of the stage "Summons": their monsters, the helpers that fight for the hero,
 * and when the next wave may come. SkipTo kills its way forward to a certain monster, and RunUntil
 * then waits for an event while it keeps the hero alive. Both read Monsters anew in each round,
 * because the list changes as monsters fall and appear. A test that needs a monster after its
 * death therefore keeps the array or the object itself.
 */
using Engine;
using Lockstep.Math;

/// <summary>The stage "Summons", in the ruins.</summary>
public sealed class SummonsSceneTests() : StageTest("Summons")
{
    /// <summary>
    /// Each read builds a new array, so a loop over it isn't disturbed when its monsters are
    /// killed.
    /// </summary>
    private static Monster[] Monsters => [.. RoomStatic.GetFightableCharacters().OfType<Monster>()];

    /// <summary>Kills all monsters until one of that name appears.</summary>
    private Monster SkipTo(string name)
    {
        Monster? Find() => Array.Find(Monsters, monster => monster.monsterName == name);
        Patience.Until(
            () => Find() != null,
            () =>
            {
                // The present wave has to fall before the next one comes, and the second after it
                // gives the new monsters time to appear.
                Array.ForEach(Monsters, static monster => monster.Kill(ignoreDeadState: false));
                World.Run(seconds: 1f);
            }
        );
        return Find()!;
    }

    /// <summary>
    /// Polls every 0.1 s and fails once that much simulated time has passed without success. The
    /// hero's HP is refilled in each round so that he can't die meanwhile, which makes this unfit
    /// for tests that look at his wounds.
    /// </summary>
    private void RunUntil(Func<bool> isTrue, float seconds)
    {
        for (float time = 0f; !isTrue(); time += 0.1f)
        {
            Assert.True(time < seconds);
            Self.curHP = Self.maxHP;
            World.Run(seconds: 0.1f);
        }
    }

    [Fact]
    public void Monsters_and_their_followers_show_a_bar_once_they_are_hurt()
    {
        SkipTo("MONSTER_CAPTAIN");
        RunUntil(static () => Monsters.Length > 2, seconds: 6f);
        World.Run(seconds: 0.2f);
        // The comparison goes both ways: a hurt monster must have a bar, and an unhurt one must
        // not.
        Assert.All(Monsters, monster => Assert.Equal(monster.curHP < monster.maxHP, HasBar(monster)));
        Monsters[^1].ChangeHP(-1, Self, ChangeStatus.None, null, ignoreDeadState: false, minHP: 0);
        Assert.True(HasBar(Monsters[^1]));

        // The bar isn't a child of the monster but follows a target below it. A bar without a
        // target yields null, which the comparison with true turns into false.
        bool HasBar(Monster monster) =>
            World
                .FindAll<CharacterHeadInfo>()
                .Any(info => info.GetComponent<UIFollowTarget>()?.target?.IsChildOf(monster.Transform) == true);
    }

    [Fact]
    public void Helpers_fight_for_the_hero_and_show_him_the_jars_before_the_next_wave_comes()
    {
        Assert.Empty(Monsters); // The player can read the hint first.
        Assert.Null(World.Find("Room/GUI/Play/Wave"));
        RunUntil(static () => Monsters.Length > 0, seconds: 5f);
        World.Step();
        Assert.NotNull(World.Find("Room/GUI/Play/Wave"));
        // Kept, because the attack values of both monsters are compared below after one of them
        // has been killed.
        Monster[] first = Monsters;
        World.Tap(Key.H);
        World.Run(seconds: 0.1f);
        Puppet helper = RoomStatic.GetFightableCharacters().OfType<Puppet>().Single();
        Assert.Equal((Self, Self.faction), (helper.superior, helper.faction));
        Assert.InRange(helper.maxHP, 1, Self.maxHP - 1);

        int helped = 0;
        Self.LockCharacterAI(true);
        helper.onAttacking += _ => helped++;
        // Not RunUntil, which would refill the HP that is compared two lines further on.
        World.Run(seconds: 5f);
        Assert.NotEqual(0, helped);
        Assert.True(Self.curHP < Self.maxHP);

        first[0].Kill(ignoreDeadState: false);
        World.Run(seconds: 0.1f);
        // The fallen monster still shows the ordinary value, and the survivor has half as much
        // again: 22 + 11 = 33.
        Assert.Equal((22, 33), (first[0].attack, first[1].attack)); // The last one is furious.
        first[1].Kill(ignoreDeadState: false);
        RunUntil(() => helper.GetCurrentStateName() == "Scout", seconds: 3f);
        RunUntil(() => Monsters.Length == 3, seconds: 5f);
        Assert.Equal([200, 200, 420], Monsters.Select(monster => monster.maxHP));
    }

    [Fact]
    public void The_hero_leads_his_helpers_in_his_next_life_too()
    {
        Assert.True(Self.ContainsStatusEffect("Leader"));
        Self.Kill(ignoreDeadState: false);
        Assert.False(Self.ContainsStatusEffect("Leader"));
        // The status is lost with the hero's death and has to be given anew when he comes back to
        // life.
        WaitUntil(static () => !Self.isDead);
        Assert.True(Self.ContainsStatusEffect("Leader"));
    }

    [Fact]
    public void A_hurt_twincap_splits_once_and_both_have_to_be_beaten()
    {
        Monster whole = SkipTo("MONSTER_TWINCAP");
        // Half of its HP is low enough to make it split within the next 6 seconds.
        whole.curHP = whole.maxHP / 2;
        RunUntil(() => Monsters.Length == 4, seconds: 6f);
        // The new one shares the monsterID but is another object. Single also fails if there were
        // two of them.
        Monster half = Monsters.Single(monster => monster != whole && monster.monsterID == whole.monsterID);
        Assert.Equal(whole.curHP, half.maxHP);
        // The first one is still at half of its HP, so another split would show up in this time.
        World.Run(seconds: 3f);
        Assert.Equal(4, Monsters.Length);

        foreach (Monster monster in Monsters.Where(monster => monster != half))
            monster.Kill(ignoreDeadState: false);
        // Longer than a new wave needs, so the half alone holds it back.
        World.Run(seconds: 6f);
        Assert.Equal([half], Monsters);
        half.Kill(ignoreDeadState: false);
        World.Run(seconds: 6f);
        Assert.Equal(3, Monsters.Length);
    }

    [Fact]
    public void An_ordinary_player_beats_all_five_waves()
    {
        Play(static () => RoomStatic.status.isBattleEnded, longest: 300f);
        World.Run(seconds: 0.5f);
        Assert.Equal("Win", Self.GetCurrentStateName());
        Assert.Equal("The ruins are quiet again", World.Find("Room/GUI/End/Text")!.GetComponent<Label>()!.Text);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void The_thief_gets_away_in_the_end_and_the_next_wave_comes_all_the_same()
    {
        Monster thief = SkipTo("MONSTER_CROWNTHIEF");
        foreach (Monster monster in Monsters.Where(monster => monster != thief))
            monster.Kill(ignoreDeadState: false);
        World.Run(seconds: 12f);
        Assert.Equal([thief], Monsters);
        // Nobody strikes the thief here. He disappears by himself, between 12 and 18 seconds after
        // the others have fallen.
        RunUntil(() => Monsters.Length == 0, seconds: 6f);
        RunUntil(() => Monsters.Length > 0, seconds: 6f);
    }

    [Fact]
    public void Sparks_fly_from_a_shield_that_parries()
    {
        Monster captain = SkipTo("MONSTER_CAPTAIN");
        RunUntil(() => captain.GetCurrentStateName() == "Block", seconds: 6f);
        // Rules out sparks from earlier, so those found after the blow come from it.
        Assert.DoesNotContain(World.FindAll<ParticleSystem>(), IsSpark);
        LVector3 place = captain.transform3D.position;
        // In front of the captain, on the side where he holds the shield.
        Self.transform3D.position = place + captain.transform3D.forward;
        // The hit is handed over directly, so the result doesn't hang on the timing of a real
        // strike.
        captain.damageCom!.OnAttacked(
            new()
            {
                attacker = Self,
                controller = Self.attackController,
                stateName = "Attack01",
            }
        );
        World.Run(seconds: 0.1f);
        Assert.Contains(World.FindAll<ParticleSystem>(), IsSpark);
        Assert.Equal(place, captain.transform3D.position); // Only the attacker is pushed back.

        static bool IsSpark(ParticleSystem particles) => particles.SceneObject.Name.StartsWith("FxSpark");
    }

    [Fact]
    public void The_captain_stays_behind_his_shield_until_his_squires_have_fallen()
    {
        Monster captain = SkipTo("MONSTER_CAPTAIN");
        // Collects the states as they are entered, because polling every 0.1 s could miss a short
        // one. It also lets the test say that the captain hasn't run at any time since.
        var states = new HashSet<string>();
        captain.fsm!.onStateChanged += (state, _) => states.Add(state.name);
        RunUntil(() => states.Contains("Command"), seconds: 8f);
        RunUntil(
            () => Monsters.Where(monster => monster != captain).Any(squire => squire.GetCurrentStateName() == "Run"),
            seconds: 2f
        );
        // The captain, his squires and the hero.
        Assert.Equal(4, World.FindAll<CharacterHeadInfo>(includeInactive: true).Count(IsCopy));
        Assert.DoesNotContain("Run", states);
        Monster[] squires = [.. Monsters.Where(monster => monster != captain)];
        // One unit away from the first squire, within reach of the strike that follows.
        Self.transform3D.position = squires[0].transform3D.position + new LVector3(0, 0, -1);
        World.Run(seconds: 0.1f);
        World.Tap(Key.J);
        RunUntil(() => squires.Any(squire => squire.curHP < squire.maxHP), seconds: 2f);
        foreach (Monster squire in squires)
            squire.Kill(ignoreDeadState: false);
        RunUntil(() => states.Contains("ShieldCleave"), seconds: 12f);

        // Copies carry this suffix, which sets them apart from the template in the scene.
        static bool IsCopy(CharacterHeadInfo info) => info.SceneObject.Name.EndsWith("(Clone)");
    }
}
