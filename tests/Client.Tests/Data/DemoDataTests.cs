/*
 * Loads the game's own Lua design tables and checks that they fit together: the skills, effects
 * and buffs that rows refer to must exist, and each hero must have what a fight needs. The
 * constructor registers the scripts as assets and runs GameData.lua, which fills the static data
 * managers. Skill lookups receive one shared record, but the tests look only at whether they
 * succeed. A last test covers copying and printing of tables.
 */
using Engine;
using Lua;

/// <summary>The design tables that come with the game, handed over by their own script.</summary>
public class DemoDataTests : ScriptTest
{
    private readonly SkillInitiativeData data = new();

    public DemoDataTests()
    {
        Const.DebugBuild = true; // Names columns that nothing reads.
        string folder = Path.Combine(AppContext.BaseDirectory, "scripts");
        foreach (string file in Directory.GetFiles(folder, "*.lua", SearchOption.AllDirectories))
        {
            // Scripts are known by their path below the folder, without extension and with forward
            // slashes on any system.
            string name = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
            World.Assets.Add(name, new TextAsset(name, File.ReadAllBytes(file)));
        }
        // Comes last, when the other scripts can already be found by name.
        Scripts.DoFile("GameData.lua");
    }

    /// <summary>
    /// Records of different types sit in the same collection of tables, so the type picks out the
    /// wanted ones.
    /// </summary>
    private static IEnumerable<T> All<T>() => DataTable.All.SelectMany(table => table.Records).OfType<T>();

    [Fact]
    public void What_a_row_refers_to_exists()
    {
        Assert.All(
            All<MonsterData>(),
            monster =>
            {
                Assert.All(
                    monster.skillIDs,
                    skillID => Assert.True(SkillDataManager.GetMonsterSkillData(skillID, data))
                );
                // Monster data must be found for each level from 1 to 10, not just for levels that
                // have a row.
                Assert.All(
                    Enumerable.Range(1, 10),
                    level => Assert.NotNull(MonsterDataManager.GetMonsterData(monster.monsterID, level))
                );
                bool hasHeroBody = monster.heroMoveSpeed > 0; // Then the scale is the hero's.
                Assert.True(monster.basicHP > 0 && (hasHeroBody || monster.fxScale != Vector3.Zero));
            }
        );
        Assert.All(
            All<SkillBasicData>(),
            skill => Assert.True(SkillDataManager.GetSkillInitiativeData(skill.skillID, 1, data))
        );
        // The result is not compared with anything. Only an exception, or an entry in the log that
        // is checked at the end, makes this fail.
        Assert.All(All<SkillAIData>(), hint => SkillDataManager.GetSkillBasicData(hint.skillID));
        IEnumerable<int> effects = All<SkillInitiativeData>().SelectMany(skill => skill.effectIDs);
        Assert.All(effects, effectID => Assert.NotNull(SkillDataManager.GetAttackEffectItem(effectID)));
        // Buffs are named in three places: active skills, passive skills and attack effects. An
        // attack effect may have none, so its empty name is left out. Level 1 is the one that must
        // exist.
        IEnumerable<string> buffs = All<SkillInitiativeData>()
            .SelectMany(skill => skill.statusEffects.Select(buff => buff.effectName))
            .Concat(All<SkillPassiveData>().SelectMany(skill => skill.statusEffects.Select(buff => buff.effectName)))
            .Concat(All<AttackEffectItem>().Select(item => item.statusEffectName).Where(name => name != ""));
        Assert.All(buffs, name => Assert.NotNull(StatusEffectDataManager.GetStatusEffectData(name, 1)));
        Assert.Empty(Logged);
    }

    [Theory]
    [InlineData("Knight")]
    [InlineData("Mage")]
    [InlineData("Ranger")]
    public void Every_hero_can_fight(string hero)
    {
        Player player = MakePlayer(1);
        player.playerData.luaData = Table($"{{ hero = '{hero}' }}");
        // Fills the skills of player 1 from the hero's table. The lookups below go by this
        // player's skills, so it has to come before them.
        SkillDataManager.InitPlayerSkillCache(1, Table($"Heroes.{hero}"));
        Assert.True(SkillDataManager.GetAttackSkillData(1, player, data, berror: true));
        Assert.True(SkillDataManager.GetAttackSkillData(2, player, data, berror: true));
        Assert.True(SkillDataManager.GetEquippedSkillData(1, player, data, berror: true));
        Assert.True(SkillDataManager.GetDodgeSkillData(DodgeType.Normal, player, data));
        // The index also demands that the hero has at least one passive skill.
        Assert.NotNull(SkillDataManager.GetSkillPassiveData(SkillDataManager.GetPassiveSkills(player)[0]));
        // The highest requirement is worked out again from slots 0 to 2 and must match the
        // manager's own answer.
        Assert.Equal(
            Enumerable.Range(0, 3).Max(slot => KnownSkills.On(slot, player).spRequirement),
            SkillDataManager.GetMaxSPRequirementBySkillConfig(player)
        );
        Assert.Empty(Logged);
    }

    [Fact]
    public void Tables_can_be_copied_and_shown()
    {
        // The table contains itself, so a plain walk through it would never end. Printing puts
        // "..." where it meets the table again, and the copy must refer to itself, not to the
        // table it was made from.
        TableHandle ring = Table("(function() local t = { 1, name = 'x' } t.self = t return t end)()");
        Assert.Equal("""{ 1, name = "x", self = ... }""", ScriptHelp.DumpToString(ring));
        TableHandle copy = ScriptHelp.DeepCopy(ring)!;
        Assert.True(copy != ring && (TableHandle)copy["self"]! == copy);
    }
}
