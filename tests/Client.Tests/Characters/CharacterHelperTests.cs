/*
 * Runs the functions of CharacterHelper from Lua, as scripts do, and compares their answers, the
 * HP of two characters, or the messages logged. The constructor sets up a room with player 1 and
 * the monster Wolf, each with 10 of 301 HP, so that rounding shows in the results. Many tests ask
 * for somebody who doesn't exist, since scripts rely on a neutral answer instead of an error.
 * Tests that listen to Messenger collect what they hear in a list and check its order.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// Functions for scripts that work with characters. Player 1 is on this machine, "Wolf" is a monster, "Sign" is no
/// character.
/// </summary>
public class CharacterHelperTests : RoomTest
{
    private readonly Player self;
    private readonly Monster wolf;

    public CharacterHelperTests()
        : base(
            """
            { "name": "Sign", "position": [3, 0, 4], "components": { "KvTransform": {} } },
            { "name": "Points", "children": [
                { "name": "SpawnA", "children": [{ "name": "SpawnB" }] }, { "name": "Other" }, { "name": "MySpawn" }
            ] }
            """
        )
    {
        RoomStatic.SetSelfPlayerID(1);
        self = Join(1, networkID: 41);
        self.playerData.From(Table("{ playerID = 1, maxHP = 301, maxSP = 50, name = 'Ann' }"));
        // Set after the player's data, so that the tests start from 10 HP whatever loading the
        // table does to it.
        self.curHP = 10;
        wolf = new SceneObject("Wolf").AddComponent<Monster>();
        (wolf.monsterID, wolf.maxHP, wolf.curHP) = (8, 301, 10);
        RoomStatic.AddCharacter(wolf);
        Run("LFloat = Lockstep.Math.LFloat LVector3 = Lockstep.Math.LVector3");
        // Drops what the setup itself has logged, because many tests require an empty log
        // afterwards.
        Logged.Clear();
    }

    /// <summary>
    /// Somebody missing has a fixed answer for each question: -1 as faction, 0 as ID or HP, an
    /// empty name, nil as object or table. A monster has no player ID and a player no monster ID,
    /// so these are 0 as well. Scripts compare with these values, so changing one changes their
    /// behaviour.
    /// </summary>
    [Theory]
    [InlineData("IsMaster(1)", "true")]
    [InlineData("IsMaster(2)", "false")]
    [InlineData("GetPlayerID('Player1')", "1")]
    [InlineData("GetPlayerID('Wolf')", "0")]
    [InlineData("GetMonsterID('Wolf')", "8")]
    [InlineData("GetMonsterID('Player1')", "0")]
    [InlineData("GetCharacterNetWorkID('Player1')", "41")]
    [InlineData("GetCharacterNetWorkID('Nobody')", "0")]
    [InlineData("GetCharacterFaction('Wolf')", "100")]
    [InlineData("GetCharacterFaction('Nobody')", "-1")]
    [InlineData("GetCharacterFaction(nil)", "-1")]
    [InlineData("GetPlayerObjNameByID(1)", "Player1")]
    [InlineData("GetPlayerObjNameByID(2)", "")]
    [InlineData("GetPlayerObjByID(2)", "nil")]
    [InlineData("GetPlayerLuaInfo(1).name", "Ann")]
    [InlineData("GetPlayerLuaInfo(2)", "nil")]
    [InlineData("IsBoss(nil)", "false")]
    [InlineData("IsDead(nil)", "false")]
    [InlineData("GetCurrentStateName(nil)", "")]
    [InlineData("GetPlayerPosition(2)", "(0,0,0)")]
    [InlineData("SetHeadInfo('Wolf', nil, true)", "true")]
    [InlineData("SetHeadInfo('Sign', nil, true)", "false")]
    [InlineData("SetHeadIcon('Wolf', 'Face')", "true")]
    [InlineData("SetHeadIconByCharacter(nil, 'Face')", "false")]
    [InlineData("GetPlayerHPByPlayerID(1)", "10")]
    [InlineData("GetPlayerHPByPlayerID(2)", "0")]
    [InlineData("GetMonsterHPRatio(nil)", "0")]
    [InlineData("GetFoodBuffs(2, nil)", "nil")]
    [InlineData("CalcPlayerFoodExp(LFloat.FromRaw(105000), 1)", "12")]
    [InlineData("CalcPlayerFoodExp(LFloat.FromRaw(105000), 2)", "10")]
    public void Questions_about_anybody_have_an_answer(string question, string answer)
    {
        // The bonus counts in ten-thousandths and only for the own player: raw 105000 is 10.5,
        // which gives 10.5 × 1.2 = 12.6, cut to 12, for player 1, and plain 10 for player 2.
        Run("CharacterHelper.RegisterSelfEnhancement('Feast', { foodExpEnh = 2000 })");
        // Lua's tostring turns numbers, booleans and nil into text, so one string column can hold
        // any kind of answer.
        Assert.Equal(answer, Get<string>($"tostring(CharacterHelper.{question})"));
        Assert.Empty(Logged);
    }

    /// <summary>
    /// Fractions are cut off. ChangeCharacterHPByRatio sets a share of the maximum, 301 × 0.5 =
    /// 150, while IncreaseSelfHPByRatio adds it, 10 + 150 = 160. SetPlayerHPByRatio takes its share
    /// of the current HP, 10 × 0.55 = 5. A change by value is cut before it is added: -2.9 becomes
    /// -2 and leaves 8.
    /// </summary>
    [Theory]
    [InlineData("ChangeCharacterHPByRatio('Wolf', 0.5)", 150, 10)]
    [InlineData("ChangeCharacterHPByRatio('Player1', 0.5)", 10, 150)]
    [InlineData("ChangeCharacterHPByValue('Wolf', -2.9)", 8, 10)]
    [InlineData("ChangePlayerHP('Player1', 0.1, true)", 10, 40)]
    [InlineData("ChangePlayerHP('Player1', 0.57, true)", 10, 181)]
    [InlineData("ChangePlayerHP('Wolf', 0.1, true)", 10, 10)]
    [InlineData("SetPlayerHP(77)", 10, 77)]
    [InlineData("SetPlayerHPByRatio(0.55)", 10, 5)]
    [InlineData("IncreaseSelfHPByRatio(0.5)", 10, 160)]
    [InlineData("SetPlayerAttrByPlayerID(1, 20, 30)", 10, 20)]
    [InlineData("SetPlayerAttrByPlayerID(2, 20, 30)", 10, 10)]
    [InlineData("UpdateMonsterAttributes('Wolf', { maxHP = 70 })", 70, 10)]
    [InlineData("UpdatePlayerInfoAndHPSP(1, { maxHP = 300 }, 5, 50, 200)", 10, 75)]
    [InlineData("UpdatePlayerInfoAndHPSP(1, { maxHP = 300, recoverHPRatio = 1000 }, 5, 50, 200)", 10, 40)]
    [InlineData("UpdatePlayerInfoAndHPSP(1, { maxHP = 300 }, 5, 50, 0)", 10, 10)]
    [InlineData("UpdatePlayerInfoAndHPSP(1, { maxHP = 20400 }, 5, 1, 20000)", 10, 1)]
    public void Scripts_change_HP(string order, int ofWolf, int ofPlayer)
    {
        // UpdatePlayerInfoAndHPSP keeps the share of HP when the maximum changes: 50 of 200
        // becomes 75 of 300. With recoverHPRatio the current 10 grows by a tenth of 300 to 40. An
        // old maximum of 0 leaves the HP at 10, and 1 of 20000 must not round down to 0.
        Run($"CharacterHelper.{order}");
        Assert.Equal((ofWolf, ofPlayer), (wolf.curHP, self.curHP));
        Assert.Empty(Logged);
    }

    /// <summary>
    /// Each row names somebody who is missing, or gives the monster to a function meant for
    /// players. The order must then do nothing: no error reaches the script and nothing is logged.
    /// A new function for scripts that takes a character belongs in this list.
    /// </summary>
    [Theory]
    [InlineData("SetPlayerPosition(9, LVector3.up)")]
    [InlineData("SetPosition(nil, 'Sign')")]
    [InlineData("SetCharacterScale(nil, 2)")]
    [InlineData("TeleportToNearestPlayer(9)")]
    [InlineData("StopMove('Nobody')")]
    [InlineData("ChangeStateByName('Nobody', 'Run')")]
    [InlineData("ChangeStateByNameByCharacter(nil, 'Run', print)")]
    [InlineData("SetInitialStateName('Nobody', 'Run')")]
    [InlineData("SetMouthAnimSpeed(nil, 1)")]
    [InlineData("AddBuffToCharacter(nil, 'Burn', BuffType.None, 1, nil, true)")]
    [InlineData("AddBuffsToCharacter(nil, { 'Burn', '' }, 1, true)")]
    [InlineData("RemoveBuff(nil, 'Burn')")]
    [InlineData("SetPlayerInfo('Nobody', {}, nil)")]
    [InlineData("SetPlayerInfoByCharacter(nil, nil, nil)")]
    [InlineData("SpawnMonster(nil, {})")]
    [InlineData("DestroyCharacter('Nobody')")]
    [InlineData("InitController('Nobody')")]
    [InlineData("RelivePlayer(9)")]
    [InlineData("OnSPBallPicked('Wolf')")]
    [InlineData("SetUIAvatarGray(nil, true)")]
    [InlineData("EnablePlayerAI('Wolf', true)")]
    [InlineData("SetCharacterBrightness(nil, 1)")]
    [InlineData("SetShadowAvailableByCharacter(nil, true)")]
    [InlineData("EnableCharacterRenderByCharacter(nil, true)")]
    [InlineData("PlayFX('Nobody', 'Flash', true)")]
    [InlineData("PlayFX('Nobody', 'Flash', FXBindType.Bone, '', true, 0, 0, 0, 0, 0, 0, 1, 1, 1)")]
    [InlineData("PlaySound('Nobody', 'Bark', 1)")]
    [InlineData("OpenDialogue3D(9, 'Hello')")]
    public void Who_isnt_there_is_no_fault(string order)
    {
        Run($"CharacterHelper.{order}");
        Assert.Empty(Logged);
    }

    [Fact]
    public void Callbacks_come_once_whatever_happens()
    {
        // Most of these orders cannot be carried out, yet a script waiting for its callback would
        // hang if it never came. There are nine orders and no world step, so nine calls must have
        // arrived by the time the script returns.
        Run(
            """
            calls = 0
            function call() calls = calls + 1 end
            CharacterHelper.MoveToNPC('Nobody', 'Sign', call)
            CharacterHelper.MoveToNPC('Player1', 'Sign', call, true)
            CharacterHelper.CreateCharacter('Nothing', call)
            CharacterHelper.CreateCharacter('', call)
            CharacterHelper.CreateUIAvatar(nil, 'Wolf', 0, call)
            CharacterHelper.PreloadUIAvatar('', call)
            CharacterHelper.LoadExternalAI(nil, call)
            CharacterHelper.SetupCustomization('Nobody', {}, call)
            CharacterHelper.SetupCustomization('Player1', { head = 'Hat', weapons = { 'Sword' } }, call)
            """
        );
        Assert.Equal(9, Get<double>("calls"));
        // Only the two CreateCharacter orders report a missing prefab. The filter lets other
        // messages pass, since this test is about these.
        Assert.Equal(
            ["No prefab is found of name [Nothing]", "No prefab is found of name []"],
            Messages.Where(text => text.StartsWith("No prefab"))
        );
    }

    /// <summary>
    /// The part before the slash is the path of an object, and the rest is a regular expression for
    /// the names below it at any depth. It may match anywhere in a name, so Spawn.* also finds
    /// MySpawn, while ^Spawn does not. Without a slash the scene is searched. An unknown path gives
    /// an empty table and a message.
    /// </summary>
    [Theory]
    [InlineData("'Points/Spawn.*'", "SpawnA SpawnB MySpawn")]
    [InlineData("'Points/^Spawn'", "SpawnA SpawnB")]
    [InlineData("'^My'", "MySpawn")]
    [InlineData("'Nowhere/.'", "", "Unable to locate Nowhere")]
    public void Places_are_found_by_their_names(string pattern, string names, params string[] messages)
    {
        Lua.TableHandle found = Table($"CharacterHelper.QuerySceneTransforms({pattern})");
        // Lua tables count from 1. The order matters too: a parent comes before its children, and
        // siblings keep their order.
        Assert.Equal(
            names,
            string.Join(' ', Enumerable.Range(1, found.Length).Select(i => ((Transform)found[i]!).SceneObject.Name))
        );
        Assert.Equal(messages, Messages);
    }

    [Fact]
    public void Characters_go_where_scripts_want_them()
    {
        Find<KvTransform>("Sign").position = new(3, 0, 5); // Not drawn there yet.
        Run(
            """
            local figure = CharacterHelper.GetPlayerObjByID(1)
            CharacterHelper.SetTransform(figure, 'Sign')
            CharacterHelper.ScaleCharacter(figure, 2)
            CharacterHelper.ScaleCharacter(figure, 2)
            """
        );
        // The player stands at z = 5, so SetTransform reads the logical position of the sign and
        // not the 4 where it is still drawn. ScaleCharacter multiplies, so calling it twice with 2
        // gives 4.
        Assert.Equal((new LVector3(3, 0, 5), 4f), (self.transform3D.position, self.Transform.LocalScale.x));
        Run(
            "CharacterHelper.SetPlayerPosition(1, LVector3.up) CharacterHelper.SetCharacterScale(CharacterHelper.GetPlayerObjByID(1), 2)"
        );
        // SetCharacterScale replaces the scale instead of multiplying it, so 4 becomes 2 and not
        // 8.
        Assert.Equal((LVector3.up, 2f), (self.transform3D.position, self.Transform.LocalScale.x));
    }

    [Fact]
    public void Scripts_dress_a_player_with_one_weapon()
    {
        var dress = new SceneObject("Dressed") { Layer = 3 }.AddComponent<CharacterCustomization>();
        dress.data.weapons = [new(), new()];
        dress.SceneObject.AddComponent<Player>();
        // The script names this weapon with the number 7, which has to be turned into the asset
        // name "7". Its object has another name, so the result shows which asset was used.
        World.Assets.Add("7", new SceneObject("Lucky"));
        RoomStatic.AddCharacter(dress.GetComponent<Player>()!);
        Run(
            "CharacterHelper.SetupCustomization('Dressed', { weapons = { 7, 'Spear', 'Axe' } }, function() done = true end)"
        );
        World.Step();
        Assert.True(Get<bool>("done"));
        // Three weapons are asked for but there are two slots. Only the first is filled, the
        // second stays empty, and the callback still comes.
        Assert.Equal(["Lucky(Clone)", null], dress.data.weapons.Select(weapon => weapon.main?.Name));
    }

    [Fact]
    public void Scripts_send_somebody_along_and_hear_of_the_end()
    {
        var cat = new SceneObject("Cat").AddComponent<PathAgentEx>();
        Run(
            """
            function send(cat)
                cat:SetDestination(Engine.Vector3(5, 0, 0))
                cat:SetSpeed(2)
                cat.onTargetReached = function() ended = true end
                cat.paused = false
                for _ = 1, 25 do cat:DoUpdate() end
            end
            """
        );
        Scripts.CallFunction("send", cat); // There is no navmesh, so it is blocked.
        Assert.True(Get<bool>("ended and true"));
        // Reaching the end, even a blocked one, pauses the agent again; the speed given by the
        // script stays.
        Assert.Equal((true, 2f), (cat.paused, cat.maxSpeed));
    }

    [Fact]
    public void Gold_floats_above_the_own_player_and_goes_again()
    {
        var seen = new List<string>();
        Messenger.AddListener<FightableCharacter, string, string>(MessengerEvents.ON_SHOW_FLOATING_CHARGOLDTIPS, Show);
        Messenger.AddListener<FightableCharacter>(MessengerEvents.ON_HIDE_FLOATING_CHARGOLDTIPS, Hide);
        Run("CharacterHelper.ShowSelfGoldTips('Coin', '12') CharacterHelper.HideSelfGoldTips()");
        // Nobody here has ID 9, so there is no own player now and the same two calls must send
        // nothing.
        RoomStatic.SetSelfPlayerID(9);
        Run("CharacterHelper.ShowSelfGoldTips('Coin', '12') CharacterHelper.HideSelfGoldTips()");
        // Messenger is static, so listeners are taken off before the assertion can throw and leave
        // them there.
        Messenger.RemoveListener<FightableCharacter, string, string>(
            MessengerEvents.ON_SHOW_FLOATING_CHARGOLDTIPS,
            Show
        );
        Messenger.RemoveListener<FightableCharacter>(MessengerEvents.ON_HIDE_FLOATING_CHARGOLDTIPS, Hide);
        Assert.Equal(["Player1 Coin 12", "Player1"], seen);

        void Show(FightableCharacter who, string sprite, string text) =>
            seen.Add($"{who.SceneObject.Name} {sprite} {text}");
        void Hide(FightableCharacter who) => seen.Add(who.SceneObject.Name);
    }

    [Fact]
    public void Gained_experience_floats_above_the_own_player_only()
    {
        var seen = new List<string>();
        Messenger.AddListener<FightableCharacter, string, string>(MessengerEvents.ON_SHOW_FLOATING_CHARGOLDTIPS, Show);
        Messenger.AddListener<int, int, int>(MessengerEvents.ON_PLAYER_EXP_CHANGED, Tell);
        Run(
            "CharacterHelper.OnPlayerExpChanged(1, 5, 9, 3) CharacterHelper.OnPlayerExpChanged(1, 5, 9, 0) CharacterHelper.OnPlayerExpChanged(2, 6, 9, 3)"
        );
        Messenger.RemoveListener<FightableCharacter, string, string>(
            MessengerEvents.ON_SHOW_FLOATING_CHARGOLDTIPS,
            Show
        );
        Messenger.RemoveListener<int, int, int>(MessengerEvents.ON_PLAYER_EXP_CHANGED, Tell);
        // The gain floats first and the event follows. A gain of 0 sends the event without a
        // floating text, and so does player 2, who is not the own player. The event carries the ID
        // and both totals but not the gain.
        Assert.Equal(["+3", "1 5 9", "1 5 9", "2 6 9"], seen);

        void Show(FightableCharacter who, string sprite, string text) => seen.Add(text);
        void Tell(int id, int now, int most) => seen.Add($"{id} {now} {most}");
    }
}
