/*
 * Steps a player with keys pressed or released and checks which state its SkillTrigger chooses and
 * what that costs in SP. The constructor fills the skill tables and the player's skill cache
 * before it makes the player, gives it 50 SP and begins the battle. A key set with Hold stays set
 * in later steps until it's set anew.
 */
using System.Text;
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>How held keys choose a player's next state.</summary>
public class SkillChoiceTests : DuelTest
{
    private readonly Player player;
    private readonly SkillTrigger trigger;

    public SkillChoiceTests()
    {
        // Skill 4 names a state that the player doesn't have, which the tests of failures need.
        Load(
            SkillDataManager.InitBasicData,
            """
            {
                { skillID = 1, stateName = 'Attack01' }, { skillID = 2, stateName = 'Skill01', skillMask = 1 },
                { skillID = 3, stateName = 'RunAttack' }, { skillID = 4, stateName = 'Nowhere' },
            }
            """
        );
        Load(
            SkillDataManager.InitInitiativeData,
            """
            {
                { skillID = 1, level = 1, efficiencies = {} }, { skillID = 2, level = 1, efficiencies = {}, spRequirement = 20, cdTime = 10000 },
                { skillID = 3, level = 1, efficiencies = {} }, { skillID = 4, level = 1, efficiencies = {} },
            }
            """
        );
        SkillDataManager.InitPlayerSkillCache(
            Self,
            Table(
                """
                {
                    skillIDs = { { skillID = 2, level = 1 } },
                    attackIDs = { { skillID = 1, level = 1, isAttack = true } },
                    runAttackIDs = { { skillID = 3, level = 1, isRunAttack = true } },
                }
                """
            )
        );
        player = Add(Self, data: "skillIDs = { 2 }");
        player.curSP = 50;
        Begin();
        trigger = player.SceneObject.GetComponentInChildren<SkillTrigger>()!;
    }

    /// <summary>
    /// The keys are set one by one before a single step; a leading minus releases the key. A
    /// released skill beats an attack, and an attack beats running. The state before matters too:
    /// Move and Attack give Attack01 from Idle but RunAttack from Run.
    /// </summary>
    [Theory]
    [InlineData("Idle", "", "Idle")]
    [InlineData("Idle", "Attack", "Attack01")]
    [InlineData("Idle", "Move", "Run")]
    [InlineData("Idle", "Move Attack", "Attack01")]
    [InlineData("Run", "Move", "Run")]
    [InlineData("Run", "Move Attack", "RunAttack")]
    [InlineData("Run", "-Move", "Idle")]
    [InlineData("Run", "Attack -Skill", "Skill01")]
    [InlineData("Idle", "Skill", "Idle")] // A skill is cast when its key is released.
    public void Keys_lead_to_states(string from, string keys, string to)
    {
        player.ChangeStateByName(from);
        foreach (string key in keys.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Hold(
                player,
                Enum.Parse<BattleKeyType>(key.TrimStart('-')),
                key[0] == '-' ? BattleKeyState.KeyUp : BattleKeyState.KeyDown
            );
        Step();
        Assert.Equal(to, player.GetCurrentStateName());
    }

    /// <summary>
    /// This player's cache has no runAttackIDs, so an attack from Run falls back to the attackIDs.
    /// </summary>
    [Fact]
    public void Who_knows_no_attack_for_the_run_strikes_as_usual()
    {
        SkillDataManager.InitPlayerSkillCache(
            2,
            Table("{ attackIDs = { { skillID = 1, level = 1, isAttack = true } } }")
        );
        Player archer = Add(2);
        archer.ChangeStateByName("Run");
        Hold(archer, BattleKeyType.Attack);
        Step();
        Assert.Equal("Attack01", archer.GetCurrentStateName());
    }

    [Fact]
    public void A_skill_costs_SP_and_rests()
    {
        Cast();
        // 50 SP less the spRequirement of 20 leaves 30. The second cast comes while the skill
        // rests and costs nothing.
        Assert.Equal(("Skill01", 30), (player.GetCurrentStateName(), player.curSP));
        player.ChangeToIdleState(false);
        Cast();
        Assert.Equal(("Idle", 30), (player.GetCurrentStateName(), player.curSP));
        // The rest is over after these steps, and the status keeps the SP at 30 where the cast
        // would otherwise leave 10.
        Step(20);
        player.AddStatus(CharacterStatusMask.IgnoreSPConsumption);
        Cast();
        Assert.Equal(("Skill01", 30), (player.GetCurrentStateName(), player.curSP));
    }

    /// <summary>Afterwards other keys work again, and the next attack doesn't turn in the skill's direction.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tapped_skill_that_rests_is_forgotten(bool restsItsState)
    {
        if (restsItsState)
        {
            // Here the state has a cooldown of its own, apart from the cdTime in the skill table,
            // and no SP is spent: sp is 50 in this case and 30 in the other.
            var state = (CooldownBaseState)player.GetStateByName("Skill01")!;
            (state.cooldownable, state.cooldownTime) = (true, 1);
            state.TriggerCooldown();
        }
        else
        {
            Cast();
            player.ChangeToIdleState(false);
        }
        int sp = player.curSP;
        player.InputManager.SetSkillAxis(LVector3.right);
        Hold(player, BattleKeyType.Skill, BattleKeyState.KeyUp);
        Hold(player, BattleKeyType.Attack);
        Step(2);
        Assert.Equal(("Attack01", sp), (player.GetCurrentStateName(), player.curSP));
        // The axis pointed to the right, so an attack that still used it would have turned the
        // player there.
        Assert.Equal(LVector3.forward, player.transform3D.forward);
    }

    [Fact]
    public void The_dump_of_a_stage_tells_nothing_of_the_one_before()
    {
        string Dump()
        {
            var text = new StringBuilder();
            trigger.DumpBuffer(text);
            return text.ToString();
        }
        string first = Dump();
        Hold(player, BattleKeyType.Attack);
        Step();
        // The attack must leave something in the dump, or the check below would prove nothing
        // about the reset.
        Assert.NotEqual(first, Dump());
        new SceneObject("Loop").AddComponent<LockstepManager>().OnStageStart();
        Assert.EndsWith("checkStep 0 ", Dump());
    }

    [Fact]
    public void Whoever_is_locked_dead_or_played_by_an_AI_hears_no_keys()
    {
        // The key is set once and stays held, so the steps below meet one obstacle each, and the
        // attack at the end shows that the key was there all along.
        Hold(player, BattleKeyType.Attack);
        player.IsAIOn = true;
        Step();
        player.IsAIOn = false;
        player.isDead = true;
        Step();
        player.isDead = false;
        player.LockCharacter(true);
        Step();
        Assert.Equal("Idle", player.GetCurrentStateName());
        player.LockCharacter(false);
        Step();
        Assert.Equal("Attack01", player.GetCurrentStateName());
    }

    /// <summary>
    /// Entering Idle starts the count of frames. minFrame 5 plus the offset 2 holds the attack back
    /// for 7 steps, and the key that is still held starts it in the eighth.
    /// </summary>
    [Fact]
    public void Attacks_begin_in_their_window_and_a_little_later()
    {
        Settings.playerOptions.attackTriggerFrameOffset = 2;
        trigger.attackFrames = [new() { minFrame = 5 }];
        player.ChangeStateByName("Idle");
        Hold(player, BattleKeyType.Attack);
        Step(7);
        Assert.Equal("Idle", player.GetCurrentStateName());
        Step();
        Assert.Equal("Attack01", player.GetCurrentStateName());
    }

    [Fact]
    public void Another_skill_may_stand_in_and_one_without_a_state_is_reported()
    {
        trigger.skillTransfroms = [new() { fromSkillID = 2, toSkillID = 4 }];
        Cast();
        // Skill 4 stands in but has no state, so the cast ends before SP is taken. It doesn't make
        // skill 2 rest either, or the last cast below would fail.
        Assert.Equal(("Idle", 50), (player.GetCurrentStateName(), player.curSP));
        Assert.Contains(Logged, entry => entry.Text == "Cannot find skill state [Nowhere] for [Player1]");
        trigger.skillTransfroms = [];
        // Mask 2 shares no bit with the skill's skillMask 1, so the skill is held back.
        trigger.limitedSkillMask = (SkillTrigger.SkillMask)2;
        Cast();
        Assert.Equal("Idle", player.GetCurrentStateName());
        trigger.limitedSkillMask = SkillTrigger.SkillMask.InvincibleSkill;
        Cast();
        Assert.Equal("Skill01", player.GetCurrentStateName());
    }

    [Fact]
    public void What_a_skill_lacks_is_reported_and_the_others_work()
    {
        // Skill 4 has no state and 99 is in no table. Both stand before 2, so giving up at the
        // first failure would lose the skill that works.
        player.playerData.skillIDs = [4, 99, 2];
        player.SetupSkillData();
        Assert.Contains(Logged, entry => entry.Text == "Skill 4: [Player1] has no state [Nowhere]");
        Cast();
        Assert.Equal("Skill01", player.GetCurrentStateName());
    }

    private void Cast()
    {
        Hold(player, BattleKeyType.Skill, BattleKeyState.KeyUp);
        Step();
        // Otherwise the release would still be there in the next step and could cast the skill
        // again.
        Hold(player, BattleKeyType.Skill, BattleKeyState.KeyNone);
    }
}
