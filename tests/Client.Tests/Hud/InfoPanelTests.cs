/*
 * Checks the panel that shows a character's HP, shield and effects and passes monsters on to a
 * script. The constructor opens a scene, takes its troll and adds the panel to the GUI. The tests
 * give the panel a character with SetCharacter, change that character or the shown values, and
 * step the world before they read labels, icons and the bar.
 */
using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>A panel about the troll of the scene "Buffs".</summary>
public class InfoPanelTests : WorldTest
{
    private readonly FightableCharacter troll;
    private readonly CharacterInfoUIHandler panel;

    public InfoPanelTests()
    {
        World.Open("Buffs");
        World.Run(seconds: 0.1f);
        troll = World.Find("Troll")!.GetComponent<FightableCharacter>()!;
        panel = World
            .Ui.AddChild(World.Find("GUI")!, World.Assets.Find<SceneObject>("Hud/InfoPanel")!)
            .GetComponent<CharacterInfoUIHandler>()!;
    }

    public override void Dispose()
    {
        base.Dispose();
        // The room is static and would outlast the world, so it is cleared once the world is gone.
        LockstepManager.Room = null;
    }

    private string TextOf(string name) => panel.SceneObject.FindDescendant(name)!.GetComponent<Label>()!.Text;

    private string[] Icons =>
        [
            .. panel
                .Transform.Find("Buffs")!
                .SceneObject.GetComponentsInChildren<Sprite>()
                .Where(static sprite => sprite.SceneObject.Name == "Icon")
                .Select(static sprite => sprite.SpriteName),
        ];

    [Fact]
    public void It_shows_HP_shield_and_effects_the_good_ones_first()
    {
        panel.SetCharacter(troll);
        troll.AddBuff("Burn", 1, BuffType.None, troll.SceneObject, null, loosely: false);
        troll.AddBuff("Shield", 1, BuffType.None, troll.SceneObject, null, loosely: false);
        // The shield's strength is read from the effect, so the rates below hold for whatever
        // strength it has. With 30, the maximum is 100 and the HP are 90.
        int shield = troll.statusController!.GetStatusEffect("Shield")!.shieldLogic!.remainShield;
        (troll.maxHP, troll.curHP) = (shield * 10 / 3, shield * 3);
        World.Step();
        // Burn was added first, so the order comes from the kind of effect and not from the time.
        Assert.Equal(["StatusShield", "StatusBurn"], Icons);
        Assert.Equal($"{troll.curHP}+{shield} / {troll.maxHP}", TextOf("Label"));
        HpBar bar = panel.SceneObject.GetComponentInChildren<HpBar>()!;
        // HP and shield together exceed the maximum, so the bar is shared out over their sum: 90
        // of 120 and 30 of 120.
        Assert.Equal((0.75f, 0.25f), (bar.hpRate, bar.sheildRate));
        troll.RemoveAllStatusEffects();
        World.Step();
        Assert.Empty(Icons);
        // Without the shield the bar measures against the maximum again. The rounding absorbs what
        // the whole-number division by 3 cut off.
        Assert.Equal((0.9f, 0f), (MathF.Round(bar.hpRate, 2), bar.sheildRate));
    }

    [Fact]
    public void Other_HP_and_shields_show_until_the_characters_own_change()
    {
        panel.SetCharacter(troll);
        (troll.maxHP, troll.curHP) = (100, 90);
        // The panel takes in 90 of 100 first. Otherwise the character's own values would still be
        // news after the override and replace it.
        World.Step();
        Assert.True(panel.UpdateHPValue(50, 200));
        // The result tells whether anything changed, so the same values a second time give false.
        Assert.False(panel.UpdateHPValue(50, 200));
        Assert.True(panel.UpdateHPShieldValue(30));
        World.Step();
        Assert.Equal("50+30 / 200", TextOf("Label"));
        troll.curHP = 80;
        World.Step();
        // Only the HP changed on the character, so they return to its own values while the shield
        // of 30 stays.
        Assert.Equal("80+30 / 100", TextOf("Label"));
    }

    [Fact]
    public void Its_script_hears_who_it_is()
    {
        LuaManager scripts = LuaManager.Instance!;
        // The function leaves what it was told in the table, where the last line of the test reads
        // it.
        scripts.DoString(
            "Panel = {} function Panel:OnSetMonster(id, level) self.told = id .. ' ' .. level end",
            "test"
        );
        Monster monster = new SceneObject("Monster").AddComponent<Monster>();
        (monster.monsterID, monster.level) = (4, 7);
        panel.SetLuaHandler(scripts.DoString<Lua.TableHandle>("return Panel", "test"));
        panel.SetCharacter(monster);
        panel.SetCharacter(troll); // The script has no function for characters that aren't monsters.
        Assert.Equal("4 7", scripts.DoString<string>("return Panel.told", "test"));
    }
}
