using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>A panel about the hero of the scene "Buffs".</summary>
public class InfoPanelTests : WorldTest
{
    private readonly FightableCharacter hero;
    private readonly CharacterInfoUIHandler panel;

    public InfoPanelTests()
    {
        World.Open("Buffs");
        World.Run(seconds: 0.1f);
        hero = World.Find("Hero")!.GetComponent<FightableCharacter>()!;
        panel = World
            .Ui.AddChild(World.Find("GUI")!, World.Assets.Find<SceneObject>("Hud/InfoPanel")!)
            .GetComponent<CharacterInfoUIHandler>()!;
    }

    public override void Dispose()
    {
        base.Dispose();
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
        panel.SetCharacter(hero);
        hero.AddBuff("Burn", 1, BuffType.None, hero.SceneObject, null, loosely: false);
        hero.AddBuff("Shield", 1, BuffType.None, hero.SceneObject, null, loosely: false);
        int shield = hero.statusController!.GetStatusEffect("Shield")!.shieldLogic!.remainShield;
        (hero.maxHP, hero.curHP) = (shield * 10 / 3, shield * 3);
        World.Step();
        Assert.Equal(["Shield", "Fire"], Icons);
        Assert.Equal($"{hero.curHP}+{shield} / {hero.maxHP}", TextOf("Label"));
        HpBar bar = panel.SceneObject.GetComponentInChildren<HpBar>()!;
        Assert.Equal((0.75f, 0.25f), (bar.hpRate, bar.sheildRate));
        hero.RemoveAllStatusEffects();
        World.Step();
        Assert.Empty(Icons);
        Assert.Equal((0.9f, 0f), (MathF.Round(bar.hpRate, 2), bar.sheildRate));
    }

    [Fact]
    public void Its_script_hears_who_it_is()
    {
        LuaManager scripts = LuaManager.Instance!;
        scripts.DoString(
            "Panel = {} function Panel:OnSetMonster(id, level) self.told = id .. ' ' .. level end",
            "test"
        );
        Monster monster = new SceneObject("Monster").AddComponent<Monster>();
        (monster.monsterID, monster.level) = (4, 7);
        panel.SetLuaHandler(scripts.DoString<Lua.TableHandle>("return Panel", "test"));
        panel.SetCharacter(monster);
        panel.SetCharacter(hero); // No function is for those.
        Assert.Equal("4 7", scripts.DoString<string>("return Panel.told", "test"));
    }
}
