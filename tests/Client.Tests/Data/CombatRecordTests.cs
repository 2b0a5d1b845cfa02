/*
 * Hands Lua tables to the records of the fight and checks what becomes of them: status effects,
 * monster spawns, puppet requests and player data, along with the arithmetic of a throw. Scripts
 * give fixed-point fields as raw whole numbers, ten thousand to one, and some lists as text parted
 * by semicolons. Status effects are kept by a static manager, which its test fills with three
 * tables before asking for anything.
 */
using Engine;
using Lockstep.Math;

/// <summary>Records of the fight, as scripts hand them over.</summary>
public class CombatRecordTests : ScriptTest
{
    [Fact]
    public void Status_effects_go_by_name_and_level()
    {
        // Lists treat empty entries differently. The time bonuses drop them, and also an entry
        // without a name; the puppet ids turn them into 0; the immunities keep them as empty text.
        // The third row repeats name and level, so it is reported and the first stays.
        StatusEffectDataManager.Init(
            Table(
                """
                {
                    { name = 'Burn', level = 1, changeHP = -500, extraBuffTimeBonus = 'A~0.5;;B~0.25;~0.3', puppetIDs = '3;;5' },
                    { name = 'Burn', level = 2, extraImmnueBuffs = 'Ice;' },
                    { name = 'Burn', level = 1 },
                }
                """
            )
        );
        // The name joins its codes without the semicolons, and the icon name puts its own code
        // before them: "x" and "abc" give "xabc".
        StatusEffectDataManager.InitShow(
            Table("{ { name = 'Burn', hudSymCodeNames = 'a;b;c', hudSymCodeIcons = 'x', visOnHud = 1 } }")
        );
        StatusEffectDataManager.InitEffectStateBuff(
            Table(
                """
                {
                    { effectName = 'Burn', affectPuppets = { 7, 8.4 } },
                    { effectName = 'Ice', affectProjectiles = { 'Arrow' } },
                }
                """
            )
        );

        StatusEffectData burn = StatusEffectDataManager.GetStatusEffectData("Burn", 1)!;
        Assert.Equal(LFloat.FromRaw(-500), burn.changeHP);
        Assert.Equal(
            "A 5000, B 2500",
            string.Join(", ", burn.extraBuffTimeBonus.Select(b => $"{b.buffName} {b.bonus._val}"))
        );
        Assert.Equal([3, 0, 5], burn.puppetIDs);
        Assert.Equal(["Ice", ""], StatusEffectDataManager.GetStatusEffectData("Burn", 2)!.extraImmnueBuffs);
        Assert.Equal(
            "StatusEffectData [Burn, level 1]: Duplicated status effect data. name = Burn, level = 1",
            Assert.Single(Messages)
        );

        // Each lookup returns the same shared object and clears its assistData. Whatever a caller
        // notes there is lost with the next lookup.
        burn.assistData.buffType = BuffType.FoodBuff;
        Assert.Same(burn, StatusEffectDataManager.GetStatusEffectData("Burn", 1));
        Assert.Equal(BuffType.None, burn.assistData.buffType);

        StatusEffectShowData show = StatusEffectDataManager.GetStatusEffectShowData("Burn")!;
        Assert.Equal(("abc", "xabc", true), (show.hudName, show.hudIconName, show.visOnHud));

        // Puppet 8 is found because 8.4 in the table was cut to a whole number. The second call
        // adds to the list it is given, so Burn stays first and Ice follows.
        Run(
            """
            states = {}
            StatusEffectDataManager.GetEffectForStateDatasByPuppetID(8, states)
            StatusEffectDataManager.GetEffectForStateDatasByProjectileName('Arrow', states)
            """
        );
        Assert.Equal("Burn, Ice", Get<string>("states[1].effectName .. ', ' .. states[2].effectName"));
    }

    [Fact]
    public void A_refilled_monster_keeps_the_lists_that_a_table_lacks()
    {
        var info = new MonsterSpawnInfo();
        info.From(
            Table("{ monsterID = 5, level = 1, isBoss = 2, showHeadInfo = 1, hpBonus = 5000, effects = { 'Haste' } }")
        );
        // The object is filled a second time. Plain fields that this table lacks fall back to zero
        // or false, but the effects of the first fill remain. Only a table that names the list,
        // even an empty one, replaces them.
        info.From(Table("{ monsterID = 6, foodInfos = { { foodID = 1, networkID = 2 } } }"));
        Assert.Equal((6, 0, false, false), (info.monsterID, info.isBoss, info.showHeadInfo, info.IsValid));
        Assert.Equal(LFloat.zero, info.bonusInfo.hpBonus);
        Assert.Equal(["Haste"], info.effects);
        Assert.True(Assert.Single(info.foodSpawnInfos).IsValid);
        info.From(Table("{ effects = {} }"));
        Assert.Empty(info.effects);
    }

    [Fact]
    public void A_request_for_a_puppet_comes_back_as_it_went()
    {
        var request = new PuppetRequestData
        {
            puppetRequestID = 4,
            dieWithOwner = true,
            attackDetailState = "Skill",
            pos = new(1f, 2.5f, 3f),
            puppetNetworkID = 9,
        };
        // Flags are written as 0 or 1, and puppetNetworkID is left out of the text.
        string text = $"{request.ToJson()}";
        Assert.DoesNotContain("puppetNetworkID", text);
        Assert.Contains("\"dieWithOwner\":1,\"isGhost\":0", text);

        // The answer gives the position as three separate fields, and its flag of 2 counts as
        // true. Comparing the JSON of both objects covers each field that is written.
        var answer = new PuppetRequestData();
        answer.From(
            Table(
                "{ puppetRequestID = 4, dieWithOwner = 2, attackDetailState = 'Skill', posX = 1, posY = 2.5, posZ = 3 }"
            )
        );
        Assert.Equal(text, $"{answer.ToJson()}");
    }

    /// <summary>
    /// One number scales all three axes. With two or more, missing axes get 1 and surplus numbers
    /// are ignored.
    /// </summary>
    [Theory]
    [InlineData("", 1f, 1f, 1f)]
    [InlineData("2", 2f, 2f, 2f)]
    [InlineData("2;3", 2f, 3f, 1f)]
    [InlineData("2;3;4;5", 2f, 3f, 4f)]
    public void Players_have_the_scale_of_their_data(string text, float x, float y, float z)
    {
        Player player = MakePlayer(3);
        // The table has no maxTP, so this value must survive the refresh. The player also keeps id
        // 3 although the table says 4, level 2.5 is cut to 2, and the raw speed 60000 becomes 6.
        // The gap in skillIDs closes up.
        player.playerData.maxTP = 7;
        player.playerData.RefreshData(
            Table(
                $"{{ playerID = 4, level = 2.5, moveSpeed = 60000, skillIDs = {{ 101, nil, 103 }}, fxScale = '{text}' }}"
            )
        );
        Assert.Equal(new Vector3(x, y, z), player.fxScale);
        Assert.Equal((3, 2, 7, 6), (player.playerID, player.level, player.maxTP, player.playerData.moveSpeed));
        Assert.Equal([101, 103], player.playerData.skillIDs);
    }

    [Fact]
    public void A_shorter_throw_is_quicker_and_returns_to_its_height()
    {
        var arc = new ParabolaInfo { moveRange = 10, totalMoveTime = 1 };
        // Half the range, 5, takes half the time, 0.5, which makes 10 along the ground. A speed of
        // 14.14 then leaves 10 upwards, and a gravity of 40 turns this into 10 downwards within
        // 0.5, so the throw ends at the height it started from.
        Assert.Equal(LFloat.half, arc.CalculMoveTime(0.5f));
        Assert.InRange(arc.parabolaSpeed.ToFloat(), 14.1f, 14.2f);
        Assert.InRange(arc.gravity.ToFloat(), 39.8f, 40.2f);
        // The time has a lower limit: a share of 0.05 takes as long as one of 0.2. A throw without
        // a total time is not valid.
        Assert.Equal(arc.CalculMoveTime(0.2f), arc.CalculMoveTime(0.05f));
        Assert.False(new ParabolaInfo { moveRange = 10 }.IsVaild());
    }
}
