/*
 * Checks the chain from a gesture on a stick to the inputs that the simulation receives. Hold
 * leans a stick for some time, Lean(null) lets it go, and EndAndTellInputs gives the inputs as
 * text for comparison. For a skill, KeyUp casts it and KeyNone takes it back, so many tests turn
 * on which of the two ends the text. Other tests cover locks, hiding, cooldowns, death and memory.
 */
using Engine;
using Lockstep;

/// <summary>The inputs that gestures on the sticks send to the simulation. Axes are in ten-thousandths.</summary>
public class JoystickTests : ControlTest
{
    [Theory]
    [InlineData(false, "Move KeyDown, ChangeDir 10000 0; Move KeyUp, ChangeDir 0 0")]
    [InlineData(true, "Move KeyDown, ChangeDir -10000 0; Move KeyUp, ChangeDir 0 0")]
    public void A_direction_is_asked_for_once(bool isConfused, string inputs)
    {
        if (isConfused)
            Player.AddStatus(CharacterStatusMask.Confusing);
        Hold(Move, Vector2.Right, 0.5f);
        // Confusion turns round only the direction that is sent. The player's own wish stays to
        // the right in both cases.
        Assert.Equal(Vector3.Right, Player.InputManager.onSelfMoveDir);
        Move.Lean(null);
        // The stick was held for half a second, yet the direction appears once, because it is sent
        // when it changes.
        Assert.Equal(inputs, EndAndTellInputs());
    }

    /// <summary>
    /// Time and lean decide together. After 0.1 seconds the skill is cast without an axis wherever
    /// the finger is. After 0.5 seconds a clear lean is sent as the aim, 0.75 becoming 7500, while
    /// a lean of 0.05 or none takes the skill back.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0.5f, 0.75f, "Skill KeyDown; Skill KeyUp")] // A flick has no aim.
    [InlineData(0.5f, 0.5f, 0.75f, "Skill KeyDown; SkillAxis 5000 7500, Skill KeyUp")]
    [InlineData(0.5f, 0.05f, 0f, "Skill KeyDown; Skill KeyNone")]
    [InlineData(0.1f, 0f, 0f, "Skill KeyDown; Skill KeyUp")] // A tap in the exact centre.
    [InlineData(0.5f, 0f, 0f, "Skill KeyDown; Skill KeyNone")]
    public void A_skill_is_cast_aimed_or_taken_back(float seconds, float x, float y, string inputs)
    {
        Hold(Skill, new(x, y), seconds);
        Skill.Lean(null);
        Assert.Equal(inputs, EndAndTellInputs());
    }

    [Fact]
    public void A_return_to_the_exact_centre_takes_the_skill_back_but_ends_a_run()
    {
        Hold(Skill, Vector2.Up, 0.5f);
        Hold(Skill, Vector2.Zero, 0.1f);
        Skill.Lean(null);
        Hold(Move, Vector2.Up, 0.1f);
        // The move stick isn't let go here: the centre alone ends the run. The skill needed its
        // release above to be taken back.
        Hold(Move, Vector2.Zero, 0.1f);
        Assert.Equal(
            "Skill KeyDown; Skill KeyNone, Move KeyDown, ChangeDir 0 10000; Move KeyUp, ChangeDir 0 0",
            EndAndTellInputs()
        );
    }

    [Fact]
    public void Without_aiming_the_skill_is_a_plain_button()
    {
        Settings.playerControllerSetting.enableChooseSkillDir = false;
        // With aiming on, a long hold in the centre would take the skill back. Here it ends with
        // KeyUp like any button.
        Hold(Skill, Vector2.Zero, 0.3f);
        Controls.Lock(true); // A held skill can still be released.
        Skill.Lean(null);
        // The lock is still on, and the attack goes through all the same.
        Hold(Attack, Vector2.Zero, 0.1f);
        Attack.Lean(null);
        Assert.Equal("Skill KeyDown; Skill KeyUp, Attack KeyDown; Attack KeyUp", EndAndTellInputs());
    }

    [Fact]
    public void A_lock_lets_go_first_and_wants_a_new_press()
    {
        Hold(Move, Vector2.Up, 0.2f);
        Controls.Lock(true);
        Run(0.1f);
        // Nothing of this press shows in the inputs, because the lock refuses it.
        Hold(Skill, Vector2.Up, 0.3f);
        Controls.Lock(false);
        // The move stick was never let go, so after the lock this is still the old press and
        // starts no new run.
        Hold(Move, Vector2.Up, 0.2f);
        Assert.Equal("Move KeyDown, ChangeDir 0 10000; Move KeyUp, ChangeDir 0 0", EndAndTellInputs());
    }

    [Fact]
    public void The_sticks_take_the_mode_that_the_player_chooses()
    {
        try
        {
            GameSettings.SetJoystickMode((int)UIJoystick.Mode.Pinned);
            Assert.Equal((UIJoystick.Mode.Pinned, UIJoystick.Mode.Pinned), (Move.mode, Skill.mode));
            // The copy is made from a stick that differs from the setting, so Pinned on the copy
            // shows that it took its mode from the setting.
            Move.SetMode(UIJoystick.Mode.Fixed);
            PlayerController later = Controls.SceneObject.Copy().GetComponent<PlayerController>()!;
            World.Step();
            Assert.Equal(UIJoystick.Mode.Pinned, later.curMoveJoystick!.mode);
        }
        finally
        {
            // The setting is static, so it is put back even when an assert fails.
            GameSettings.joystickMode = 0;
        }
    }

    [Fact]
    public void A_stick_that_is_hidden_while_it_is_held_lets_go_and_casts_nothing()
    {
        Hold(Move, Vector2.Right, 0.1f);
        Hold(Skill, Vector2.Up, 0.4f);
        // This message hides the controls while both sticks are held, and the start of the battle
        // shows them again.
        Messenger.Broadcast(MessengerEvents.LOADING_COMPLETED);
        Assert.False(Controls.SceneObject.ActiveSelf);
        Run(0.1f);
        Messenger.Broadcast(MessengerEvents.ON_BATTLE_START);
        Assert.True(Controls.SceneObject.ActiveSelf);
        Run(0.2f);
        // The skill was held long enough to be aimed, but being hidden ends it with KeyNone, so
        // nothing is cast.
        Assert.Equal(
            "Move KeyDown, ChangeDir 10000 0; Skill KeyDown; Move KeyUp, ChangeDir 0 0, Skill KeyNone",
            EndAndTellInputs()
        );
    }

    [Fact]
    public void A_cast_skill_rests_and_refuses_presses_until_it_is_ready()
    {
        Hold(Skill, Vector2.Up, 0.1f);
        Skill.Lean(null);
        // The simulation needs this time to cast the skill; its cooldown is looked up afterwards.
        Run(0.2f);
        var mask = Skill.SceneObject.FindDescendant("CDMask")!.GetComponent<Sprite>()!;
        var text = Skill.SceneObject.FindDescendant("CDText")!.GetComponent<Label>()!;
        CooldownStatus.SkillCooldownData rest = Player.cooldown.GetSkillCooldownDataBySkillID(2)!;
        // The text is rounded to the nearest whole number and a half goes to the even one, so 3.5
        // shows 4 but 2.5 shows 2.
        foreach ((float left, string shown) in new[] { (3.5f, "4"), (2.5f, "2"), (0.4f, "0") })
        {
            rest.cdTime = left;
            World.Step();
            Assert.Equal((shown, true), (text.Text, mask.SceneObject.ActiveSelf));
            // The mask fills up as the rest of 4 seconds runs out: 3.5 left gives 0.125, and 0.4
            // left gives 0.9.
            Assert.Equal(1f - left / 4f, mask.FillAmount, 3);
        }
        Hold(Skill, Vector2.Up, 0.05f);
        Skill.Lean(null);
        rest.cdTime = 0;
        World.Step();
        Assert.False(mask.SceneObject.ActiveSelf);
        // The press during the rest has left no input, so only the first cast is told.
        Assert.Equal("Skill KeyDown; Skill KeyUp", EndAndTellInputs());
    }

    [Fact]
    public void Who_is_dead_has_no_attack_and_no_skill()
    {
        Player.Kill(ignoreDeadState: false);
        // The values stand for move, skill and attack. The move stick stays for the dead.
        Assert.Equal((true, false, false), Shown());
        Player.SceneObject.SetActive(false);
        Player.RelivePlayer(force: false);
        Assert.Equal((true, true, true), Shown());

        (bool, bool, bool) Shown() =>
            (Move.SceneObject.ActiveSelf, Skill.SceneObject.ActiveSelf, Attack.SceneObject.ActiveSelf);
    }

    [Fact]
    public void Held_sticks_cost_no_memory()
    {
        // The idle world is the yardstick, so what it allocates by itself doesn't count against
        // the sticks.
        long idle = Measure();
        Hold(Move, Vector2.Right, 0.5f);
        Hold(Skill, Vector2.Up, 0.5f);
        Assert.Equal(idle, Measure());

        long Measure()
        {
            // Runs a little first, so that what the start of a press allocates stays out of the
            // measured second.
            World.Run(0.2f);
            return Allocations.Of(() => World.Run(1f));
        }
    }

    [Fact]
    public void A_stick_that_lacks_its_parts_says_so_and_rests()
    {
        var stick = new SceneObject("Broken").AddComponent<UIJoystick>();
        Assert.Contains(Logged, entry => entry.Text.Contains("Broken"));
        // These calls have to pass without an exception although the stick has neither base nor
        // thumb.
        stick.Lean(Vector2.Up);
        stick.Stop();
        World.Step();
        Assert.False(stick.isValid);
    }

    [Fact]
    public void A_plain_button_that_is_hidden_while_it_is_held_lets_go()
    {
        Settings.playerControllerSetting.enableChooseSkillDir = false;
        Hold(Skill, Vector2.Zero, 0.2f);
        Controls.SceneObject.SetActive(false);
        Run(0.1f);
        Controls.SceneObject.SetActive(true);
        // The lock comes before the press, unlike in the test of the plain button, where the skill
        // was already held.
        Controls.Lock(true);
        Hold(Skill, Vector2.Zero, 0.1f);
        Skill.Lean(null); // The press was refused, so there is nothing to release.
        Assert.Equal("Skill KeyDown; Skill KeyNone", EndAndTellInputs());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_skill_that_the_player_loses_while_he_holds_it_lets_its_key_go(bool isAimed)
    {
        Settings.playerControllerSetting.enableChooseSkillDir = isAimed;
        Hold(Skill, Vector2.Up, 0.2f);
        // Empties the player's skills first, since the stick looks them up again in the next call.
        SkillDataManager.ResetPlayerSkillCache(Self, Table("{ skillIDs = {}, attackIDs = {} }"));
        Skill.ResetPlayerSkill(Player);
        Assert.False(Skill.SceneObject.ActiveSelf);
        // The loss hides the stick and ends the press with KeyNone, so the skill isn't cast,
        // whether it was being aimed or not.
        Assert.Equal("Skill KeyDown; Skill KeyNone", EndAndTellInputs());
    }
}
