/*
 * Feeds small Lua tables to the client's data managers and compares the outcome with the exact
 * wording a script author would see. Run executes a snippet, Messages and Logged hold what was
 * logged meanwhile, and ErrorOf returns the text of an error that stopped the script. The
 * distinction matters: a duplicate row or an unknown column is logged and the script goes on,
 * while a bad wave or an unknown food stops it. Tests that require modules of the content first
 * call ClientStart.Prepare and then AddPacks. The last tests cover static stores that scripts and
 * client share: records, NPC texts and global values.
 */
using Engine;

/// <summary>The tables of puppets, items and elements, and records that scripts store in the client.</summary>
public class SmallTableTests : ScriptTest
{
    [Fact]
    public void Small_tables_keep_the_first_row_of_an_id()
    {
        // The repeated rows differ from the first ones on purpose: had the second puppet 7 won,
        // its weight would no longer be Max, and item 3 would be called Elixir.
        Run(
            """
            PuppetDataManager.Init { { puppetID = 7, name = 'Wolf', weight = 'Max' }, { puppetID = 7 }, { puppetID = 8 } }
            ItemDataManager.Init { { itemID = 3, name = 'Potion' }, { itemID = 3, name = 'Elixir' } }
            NpcDataManager.InitNpcData { { npcID = 1, name = 'Smith' }, { npcID = 1 } }
            """
        );
        Assert.Equal(
            [
                "PuppetData [7]: Duplicated puppet data [7]",
                "ItemData [3]: Duplicated data for item [3]",
                "NpcData [1]: Duplicated npc data for npcID: [1]",
            ],
            Messages
        );
        // Puppet 8 sets no weight and so shows the default, Imm. Puppet 7 must still have the Max
        // of its first row.
        Assert.Equal(
            (CharacterWeight.Max, CharacterWeight.Imm),
            (PuppetDataManager.GetPuppetData(7)!.weight, PuppetDataManager.GetPuppetData(8)!.weight)
        );
        Assert.Equal("Potion", Get<string>("ItemDataManager.GetItemData(3).name"));
        Assert.Null(PuppetDataManager.GetPuppetData(9));
        // The count is still the three duplicates, which proves that asking for the missing puppet
        // 9 logged nothing. A missing NPC, by contrast, is logged by the lookup below.
        Assert.Equal(3, Logged.Count);
        Assert.Null(NpcDataManager.GetNpcData(2));
        Assert.Equal("No npc data match with npcID: [2] in NpcData", Logged[^1].Text);
    }

    [Fact]
    public void A_misspelt_column_is_named_once()
    {
        // Two rows carry the misspelt column, but the log must hold a single message, which names
        // the first of them by its key, 2.
        Run("ItemDataManager.Init { { itemID = 1, name = 'Potion' }, { itemID = 2, nmae = 'Elixir' }, { nmae = '' } }");
        Assert.Equal(["ItemData [2]: there is no column \"nmae\""], Messages);
    }

    [Fact]
    public void Faults_in_a_script_s_table_name_its_file_and_the_row_s_key()
    {
        // Placing the tables in package.loaded under a module name lets the client tell which
        // script they belong to: 'tables.Effects' is reported as tables/Effects.lua. Tables passed
        // inline, as in the other tests, are reported under the name of their row type instead.
        Run(
            """
            package.loaded['tables.Effects'] = { { name = 'Slow', level = 2, tiem = 1 } }
            package.loaded['tables.Skills'] = { normal = { { skillID = 3, attackType = 'x' } } }
            StatusEffectDataManager.Init(package.loaded['tables.Effects'])
            """
        );
        Assert.Equal(["tables/Effects.lua [Slow, level 2]: there is no column \"tiem\""], Messages);
        // The table passed here is the inner one, "normal", and its file is found all the same.
        // Unlike the unknown column above, a value that can't be converted raises an error in the
        // script.
        Assert.Contains(
            "tables/Skills.lua [3]: attackType: ",
            ErrorOf("SkillDataManager.InitBasicData(package.loaded['tables.Skills'].normal)")
        );
    }

    /// <summary>
    /// Each script contains one value that can't be kept as written. In '1;9', for instance, effect
    /// 1 exists and 9 doesn't, so the warning names row 9 alone; skill 4 fails because only skill 3
    /// was given basic data.
    /// </summary>
    [Theory]
    [InlineData(
        "FoodDataManager.InitFoodDataMap { { foodID = 1, effectIDs = 'Regen' } }",
        "FoodData [1]: effectIDs: expected a table, found \"Regen\""
    )]
    [InlineData(
        "MonsterDataManager.InitMonsterBuffImmune { { buffImmuneID = 2, buffs = { 'Slow' } } }",
        "MonsterBuffImmuneData [2]: buffs: expected a single value, found a table"
    )]
    [InlineData(
        """
            SkillDataManager.InitAttackEffectItems { { effectID = 1 } }
            SkillDataManager.InitInitiativeData { { skillID = 3, level = 1, effectIDs = '1;9', efficiencies = {} } }
            """,
        "SkillInitiativeData [3, 1]: AttackEffectItem has no row [9]"
    )]
    [InlineData(
        """
            SkillDataManager.InitBasicData { { skillID = 3 } }
            SkillDataManager.InitInitiativeData { { skillID = 4, level = 1, efficiencies = {} } }
            """,
        "SkillInitiativeData [4, 1]: no skillBasicData skillID 4 in SkillBasicData"
    )]
    [InlineData(
        "FoodDataManager.InitFoodDataMap { { foodID = 1, foodType = 16 } }",
        "FoodData [1]: foodType: there is no EFoodType '16'"
    )]
    public void Authors_hear_of_values_that_would_be_lost(string script, string warning)
    {
        Run(script);
        // This overload counts the messages equal to the warning and demands exactly one. Other
        // messages beside it wouldn't fail the test.
        Assert.Single(Messages, warning);
    }

    /// <summary>
    /// An entry lists tag, level and count by position, followed by named options. So "'Boar', 1"
    /// has a level but lacks the count, and an entry with nothing in it has nil for its tag.
    /// </summary>
    [Theory]
    [InlineData("'Boar', 1, 1, coin = 2", "Wave 2, Boar: there is no option \"coin\"")]
    [InlineData("'Boar', 1", "Wave 2, Boar: the count is missing")]
    [InlineData("'Boar', coins = 2", "Wave 2, Boar: the level is missing")]
    [InlineData("'Bore', 1, 1", "Wave 2, Bore: no monster has this tag")]
    [InlineData("", "Wave 2, nil: no monster has this tag")]
    public void A_fault_in_a_wave_is_an_error_in_the_stages_own_script(string entry, string fault)
    {
        ClientStart.Prepare(World);
        World.Assets.AddPacks(World.Paths.Content);
        // The faulty entry comes second in wave 2, after a valid one. The wave number in the
        // message is therefore the key of the table, not a position: there is no wave 1.
        Run($"waves = {{ [2] = {{ {{ 'Shroom', 1, 2 }}, {{ {entry} }} }} }}");
        foreach (string use in new[] { "open", "announce" })
            Assert.StartsWith($"test.lua:2: {fault}", ErrorOf($"\nrequire('stages.Supplies').{use}(waves, {{}})"));
    }

    [Fact]
    public void A_misspelt_food_is_an_error()
    {
        ClientStart.Prepare(World);
        World.Assets.AddPacks(World.Paths.Content);
        Run("foods = require 'tables.FoodIDs'");
        // Reading foods.meat succeeds, so the error comes from the mere lookup of the unknown
        // name, on the line where the script makes it.
        Assert.StartsWith("test.lua:2: There is no food \"meet\"", ErrorOf("\nreturn { foods.meat, foods.meet }"));
    }

    [Fact]
    public void Developers_hear_of_values_that_nothing_reads()
    {
        // The switches come before the reading because the reports are made while templates and
        // tables are read. The assembly is added so that the template can name its components.
        Const.DebugBuild = true;
        World.Types.Add(typeof(Vantrels).Assembly);
        World.Assets.ReportsUnreadData = true;
        Template.Read(
            World,
            """{ "children": [{ "name": "Mind", "components": { "Vantrels": { "sightDistance": 9, "initialState": null }, "AttackStateEx": { "skillShow": { "enabled": true } } } }] }""",
            "Troll"
        );
        Run("SkillDataManager.InitAIData { { skillID = 1 }, { skillID = 2, maxDistance = 3 } }");
        Run("PuppetDataManager.Init { { puppetID = 1, weight = 'Max' } }");
        // Only values that were really set are reported: "initialState" is null and goes
        // unmentioned, and skill 1 has no maxDistance, so skill 2 is the row named. A value in a
        // nested record is listed under the record's type, SkillShowInfo, not under the component.
        Assert.Equal(
            [
                "Template, Troll/Mind: nothing reads Vantrels.sightDistance",
                "Template, Troll/Mind: nothing reads SkillShowInfo.enabled",
                "SkillAIData [2]: nothing reads the column \"maxDistance\"",
                "PuppetData [1]: nothing reads the column \"weight\"",
            ],
            Messages
        );
    }

    [Fact]
    public void Elements_relate_to_others_but_never_to_none()
    {
        // The relation has a direction: 1 leads up to 2, but 2 doesn't lead up to 1. Row 1 names
        // no element to go down to, and asking about 0 must not turn that gap into a match.
        Run("PropertyDataManager.InitPropertyData { { property = 1, upToProperty = 2 } }");
        Assert.True(PropertyDataManager.IsPropertyUpTo(1, 2));
        Assert.False(PropertyDataManager.IsPropertyUpTo(2, 1) || PropertyDataManager.IsPropertyDownTo(1, 0));
    }

    [Fact]
    public void Scripts_park_records_in_the_client()
    {
        // Records and record arrays are separate stores that may use the same name, and
        // RemoveRecord clears both. The comparisons with == show that the very same Lua table
        // comes back, not a copy.
        Run(
            """
            local record = { 5 }
            DataManager.SetRecord('bag', record)
            DataManager.SetRecordArray('bag', { record })
            DataManager.SetRecord('', record)
            same = DataManager.GetRecord('bag') == record and DataManager.GetRecordArray('bag')[1] == record
            DataManager.RemoveRecord('bag')
            gone = DataManager.GetRecord('bag') == nil and DataManager.GetRecordArray('bag') == nil
            """
        );
        Assert.True(Get<bool>("same") && Get<bool>("gone"));
        Assert.Null(DataManager.GetRecord(""));
        Assert.Empty(Logged);
        Run("DataManager.SetRecord('bag', nil)");
        Assert.Equal(["try to set a null record \"bag\""], Messages);
    }

    [Fact]
    public void Npc_texts_come_from_the_scripts()
    {
        string? text = null;
        // The field is static and may still hold a function of an earlier script. Without one, the
        // callback must be answered all the same.
        UIDataManager.getNPCText = null;
        UIDataManager.GetNPCText("hello", answer => text = answer);
        Assert.Equal("", text);
        // The script assigns its function to the client's field and replies through
        // OnNPCTextCallback. It does so before returning, so the answer can be checked right after
        // the call.
        Run("function UIDataManager.getNPCText(id, callback) UIDataManager.OnNPCTextCallback(callback, id .. '!') end");
        UIDataManager.GetNPCText("hello", answer => text = answer);
        Assert.Equal("hello!", text);
    }

    [Fact]
    public void A_shared_value_is_set_once()
    {
        // Global is static: a "mode" left behind by another test would make the first AddValue
        // throw.
        Global.ClearShareVars();
        Global.AddValue("mode", "a");
        // The failed second call must leave the first value, "a", in place. To change a value, it
        // has to be removed first.
        Assert.Throws<ArgumentException>(() => Global.AddValue("mode", "b"));
        Assert.Equal("a", Global.GetValue("mode"));
        Global.RemoveValue("mode");
        Assert.Null(Global.GetValue("mode"));
    }
}
