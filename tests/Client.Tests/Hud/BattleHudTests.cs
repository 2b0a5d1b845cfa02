/*
 * Checks how the HUD answers to events of the battle: widgets above heads, rising texts, marks and
 * bars. Most tests let fighters join, then cause an event by a game method, a Messenger broadcast
 * or a Lua script, and read Infos, Texts or the labels below the HUD root. A widget belongs to a
 * fighter's ID and outlives both a change of the object and the hiding of the HUD. Texts vanish by
 * themselves after about a second, so the waits between steps decide which of them are still
 * there.
 */
using Engine;
using KvPackSystem;
using Lua;
using StatusEffectNameSpace;

/// <summary>What the HUD shows for events of the battle.</summary>
public class BattleHudTests : HudTest
{
    /// <summary>
    /// Effect and type together choose word, colour and size: a critical hit has its word and a
    /// second line as PlayerCrit, but an empty word as PlayerDamage. Fractions round away from
    /// zero, -0.2 to -1 and 0.2 to +1, so a small change doesn't read as 0. An absorbed -30 is
    /// written as -0. Where the expected text is null, Write returns null and nothing is to rise.
    /// </summary>
    [Theory]
    [InlineData(HPChangeEffect.Crit, HPChangeValueType.PlayerCrit, -120, "[FFFFFF]cri[-][FFFF00]\n-120[-]", 90)]
    [InlineData(HPChangeEffect.Crit, HPChangeValueType.PlayerDamage, -120, "[FFFFFF][-][FF0000]-120[-]", 90)]
    [InlineData(HPChangeEffect.BackAttack, HPChangeValueType.PlayerAttack, -7, "[FFFFFF]bac[-][FFFFFF]\n-7[-]", 90)]
    [InlineData(HPChangeEffect.BreakAttack, HPChangeValueType.PlayerAttack, -7, "[FFFFFF]-7[-]", 60)]
    [InlineData(HPChangeEffect.Restrain, HPChangeValueType.PlayerAttack, -7, "[FF7500]-7[-]", 90)]
    [InlineData(HPChangeEffect.Restrain, HPChangeValueType.PlayerDamage, -7, "[FF0000]-7[-]", 60)]
    [InlineData(HPChangeEffect.None, HPChangeValueType.Treat, 55, "[00FF00]+55[-]", 60)]
    [InlineData(HPChangeEffect.Absorb, HPChangeValueType.PlayerAttack, -30, "[F0F0F0]-0[-]", 60)]
    [InlineData(HPChangeEffect.None, HPChangeValueType.None, -0.2, "[FFFFFF]-1[-]", 60)]
    [InlineData(HPChangeEffect.None, HPChangeValueType.PlayerTP, 0.2, "[FF44FF]+1[-]", 60)]
    [InlineData(HPChangeEffect.None, HPChangeValueType.Ignore, -7, null, 0)]
    [InlineData(HPChangeEffect.None, HPChangeValueType.PlayerSP, 7, null, 0)]
    [InlineData(HPChangeEffect.Immune, HPChangeValueType.None, 0, null, 0)]
    public void A_change_has_its_text(
        HPChangeEffect effect,
        HPChangeValueType type,
        double value,
        string? text,
        int fontSize
    ) =>
        Assert.Equal(
            text == null ? null : ((string, int)?)(text, fontSize),
            new HPChangeUIConfig().Write(effect, type, value)
        );

    [Fact]
    public void Who_comes_again_keeps_their_place_and_who_falls_loses_it_until_they_rise()
    {
        Player other = Join<Player>(2, MakeOther(2));
        SceneObject info = Assert.Single(Infos);
        // A second object with ID 2 takes over the widget of the first instead of getting another
        // one.
        Player again = Join<Player>(2, MakeOther(2));
        Assert.Same(info, Assert.Single(Infos));

        // Events of the first object are ignored, since it has left the battle.
        Room.RemoveCharacter(other);
        Room.AddCharacter(again);
        Messenger.Broadcast<FightableCharacter, bool>(MessengerEvents.ON_ENABLE_FLOATING_CHAR_INFO, other, false);
        Assert.True(info.ActiveSelf);
        // Death hides the widget without removing it, so ON_PLAYER_RELIVE, which carries just the
        // ID, can show the same one again.
        again.Kill(ignoreDeadState: true);
        Assert.False(info.ActiveSelf);
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_RELIVE, 2);
        Assert.True(info.ActiveSelf);
        World.Step();
        // Unlike death, this removes the widget, which is gone after the next step.
        again.UnintUI();
        World.Step();
        Assert.Empty(Infos);
    }

    [Fact]
    public void A_monster_shows_its_bar_once_it_is_hurt()
    {
        Monster monster = Join<Monster>(7);
        // The widget is switched off first, so that it's the blow that brings it out. The bar at
        // 0.75 after a loss of 25 corresponds to 100 HP at full health.
        Messenger.Broadcast<FightableCharacter, bool>(MessengerEvents.ON_ENABLE_FLOATING_CHAR_INFO, monster, false);
        monster.ChangeHP(-25, Self, ChangeStatus.Crit, null, ignoreDeadState: true, minHP: 0);
        SceneObject info = Assert.Single(Infos);
        Assert.Equal(0.75f, info.FindDescendant("HP")!.GetComponent<ProgressBar>()!.Value);
        Assert.Equal(["[FFFFFF]cri[-][FFFF00]\n-25[-]"], Texts);
        // A text lives for less than 1.2 s. Other tests rely on this to clear the screen.
        Wait(1.2f);
        Assert.Empty(Texts);
    }

    [Fact]
    public void Who_gets_an_effect_has_its_name_overhead_in_the_players_language()
    {
        const string Looks =
            "{ { name = 'Stun', visOnHud = 1, hudSymCodeNames = 'EFFECT_STUN', hudFontSize = 24 }, { name = 'Focus' } }";
        StatusEffectDataManager.InitShow(LuaManager.Launch().DoString<TableHandle>($"return {Looks}", "looks.lua")!);
        World.Localization.Load("EFFECT_STUN = 眩晕"u8.ToArray());
        Monster monster = Join<Monster>(7);
        // Stun has visOnHud and a name to translate, Focus has neither and Unknown isn't in the
        // table, so one text out of three appears, in its translation.
        foreach (string effect in (string[])["Stun", "Focus", "Unknown"])
            monster.OnBuffAdded(null, effect, StatusEffectType.Debuff, null, availableFloatingText: true);
        Assert.Equal(["眩晕"], Texts);

        Player hidden = Join<Player>(2, MakeOther(2));
        hidden.StartCloak(0f);
        // The monster's text has to be gone by now, or the last check would find it and pass
        // without a text of the player.
        Wait(1.2f);
        string[] before = Texts;
        // After StartCloak(0) an effect must not betray the player by a text; after StartCloak(1)
        // the same effect is shown.
        hidden.OnBuffAdded(null, "Stun", StatusEffectType.Debuff, null, availableFloatingText: true);
        Assert.Equal(before, Texts);
        hidden.StartCloak(1f);
        hidden.OnBuffAdded(null, "Stun", StatusEffectType.Debuff, null, availableFloatingText: true);
        Assert.Contains("眩晕", Texts);
    }

    [Fact]
    public void A_script_that_is_asked_for_a_level_may_strike_itself()
    {
        Player other = Join<Player>(2, MakeOther(2));
        // The hook runs while the HUD handles the blow and makes another HP change in the middle
        // of it. The text must still be the -25 of the outer change, so the inner one may not
        // overwrite its values.
        LuaFunctionHelper.GetFormattedLevel = level =>
        {
            HPChangeArgs.Make(HPChangeEffect.Absorb, HPChangeValueType.Treat, 1);
            return $"Lv {level}";
        };
        try
        {
            other.playerData.level = 5;
            other.ChangeHP(-25, Self, ChangeStatus.None, null, ignoreDeadState: true, minHP: 0);
            Assert.Equal(["[FFFFFF]-25[-]"], Texts);
        }
        finally
        {
            // The hook is static and would otherwise stay in place for the tests that follow, even
            // if this one fails.
            LuaFunctionHelper.GetFormattedLevel = null;
        }
    }

    [Fact]
    public void The_hud_goes_on_listening_while_it_is_hidden()
    {
        // Hiding deactivates the whole HUD object, so its subscriptions must not depend on being
        // active: otherwise it would miss both the monster's arrival and the event that shows it
        // again.
        Run("MessengerLuaHelper.Broadcast('OnShowBattleUI', false)");
        Assert.False(Hud.ActiveSelf);
        Join<Monster>(7);
        Run("MessengerLuaHelper.Broadcast('OnShowBattleUI', true)");
        Assert.Single(Infos);
        Run("MessengerLuaHelper.Broadcast('OnForcePowerTime', true, 0.25)");
        Assert.Equal(0.25f, World.Find("BattleHud(Clone)/Power")!.GetComponent<ProgressBar>()!.Value);
        Assert.Empty(Logged);
    }

    [Fact]
    public void The_crown_and_the_hunted_are_marked_and_a_wrong_number_is_ignored()
    {
        Join<Player>(2, MakeOther(2));
        Join<Player>(3, MakeOther(3));
        // Hunted and crowned players use the same child as their mark, so one array serves for
        // both.
        SceneObject[] marks = [.. Infos.Select(static info => info.FindDescendant("DevilsTip")!)];
        Run("MessengerLuaHelper.Broadcast('OnPlayerBecomeDevils', '2')");
        Run("MessengerLuaHelper.Broadcast('OnPlayerBecomeCrown', 3)");
        Assert.All(marks, static mark => Assert.True(mark.ActiveSelf));
        // 0 takes the crown from player 3 and leaves the mark of the hunted player 2 alone.
        Run("MessengerLuaHelper.Broadcast('OnPlayerBecomeCrown', 0)");
        Assert.Equal([true, false], marks.Select(static mark => mark.ActiveSelf));
        // A number that belongs to nobody passes silently, while text that isn't a number is
        // reported in one message that quotes it.
        Run("MessengerLuaHelper.Broadcast('OnPlayerBecomeDevils', '99')");
        Assert.Empty(Logged);
        Run("MessengerLuaHelper.Broadcast('OnPlayerBecomeDevils', 'nobody')");
        Assert.Contains("\"nobody\"", Assert.Single(Messages));
    }

    [Fact]
    public void Scripts_colour_names()
    {
        // The player becomes a Lua global so that the script can pass the object itself and not
        // its ID.
        Table("_G")["other"] = Join<Player>(2, MakeOther(2));
        Run("MessengerLuaHelper.Broadcast('OnSetCharacterFloatingNameColor', other, Engine.Color(0, 0, 1, 0.5))");
        Label name = Assert.Single(Infos).FindDescendant("Name")!.GetComponentInChildren<Label>()!;
        Assert.Equal(new Color(0f, 0f, 1f, 0.5f), name.Color);
    }

    [Fact]
    public void What_a_player_gains_rises_with_its_sign()
    {
        World.Step();
        Messenger.Broadcast<FightableCharacter, string, string>(
            MessengerEvents.ON_SHOW_FLOATING_CHARGOLDTIPS,
            Self,
            "",
            "+5"
        );
        // Single also proves that one gain makes one sign, as a second sprite of this name would
        // throw.
        Sprite sign = World.FindAll<Sprite>().Single(static sprite => sprite.SceneObject.Name == "Gold");
        Assert.Equal("Meat_B", sign.SpriteName);
        Assert.Equal("+5", sign.SceneObject.GetComponentInChildren<Label>()!.Text);
        Wait(0.5f);
        Assert.True(sign.Transform.LocalPosition.y > 10f);
        Messenger.Broadcast<FightableCharacter>(MessengerEvents.ON_HIDE_FLOATING_CHARGOLDTIPS, Self);
        Assert.False(sign.SceneObject.ActiveInHierarchy);
    }

    [Fact]
    public void Numbers_of_neighbours_rise_side_by_side()
    {
        foreach (int id in (int[])[7, 8])
        {
            Monster monster = Join<Monster>(id);
            // Both monsters stand on the same spot, so without a shift their numbers would cover
            // each other. IDs 7 and 8 serve as the healed amounts and give +7 and +8.
            monster.Transform.Position = new(2f, 1f, 0f);
            monster.BroadcasHPFloatingText(HPChangeArgs.Make(HPChangeEffect.None, HPChangeValueType.Treat, id));
        }
        Wait(0.1f);
        float[] places =
        [
            .. World
                .Ui.HudRoot!.GetComponentsInChildren<Label>()
                .Where(static label => label.Text.Contains('+'))
                .Select(static label => label.Transform.LocalPosition.x),
        ];
        Assert.Equal(2, places.Length);
        // The lower bound keeps the numbers apart, the upper one keeps them near their fighters.
        Assert.InRange(MathF.Abs(places[0] - places[1]), 30f, 120f);
    }

    [Fact]
    public void A_number_does_not_cover_a_word_that_had_to_step_aside()
    {
        BattleUI hud = Hud.GetComponent<BattleUI>()!;
        (Monster neighbour, Monster target) = (Join<Monster>(7), Join<Monster>(8));
        // The order of the waits makes the case: the -7 is 0.7 s old when the word comes and has
        // to make way for it, and 1.2 s old and gone when the -1200 looks for a place. The word is
        // then still on the screen beside its usual place.
        hud.ShowFloatingText(neighbour, "-7", 27);
        Wait(0.7f);
        hud.ShowFloatingText(target, "Stun", 27);
        Wait(0.5f); // The neighbour's number has gone, so there is room above the target again.
        hud.ShowFloatingText(target, "-1200", 27);
        Wait(0.3f);
        Label[] texts = [.. World.Ui.HudRoot!.GetComponentsInChildren<Label>().Where(static label => label.Text != "")];
        Assert.Equal(2, texts.Length);
        Vector3 way = texts[0].Transform.LocalPosition - texts[1].Transform.LocalPosition;
        // Two texts are clear of each other if their centres are at least half the sum of their
        // widths apart, or more than 26 in height, which is just below the font size of 27.
        Assert.True(MathF.Abs(way.x) >= (texts[0].Width + texts[1].Width) / 2f || MathF.Abs(way.y) > 26f, $"{way}");
    }

    [Fact]
    public void Others_may_let_texts_rise()
    {
        BattleUI hud = Hud.GetComponent<BattleUI>()!;
        // Unlike the texts of HPChangeUIConfig, this one has no line break between the word and
        // the number.
        string text = BattleUI.GetFullText("cri", "-7", "FFFFFF", "FFFF00");
        hud.ShowFloatingText(Join<Monster>(7), text, 40);
        // This player was made but hasn't joined, so there is no widget to rise from and the call
        // does nothing.
        hud.ShowFloatingText(MakeOther(8), "Nowhere", 40);
        Assert.Equal(["[FFFFFF]cri[-][FFFF00]-7[-]"], Texts);
    }

    [Fact]
    public void Events_for_those_without_a_widget_do_nothing()
    {
        // The stranger has no widget, and these events must pass without an exception, a text or a
        // log entry.
        FightableCharacter stranger = new SceneObject("Stranger").AddComponent<FightableCharacter>();
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_CAST, stranger, 1, 2);
        Messenger.Broadcast(MessengerEvents.ON_HIDE_FLOATING_CHARGOLDTIPS, stranger);
        Messenger.Broadcast(MessengerEvents.ON_REMOVE_FLOATING_TEXT, stranger);
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_EXP_CHANGED, 5, 1, 2);
        stranger.BroadcasHPFloatingText(HPChangeArgs.Make(HPChangeEffect.None, HPChangeValueType.None, 1));
        Assert.Empty(Texts);
        Assert.Empty(Logged);
    }

    /// <summary>
    /// Adds a child to the HUD from its own OnCreated, while the object that holds the BattleUI is
    /// still being set up.
    /// </summary>
    public class EarlyPiece : Component
    {
        protected override void OnCreated() =>
            GetComponent<BattleUI>()!.AddHUDChild(World.Assets.Find<SceneObject>("TipText"));
    }

    [Fact]
    public void A_piece_that_is_made_with_the_HUD_appears()
    {
        // The HUD of the base class must be gone at once, so that the root found below belongs to
        // the copy with the early piece.
        Hud.DestroyNow();
        // The template names EarlyPiece by text, so the world must know the types of this assembly
        // before reading it.
        World.Types.Add(typeof(EarlyPiece).Assembly);
        Template.Read(World, """{ "template": "BattleHud", "components": { "EarlyPiece": {} } }""").Copy();
        Assert.True(World.Ui.HudRoot!.FindChild("TipText(Clone)")!.ActiveInHierarchy);
    }

    [Fact]
    public void A_monster_that_comes_during_a_film_shows_its_loss_at_the_first_blow()
    {
        // The monster joins and has its widget switched off while the HUD is hidden. Its first
        // blow afterwards must find the widget and show 75 of 100 HP.
        Hud.SetActive(false);
        Monster monster = Join<Monster>(7);
        Messenger.Broadcast<FightableCharacter, bool>(MessengerEvents.ON_ENABLE_FLOATING_CHAR_INFO, monster, false);
        Hud.SetActive(true);
        monster.ChangeHP(-25, Self, ChangeStatus.None, null, ignoreDeadState: true, minHP: 0);
        Assert.Equal(0.75f, Assert.Single(Infos).FindDescendant("HP")!.GetComponent<ProgressBar>()!.Value);
    }
}
