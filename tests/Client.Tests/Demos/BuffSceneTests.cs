/*
 * Tries the status effects in the scene "Buffs" as a player would, by key, and checks both what
 * the characters receive and what the interface lists. The long test depends on its order: it
 * subscribes to the hero's effects first, and later phases rely on effects that earlier ones gave.
 * The others change a button's effect and go through all rows of the effect tables.
 */
using Engine;
using Lockstep;

/// <summary>The scene "Buffs".</summary>
public class BuffSceneTests : WorldTest
{
    public override void Dispose()
    {
        base.Dispose();
        // Room is static and would otherwise outlive the world that this test has just disposed
        // of.
        LockstepManager.Room = null;
    }

    [Fact]
    public void Every_key_brings_an_effect_that_shows()
    {
        World.Open("Buffs");
        World.Run(seconds: 0.1f);
        var hero = World.Find("Hero")!.GetComponent<FightableCharacter>()!;
        var troll = World.Find("Troll")!.GetComponent<FightableCharacter>()!;
        List<string> seen = [];
        hero.statusController!.onEffectAdded += (effect, _, _) => seen.Add(effect.name);
        // Counts through the keys, which works because the digits follow one another in the enum.
        for (Key key = Key.Digit1; key <= Key.Digit9; key++)
            World.Tap(key);
        World.Run(seconds: 0.3f);
        Assert.Equal("Burn Frozen Stun Slow Regen Shield Haste Thorns Rage", string.Join(' ', seen));
        // The list isn't a copy of "seen": Burn and Slow have no row, and some rows show another
        // text than the effect's name, such as "Stunned" for Stun.
        Assert.Equal(
            "Frozen Stunned Regeneration Shield Haste Thorns Rage",
            string.Join(' ', World.Find("GUI/Knight/List/Effects")!.GetComponent<Grid>()!.GetChildren().Select(NameOf))
        );

        World.Run(seconds: 3f);
        Assert.True(troll.curHP < troll.maxHP); // Thorns.

        // The handler keeps writing to this same list, so it is emptied, not replaced. Later finds
        // of "Regen" and "Shield" must therefore be new ones.
        seen.Clear();
        // Tab switches the digits to the second group of effects.
        World.Tap(Key.Tab);
        for (Key key = Key.Digit1; key <= Key.Digit9; key++)
            World.Tap(key);
        World.Run(seconds: 0.3f);
        Assert.Equal(
            "Comets Frostblade Splinters LastStand Clarity Majesty Blessing Invisible", // "Clarity" prevents "Taunt".
            string.Join(' ', seen)
        );
        // The list, which is now longer than its window, doesn't cover the buttons.
        Vector3 button = World.Find("GUI/Gifts/Comets")!.Transform.Position;
        World.Input.MoveMouse((Vector2)World.Ui.FindUiCamera(Layers.UI)!.Camera!.WorldToScreen(button));
        World.Step();
        Assert.Equal("Comets", World.Ui.HoveredObject?.Name);
        World.Run(seconds: 8f);
        Assert.Contains("Regen", seen); // Given by "Majesty".
        // "LastStand" responds to low health, so the hero is brought down to a fifth of the
        // maximum, and the next run gives it time to act.
        hero.curHP = hero.maxHP / 5;
        World.Run(seconds: 2.5f);
        Assert.Contains("Shield", seen); // Given by "LastStand".
        Assert.InRange(hero.enhancement.attackEnh.ToFloat(), 0.4f, 0.5f);
        // Infos are allowed; any warning or error fails the test.
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Authors_try_an_effect_by_naming_it_on_a_button()
    {
        World.Open("Buffs");
        // The effect is changed before the world first runs. Digit1, which otherwise gives Burn,
        // then gives the new one.
        World.Find("GUI/Common/Burn")!.GetComponent<BuffButton>()!.effect = "IronSkin";
        World.Run(seconds: 0.1f);
        World.Tap(Key.Digit1);
        World.Run(seconds: 0.3f);
        Assert.True(World.Find("Hero")!.GetComponent<FightableCharacter>()!.ContainsStatusEffect("IronSkin"));
    }

    [Fact]
    public void Every_effect_of_the_tables_has_a_template_and_a_look()
    {
        World.Open("Buffs");
        World.Run(seconds: 0.1f);
        StatusEffectRepository all = StatusEffects.Instance.BuildRepository(new SceneObject("Owner"), flag: 7);
        // Goes by the rows of the tables and not by the buttons, so an effect that this scene
        // doesn't offer is checked as well.
        Assert.All(
            DataTable.All.SelectMany(table => table.Records).OfType<StatusEffectData>(),
            row =>
            {
                Assert.NotNull(all.GetStatusEffect(row.name));
                Assert.NotNull(StatusEffectDataManager.GetStatusEffectShowData(row.name));
            }
        );
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
    }

    private static string NameOf(Transform row) => row.Find("Name")!.GetComponent<Label>()!.Text;
}
