/*
 * Checks the rules of one FightableCharacter by calling its methods directly and comparing return
 * values, state and what its listeners hear. The constructor builds the figure with four states
 * and an animation, enters the initial state and only then listens for floating texts. Read and
 * the listeners of the tests write into the shared Calls, so one string shows both what was told
 * and in which order; TakeCalls empties it again. Most changes of HP go through Hurt, whose result
 * is the change that really took place, not the amount asked for.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>HP, SP, resilience, locks and events of a fighting character.</summary>
public class FighterTests : FsmTest
{
    private readonly FightableCharacter fighter;

    public FighterTests()
    {
        World.Assets.Add("clip", new AnimationClip("clip", 2f));
        fighter = MakeFigure(
                """
                "CharacterBaseState Idle": { "name": "Idle", "animationStates": ["/Animations"] },
                "AttackStateEx Attack01": { "name": "Attack01", "animationStates": ["/Animations"] },
                "CharacterBaseState Dead": { "name": "Dead", "animationStates": ["/Animations"] },
                "CharacterBaseState Talk": { "name": "Talk", "animationStates": ["/Animations"] }
                """,
                components: """
                "ClipPlayer": { "states": [{ "name": "Stand", "clip": "clip" }] },
                "FightableCharacter": { "resilience": 10 }, "Damage": {},
                """,
                children: """
                { "name": "Animations", "components": { "AIAnimationState": { "name": "Stand", "length": 2 } } }
                """
            )
            .GetComponent<FightableCharacter>()!;
        // The tests rely on a current state: one reads its animation, others change from it.
        fighter.fsm!.ChangeInitState();
        QuietRoom.Make(fighter);
        Messenger.AddListener<FightableCharacter, HPChangeArgs>(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, Read);
    }

    public override void Dispose()
    {
        // The Messenger is static, so a listener left behind would write into the Calls of later
        // tests. Read is a static method, so this new delegate equals the one that was added.
        Messenger.RemoveListener<FightableCharacter, HPChangeArgs>(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, Read);
        base.Dispose();
    }

    private static void Read(FightableCharacter who, HPChangeArgs text) => Calls.Add($"{text.effect} {text.value}");

    /// <summary>
    /// Passes ignoreDeadState as true, yet a dead fighter still can't be healed this way: the
    /// result is 0.
    /// </summary>
    private int Hurt(int amount, ChangeStatus status = ChangeStatus.None, int minHP = 0) =>
        fighter.ChangeHP(amount, null, status, null, ignoreDeadState: true, minHP);

    /// <summary>
    /// A loss stops at minHP and a gain at the maximum of 100. With 30 HP, a loss of 50 and a
    /// minimum of 10, the change is -20 while the text says -50; with 90 HP a gain of 50 becomes
    /// 10, and the text says 10 as well. A change of 0 gives no text, except for Parry.
    /// int.MinValue is among the rows because int has no positive counterpart for it, so negating
    /// it would overflow.
    /// </summary>
    [Theory]
    [InlineData(30, -50, ChangeStatus.Crit, 0, -30, true, "Crit -50")] // The text shows the damage before the limit.
    [InlineData(30, -50, ChangeStatus.KillSilently, 0, -30, true, "")]
    [InlineData(30, -50, ChangeStatus.None, 10, -20, false, "None -50")]
    [InlineData(30, -50, ChangeStatus.None, 30, 0, false, "")]
    [InlineData(90, 50, ChangeStatus.None, 0, 10, false, "None 10")]
    [InlineData(100, 50, ChangeStatus.None, 0, 0, false, "")]
    [InlineData(20, -5, ChangeStatus.None, 50, 0, false, "")] // A loss never heals.
    [InlineData(130, 50, ChangeStatus.None, 0, 0, false, "")] // Nor does healing hurt.
    [InlineData(50, int.MinValue, ChangeStatus.BackAttack, 0, -50, true, "BackAttack -2147483648")]
    [InlineData(50, 0, ChangeStatus.Parry, 0, 0, false, "Parry 0")]
    [InlineData(50, 0, ChangeStatus.Crit, 0, 0, false, "")]
    public void HP_stay_between_their_limits(
        int hp,
        int amount,
        ChangeStatus status,
        int minHP,
        int change,
        bool isDead,
        string text
    )
    {
        // Setting curHP directly isn't limited, which is how the row with 130 gets above the
        // maximum.
        fighter.curHP = hp;
        Assert.Equal(change, Hurt(amount, status, minHP));
        Assert.Equal((hp + change, isDead), (fighter.curHP, fighter.isDead));
        Assert.Equal(text, TakeCalls());
    }

    [Fact]
    public void Who_listens_to_HP_still_knows_the_character_as_alive()
    {
        // The listener sees the new HP, already 0, but isDead is still false. Only onDead comes
        // after the change to dead, and code that listens may depend on this order.
        fighter.onHPChanged += (_, change) => Calls.Add($"{change} {fighter.curHP} {fighter.isDead}");
        fighter.onDead += (_, dead) => Calls.Add($"dead {dead.isDead}");
        Hurt(-100, ChangeStatus.KillSilently);
        Assert.Equal("-100 0 False, dead True", TakeCalls());
        // Once dead, neither HP nor SP change, and no listener hears anything.
        Assert.Equal(0, Hurt(50));
        fighter.ChangeSP(5, ChangeStatus.None);
        Assert.Equal("", TakeCalls());
    }

    [Fact]
    public void A_listener_that_fails_harms_nobody_else()
    {
        fighter.damageCorrector += (ref int damage, ref string? _) => damage -= 2;
        // Writes 0 before it throws. The expected result of 8 shows that what a failing corrector
        // wrote is dropped, while the 2 taken off by the one before it stay.
        fighter.damageCorrector += (ref int damage, ref string? _) =>
        {
            damage = 0;
            throw new InvalidOperationException();
        };
        fighter.onDead += (_, _) => throw new InvalidOperationException();
        fighter.onDead += (_, _) => Calls.Add("dead");
        Assert.Equal(8, fighter.CorrectDamage(10, out int resisted));
        // The part resisted is the difference between the damage given and the corrected one: 10 -
        // 8.
        Assert.Equal(2, resisted);
        Assert.Equal(-100, Hurt(-100, ChangeStatus.KillSilently));
        Assert.Equal("dead", TakeCalls());
        // One message for the corrector and one for the failing onDead listener, so errors are
        // caught one by one and logged.
        Assert.Equal(2, Logged.Count);
    }

    [Fact]
    public void A_blow_that_answers_itself_kills_once_and_one_without_end_is_cut()
    {
        // Each change causes the next from inside the listener: HP go from 100 to 60, 20 and 0.
        // The death is reached deep inside nested calls and must be told once only.
        fighter.onHPChanged += (_, change) => Hurt(change);
        fighter.onDead += (_, _) => Calls.Add("dead");
        Hurt(-40, ChangeStatus.KillSilently);
        Assert.Equal("None -40, dead", TakeCalls());

        (fighter.curHP, fighter.isDead, fighter.maxHP) = (1000, false, 2000);
        // The assignment replaces the listener from above. Now every change is answered by its
        // opposite, so HP swing between 999 and 1000 and never meet a limit that would end the
        // chain.
        fighter.onHPChanged = (_, change) => Hurt(-change);
        Hurt(-1);
        Assert.Contains("lead to each other without end", Assert.Single(Logged).Text);
        Logged.Clear();
        fighter.onHPChanged = null;
        // After the cut a normal blow works again, so whatever detects the endless chain must be
        // back at its start.
        Assert.Equal(-1, Hurt(-1));
        Assert.Empty(Logged);
    }

    [Fact]
    public void Everybody_hears_of_the_same_blow_even_if_it_causes_another()
    {
        void Receive(int damage) => fighter.OnAttacked(fighter, "Attack", 0, 0, damage, damage, 0);

        // Strikes again while the blow of 5 is still being told. The check for 5 keeps the second
        // blow from causing a third.
        fighter.onAttacked += blow =>
        {
            if (blow.damage == 5)
                Receive(7);
        };
        fighter.onAttacked += blow => Calls.Add($"hit {blow.damage}");
        fighter.onDamaged += blow => Calls.Add($"hurt {blow.damage}");
        Receive(5);
        // The inner blow is told completely before the outer one goes on. The later listeners
        // still get 5, so the two blows can't share one context that the second overwrites.
        Assert.Equal("hit 7, hurt 7, hit 5, hurt 5", TakeCalls());
        // The outer blow finishes last, and it is the one remembered, not the 7.
        Assert.Equal(5, fighter.lastAttackedContext.damage);
    }

    /// <summary>
    /// Only an opponent in the state "Talk" qualifies, and the limit of the distance lies between
    /// 3, which is near enough, and 4.
    /// </summary>
    [Theory]
    [InlineData("Talk", 3, 20)]
    [InlineData("Talk", 4, 0)]
    [InlineData("Idle", 3, 0)]
    public void A_weakened_opponent_near_by_can_be_finished_off(string state, int distance, int skill)
    {
        fighter.checkStateName = "Talk";
        fighter.ChangeStateByName(state);
        var other = new SceneObject("Other").AddComponent<FightableCharacter>();
        other.checkStateName = "Talk";
        // Without a locked opponent there is nobody to finish off, so the answer is 0.
        Assert.Equal(0, other.GetExecuteSkillID());
        other.lockedOpponent = fighter;
        other.transform3D.position = new(distance, 0, 0);
        Assert.Equal(skill, other.GetExecuteSkillID());
    }

    [Fact]
    public void Locked_SP_stay_as_they_are_and_slow_losses_of_TP_are_not_told()
    {
        (fighter.maxSP, fighter.maxTP) = (10, 10);
        fighter.LockSP(true);
        fighter.ChangeSP(5, ChangeStatus.None);
        // TP go from 0 to the maximum of 10 and then by two losses of 4 to 6 and 2. The text shows
        // the 10 really gained, and neither loss is told.
        fighter.ChangeTP(20, ChangeStatus.RecTPCommon);
        fighter.ChangeTP(-4, ChangeStatus.RecTPCommon);
        fighter.ChangeTP(-4, ChangeStatus.None);
        fighter.LockSP(false);
        fighter.ChangeSP(5, ChangeStatus.None);
        Assert.Equal((5, 2), (fighter.curSP, fighter.curTP));
        // The second text belongs to the SP gained after the lock was released; the gain during
        // the lock is lost, not saved up.
        Assert.Equal("RecTPCommon 10, None 5", TakeCalls());
    }

    /// <summary>
    /// A locked fighter in "Attack01" who asks for it again ends in "Idle", as only "Talk" is
    /// allowed. A dead one who asks for an attack ends in "Dead", while "Talk" is let through.
    /// </summary>
    [Theory]
    [InlineData(false, "Idle", "Attack01", "Attack01")]
    [InlineData(false, "Talk", "Idle", "Talk")] // Keeps a state that is allowed while locked.
    [InlineData(false, "Attack01", "Attack01", "Idle")]
    [InlineData(true, "Idle", "Attack01", "Dead")]
    [InlineData(true, "Idle", "Talk", "Talk")]
    public void The_dead_and_the_locked_dont_attack(bool isDead, string from, string to, string reached)
    {
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        settings.characterOptions.allowedStatesOnLock = ["Talk"];
        // The first state is entered before death and lock are set, as those would refuse some of
        // the states.
        fighter.ChangeStateByName(from);
        fighter.isDead = isDead;
        // Only the living who start outside "Idle" are locked, which spares the rows another
        // parameter.
        fighter.LockCharacter(!isDead && from != "Idle");
        fighter.ChangeStateByName(to);
        Assert.Equal(reached, fighter.GetCurrentStateName());
    }

    [Fact]
    public void Immunity_to_a_buff_lasts_as_long_as_its_last_source()
    {
        var burn = new SceneObject("Burn").AddComponent<StatusEffectNameSpace.StatusEffectEx>();
        burn.name = "Burn";
        fighter.AddExtraImmnueBuff("Burn");
        // Sources are counted: two added and one removed still leave the fighter immune. Removing
        // "Ice", which was never added, changes nothing.
        fighter.AddExtraImmnueBuff("Burn");
        fighter.RemoveExtraImmnueBuff("Burn");
        fighter.RemoveExtraImmnueBuff("Ice");
        Assert.True(fighter.TestImmune(burn));
        fighter.RemoveExtraImmnueBuff("Burn");
        Assert.False(fighter.TestImmune(burn));
        burn.effectType = StatusEffectType.Debuff;
        // This immunity goes by the type of the effect and not by its name, so the type has to be
        // set on the effect first.
        fighter.SetInvincibleStatusMaskAlways(InvincibleStatusMask.DebuffImmune);
        Assert.True(fighter.TestImmune(burn));
        // One text for each refusal; the test that found no immunity told nothing.
        Assert.Equal("Immune 0, Immune 0", TakeCalls());
    }

    /// <summary>
    /// The speed is read after each update, which has already used up one frame. One frame is
    /// therefore never seen, and two are seen as a single 0.
    /// </summary>
    [Theory]
    [InlineData(0, "1 1 1")]
    [InlineData(1, "1 1 1")]
    [InlineData(2, "0 1 1")]
    public void A_blow_stops_the_picture_for_some_steps(int frames, string speeds)
    {
        ClipState clip = ((AnimationBasedState)fighter.fsm!.currentState!).animState!;
        fighter.PuaseFrame(frames);
        var seen = new List<float>();
        for (int step = 0; step < 3; step++)
        {
            fighter.OnFixedUpdate();
            seen.Add(clip.Speed);
        }
        Assert.Equal(speeds, string.Join(' ', seen));
    }

    [Fact]
    public void Resilience_comes_back_unless_the_stance_is_broken()
    {
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        // With steps of 0.05 s the interval of 0.09 s is not over after the first update, but is
        // after the second, at 0.1 s.
        settings.battleFormulaOptions.revertResilienceInterval = 0.09f;
        fighter.resilience = 4f;
        fighter.OnFixedUpdate();
        Assert.Equal(4f, fighter.resilience);
        fighter.OnFixedUpdate();
        Assert.Equal(10f, fighter.resilience);

        fighter.StratChangeResilienceState(2f);
        fighter.resilience = 0f;
        fighter.ExitChangeResilienceState();
        fighter.EndChangeResilienceState();
        // Three steps make 0.15 s, longer than the interval, so resilience would be back by now if
        // the broken stance didn't hold it at 0. The maximum is 10 again all the same.
        for (int step = 0; step < 3; step++)
            fighter.OnFixedUpdate();
        Assert.Equal((0f, 10f, false), (fighter.resilience, fighter.maxResilience, fighter.canGoOnResilienceState));
    }

    [Fact]
    public void Enhancements_add_up_under_their_keys()
    {
        CharacterEnhancement haste = new() { moveSpeedEnh = 0.5f, attackValueEnh = 3 };
        fighter.RegisterEnhancement("Haste", haste);
        fighter.RegisterEnhancement("Slow", new() { moveSpeedEnh = -1 });
        // The values of all keys are added to 1 before they multiply the speed: 4 * (1 + 0.5 - 1)
        // = 2. Without "Slow" it is 4 * 1.5 = 6.
        Assert.Equal(2, fighter.GetAdjustedMoveSpeed(4));
        fighter.UnregisterEnhancement("Slow");
        Assert.Equal(6, fighter.GetAdjustedMoveSpeed(4));

        var copy = new CharacterEnhancement();
        copy.FromArray(haste.ToArray());
        Assert.Equal((LFloat.half, (LFloat)3), (copy.moveSpeedEnh, copy.attackValueEnh));
        // Pins the place of the speed in the array. ToArray and FromArray have to agree on the
        // order of the values.
        Assert.Equal(LFloat.half, haste.ToArray()[7]);
        // An array of the wrong length is refused as a whole: the old values stay and one message
        // is logged.
        copy.FromArray(new LFloat[11]);
        Assert.Equal(LFloat.half, copy.moveSpeedEnh);
        Assert.Equal("Given data is not valid to set character enhancement!", Assert.Single(Logged).Text);
    }
}
