/*
 * Checks how a player puts on head, body, face and weapons, which moves the weapons add to his
 * states, and when the callers are told that it is done. Dress starts a set-up and counts its
 * answers in completed. Content added with AddKnown is there at once, while content written to a
 * pack arrives later and is awaited with WaitUntil. In a battle the loop is paused during such a
 * wait and the tests call OnFixedUpdate by hand; outside, World.Step is enough.
 */
using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>
/// A player with two hands and two weapon slots. Loaded assets are available at once, those in packs load
/// asynchronously. In a battle a step is a frame.
/// </summary>
public class DressingTests : PackWorldTest
{
    /// <summary>
    /// Two nodes are called Hand, one below Hips and one below Other, so tests tell them apart by
    /// their parent. The weapon slots start empty, and Idle is the one state the player has without
    /// any weapon.
    /// </summary>
    private const string Hero = """
        {
          "layer": "Player",
          "components": {
            "Player": {}, "VantrelManager": {}, "ClipPlayer": {}, "Vantrels": { "statesObject": "/States" },
            "CharacterCustomization": {
              "headNode": "/Head", "bodyNode": "/Body", "faceRoot": "/Hips",
              "mainWeaponRoot": "/Hips/Hand", "secondaryWeaponRoot": "/Other", "data": { "weapons": [{}, {}] }
            }
          },
          "children": [
            { "name": "States", "components": { "PlaceholderState": { "name": "Idle" } } },
            { "name": "Head", "components": { "SkinnedMeshRenderer": {} } },
            { "name": "Body", "components": { "SkinnedMeshRenderer": {} } },
            { "name": "Hips", "children": [{ "name": "Hand" }] },
            { "name": "Other", "children": [{ "name": "Hand" }] }
          ]
        }
        """;

    private readonly LockstepManager loop;
    private readonly Player player;
    private readonly CharacterCustomization dress;
    /// <summary>
    /// Rises by one for each answered set-up, so it shows both missing and doubled answers.
    /// </summary>
    private int completed;

    public DressingTests()
    {
        // Ties each resource type to the folder in which the tests write their packs. It has to
        // precede the first load.
        ResourcePathUtil.Init(
            new()
            {
                configs =
                [
                    new() { resType = ResourceType.Equipment, bundleFolder = "character" },
                    new() { resType = ResourceType.WeaponAI, bundleFolder = "character" },
                    new() { resType = ResourceType.Animation, bundleFolder = "character" },
                ],
            }
        );
        loop = new SceneObject("Loop").AddComponent<LockstepManager>();
        // The weapon type selects the moves. A spear in battle gets Thrusts, Dodge, which names no
        // type and fits all weapons, and Throw, because this player matches roleID 1. A sword gets
        // Cuts, Dodge and Parry. Foreign belongs to another role, and the role skill without a
        // weapon type is not used for either weapon. In the lobby the spear has only Parade.
        Make(
            """
            { "components": { "GameGlobalSettings": { "weaponAIOptions": {
                "lobbyAI": { "mainAIs": [{ "weaponType": "Spear", "aiName": "Parade" }] },
                "battleAI": {
                    "mainAIs": [{ "weaponType": "Spear", "aiName": "Thrusts" }, { "weaponType": "Sword1H", "aiName": "Cuts" }],
                    "commonAIs": [{ "aiName": "Dodge", "priority": 1 }, { "weaponType": "Sword1H", "aiName": "Parry", "priority": 5 }],
                    "roleSkillAIs": [
                        { "roleID": 2, "weaponInfo": [{ "weaponType": "Spear", "aiName": "Foreign" }] },
                        { "roleID": 1, "weaponInfo": [{ "weaponType": "Spear", "aiName": "Throw" }, { "aiName": "Nobody's" }] }
                    ]
                }
            } } } }
            """
        );
        // No node of the hero is called Tail, so the third bone of each mesh finds no match.
        foreach (string name in (string[])["Red", "Blue"])
            World.Assets.Add($"{name} cloth", new Mesh($"{name} cloth") { BoneNames = ["Hips", "Hand", "Tail"] });
        AddKnown("Sword", Weapon("Sword1H"));
        AddKnown("Shield", "{}");
        player = Make(Hero).GetComponent<Player>()!;
        dress = player.customization!;
        // Messages from the preparation are dropped, so that a test judges only what its own steps
        // log.
        Logged.Clear();
    }

    private SkinnedMeshRenderer Head => dress.headNode!.GetComponent<SkinnedMeshRenderer>()!;

    [Fact]
    public void In_battle_the_moves_of_all_weapons_come_before_the_one_completion()
    {
        // Spear and Dodge lie in packs and the rest is known, which forces one wait for the weapon
        // and another for the moves.
        Write("character/spear.ab", "Spear", content: Weapon("Spear", "\"secondaryPrefab\": \"Shield\""));
        Write("character/dodge.ab", "Dodge", content: Moves("Roll"));
        AddKnown("Thrusts", Moves("Thrust"));
        AddKnown("Parry", Moves("Parry"));
        AddKnown("Throw", Moves("Throw"));
        BeginBattle();

        // The answer lists the resources of both weapons in the order of the slots, also the sword
        // that needed no loading.
        Resource[]? resources = Dress(new() { weapons = ["Spear", "Sword"] });
        Assert.Equal(["Spear", "Sword"], resources!.Select(resource => resource.resName));
        Assert.True(player.isBuilding && loop.IsPaused);
        WaitUntil(() => !loop.IsPaused);
        // The spear has arrived, but its moves have not, so nobody is told yet.
        Assert.Equal(0, completed);
        // This update goes on to the moves, where Dodge has to come from its pack. Completion
        // follows in the update after the second wait.
        player.OnFixedUpdate();
        WaitUntil(() => !loop.IsPaused);
        player.OnFixedUpdate();

        Assert.Equal((1, false), (completed, player.isBuilding));
        VantrelManager ais = player.GetComponent<VantrelManager>()!;
        // Only the first weapon supplies the exclusive moves. The Cuts of the sword are not known
        // here, and the empty log at the end shows that they were not missed.
        Assert.Equal("Thrusts", ais.exclusiveAiDetail.name);
        // Shared moves are sorted by priority, Parry with 5 before Dodge with 1, and the role's
        // skill comes after them. The sword contributes Parry although it is not the attacking
        // weapon.
        Assert.Equal(["Parry", "Dodge", "Throw"], ais.cooperatedAiDetails.Select(detail => detail.name));
        Assert.Equal(["Idle", "Thrust", "Parry", "Roll", "Throw"], player.fsm!.states.Select(state => state.name));
        Assert.Equal(WeaponType.Spear, dress.attackingWeapon!.weaponType);
        // Both weapons exist, but only the attacking one is visible.
        Assert.Equal([true, false], dress.data.weapons.Select(weapon => weapon.main!.ActiveSelf));
        // The weapon's template names no layer, so it has taken that of the player.
        Assert.Equal(GameLayer.ID.Player, dress.data.weapons[0].main!.Layer);
        Assert.Equal("Other", dress.data.weapons[0].secondary!.Transform.Parent!.SceneObject.Name);
        Assert.Empty(Logged);
    }

    [Fact]
    public void Outside_a_battle_the_first_weapon_counts_and_frames_go_on_with_it()
    {
        AddKnown("Spear", Weapon("Spear"));
        AddKnown("Parade", Moves("Salute"));
        Dress(new() { weapons = ["Spear", "Sword"] });
        World.Step();
        Assert.Equal(1, completed);
        // The second weapon is not even created outside a battle, and the spear brings the lobby's
        // Parade instead of its battle moves.
        Assert.Null(dress.data.weapons[1].main);
        Assert.Equal(["Idle", "Salute"], player.fsm!.states.Select(state => state.name));
    }

    [Fact]
    public void Missing_moves_keep_nobody_waiting()
    {
        BeginBattle();
        Dress(new() { weapons = ["Sword"] });
        player.OnFixedUpdate();
        WaitUntil(() => completed > 0);
        // A further update must not answer a second time or leave the loop paused.
        player.OnFixedUpdate();
        Assert.Equal((1, false, false), (completed, player.isBuilding, loop.IsPaused));
        // The name is cut out from between the brackets of each message. The messages follow the
        // order of the settings, so Dodge comes before Parry in spite of its lower priority.
        Assert.Equal(
            ["Cuts", "Dodge", "Parry"],
            Logged
                .Select(entry => entry.Text)
                .Where(text => text.StartsWith("Cannot find"))
                .Select(text => text.Split('[', ']')[1])
        );
        Assert.DoesNotContain(Logged, entry => entry.Text.StartsWith("Mismatched"));
    }

    [Fact]
    public void The_latest_wish_for_a_part_counts_whatever_arrives_last()
    {
        // Red is asked for first but comes from a pack, so it arrives after Blue, which is known.
        Write("character/red.ab", "Red", content: Cloth("Red"));
        AddKnown("Blue", Cloth("Blue"));
        int answers = 0;
        dress.ChangeHead("Red", () => answers++);
        dress.ChangeHead("Blue", () => answers++);
        // Only Blue has answered so far. Red answers as well once it is loaded, although its cloth
        // is no longer wanted.
        Assert.Equal(1, answers);
        WaitUntil(() => answers == 2);
        Assert.Equal("Blue cloth", Head.Mesh!.Name);
        Assert.Equal("Blue", dress.data.head.resName);
        Transform?[] bones = Head.Bones;
        // Bones are matched by name, and one without a node stays null instead of shifting the
        // others.
        Assert.Equal(["Hips", "Hand", null], bones.Select(bone => bone?.SceneObject.Name));
        Assert.Equal("Other", bones[1]!.Parent!.SceneObject.Name); // The last of two bones with the same name.
    }

    [Fact]
    public void What_is_missing_leaves_the_head_on_and_takes_face_and_weapon_off()
    {
        AddKnown("Blue", Cloth("Blue"));
        AddKnown("Smile", "{}");
        Dress(
            new()
            {
                head = "Blue",
                face = "Smile",
                weapons = ["Sword"],
            }
        );
        // Kept in a variable to recognise the object later, both when it should stay and when it
        // should be gone.
        SceneObject smile = dress.data.face.resObj!;
        // Asking for the same face again keeps the object that is already there, and an empty name
        // for the head leaves the head as it is.
        Dress(
            new()
            {
                head = "",
                face = "Smile",
                weapons = ["Sword"],
            }
        );
        Assert.Same(smile, dress.data.face.resObj);
        WaitUntil(() => completed == 2);

        // An unknown head leaves the blue one on, whereas an unknown face and an empty weapon name
        // remove what was worn.
        Dress(
            new()
            {
                head = "Lost",
                body = "Blue",
                face = "Lost",
                weapons = [""],
            }
        );
        WaitUntil(() => completed == 3);
        Assert.Equal("Blue cloth", Head.Mesh!.Name);
        // The old face is tested through its own variable too, so it must really be destroyed and
        // not just dropped from the data.
        Assert.False(smile.IsAlive() || dress.data.face.resObj.IsAlive() || dress.data.weapons[0].main.IsAlive());
    }

    [Fact]
    public void Set_ups_that_overlap_end_together_with_the_moves_of_the_last_weapon()
    {
        AddKnown("Cuts", Moves("Cut"));
        AddKnown("Parry", Moves("Parry"));
        AddKnown("Dodge", Moves("Roll"));
        AddKnown("Thrusts", Moves("Thrust"));
        AddKnown("Throw", Moves("Throw"));
        // Only the spear is in a pack. The sword and all moves are known, so the first set-up is
        // complete after one update.
        Write("character/spear.ab", "Spear", content: Weapon("Spear"));
        BeginBattle();
        Dress(new() { weapons = ["Sword"] });
        player.OnFixedUpdate();
        Assert.Equal(1, completed);

        Dress(new() { weapons = ["Spear"] });
        // The second request for the same spear comes while the first still waits for the pack.
        // Neither may be lost or answered early.
        Dress(new() { weapons = ["Spear"] });
        // An update during the wait completes nothing.
        player.OnFixedUpdate();
        Assert.Equal(1, completed);
        WaitUntil(() => !loop.IsPaused);
        player.OnFixedUpdate();
        // One update after the arrival answers both requests, which takes the count from 1 to 3.
        Assert.Equal(3, completed);
        // The parry was removed together with the sword.
        Assert.Equal(["Idle", "Thrust", "Roll", "Throw"], player.fsm!.states.Select(state => state.name));

        // A direct change swaps the moves within the call: Throw and Thrust go with the spear, Cut
        // and Parry return with the sword. It is no set-up, so the count stays at 3.
        dress.ChangeWeapon("Sword", null);
        Assert.Equal(["Idle", "Cut", "Parry", "Roll"], player.fsm.states.Select(state => state.name));
        Assert.Equal(3, completed);
    }

    [Fact]
    public void Who_waits_for_somebody_that_goes_hears_of_it()
    {
        Write("character/spear.ab", "Spear", content: Weapon("Spear"));
        Dress(new() { weapons = ["Spear"] });
        // The player goes while the pack is still loading. The caller must be answered then, or he
        // would wait forever.
        player.SceneObject.Destroy();
        World.Step();
        Assert.Equal(1, completed);
        // Each try asks for the spear again, and null ends the wait. The late arrival must not
        // answer the caller a second time.
        WaitUntil(() => Resources.LoadEquipment("Spear", (SceneObject? _) => { }) == null);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void What_a_player_wore_stays_loaded_for_his_return()
    {
        AddKnown("Blue", Cloth("Blue"));
        // Set before dressing, so that what is put on next is kept. The cache is reached through
        // its class and can therefore be asked after the player has gone.
        player.playerData.resourceCacheable = true;
        Dress(new() { head = "Blue" });
        World.Step();
        player.SceneObject.Destroy();
        World.Step();
        Assert.NotNull(PlayerResourceCache.GetResourcePrefab("Blue"));
    }

    [Fact]
    public void The_next_life_of_a_pooled_player_begins_undressed()
    {
        Write("character/spear.ab", "Spear", content: Weapon("Spear"));
        AddKnown("Blue", Cloth("Blue"));
        AddKnown("Smile", "{}");
        var pool = new SceneObject("CreaturePool").AddComponent<SpawnPool>();
        SceneObject template = Template.Read(World, Hero, "Hero");
        SceneObject body = pool.Spawn(template, default, Quaternion.Identity)!;
        CharacterCustomization worn = body.GetComponent<CharacterCustomization>()!;
        // Hides the field of the same name: from here on the test deals with the pooled player,
        // while completed is still the shared counter.
        var player = body.GetComponent<Player>()!;
        player.SetupComstomization(
            new()
            {
                head = "Blue",
                face = "Smile",
                weapons = ["Sword"],
            },
            () => completed++
        );
        World.Step();
        Assert.Equal((1, "Sword1H"), (completed, $"{worn.attackingWeapon?.weaponType}"));
        // The spear is still loading when the body returns to the pool. Despawning answers the
        // caller, which makes the count 2.
        player.SetupComstomization(new() { weapons = ["Spear"] }, () => completed++);
        pool.Despawn(body);
        Assert.Equal(2, completed);
        // The pool hands out the same body, and the wait below lets the spear's pack arrive during
        // this new life, in which nobody asked for it.
        Assert.Same(body, pool.Spawn(template, default, Quaternion.Identity));
        WaitUntil(() => Resources.LoadEquipment("Spear", (SceneObject? _) => { }) == null);

        // The template's head has no mesh, so the blue cloth must have been taken off again.
        Assert.Null(worn.headNode!.GetComponent<SkinnedMeshRenderer>()!.Mesh);
        Assert.Equal((false, null, 0), (player.isBuilding, worn.attackingWeapon, worn.mainWeaponRoot!.ChildCount));
        // The search returns Hips itself first, which is skipped. Only Hand may be left, with
        // neither the face nor a weapon below.
        Assert.Equal(
            ["Hand"],
            worn.faceRoot!.SceneObject.GetComponentsInChildren<Transform>()
                .Skip(1)
                .Select(child => child.SceneObject.Name)
        );
    }

    [Fact]
    public void Careers_bring_their_clips_under_names_that_are_free()
    {
        // The two clips differ in name, so the result shows whose clip a state ended up with.
        foreach (string clip in (string[])["own", "theirs"])
            World.Assets.Add(clip, new AnimationClip(clip, 1f));
        // Of these three only Jump is taken over: the player has a Bow of his own, and the state
        // Default is not brought along.
        Write(
            "character/magedance.ab",
            "MageDance",
            content: """
            { "components": { "ClipPlayer": { "states": [
                { "name": "Default", "clip": "theirs" }, { "name": "Bow", "clip": "theirs" }, { "name": "Jump", "clip": "theirs" }
            ] } } }
            """
        );
        SceneObject moves = Make(
            """
            { "components": {
                "ClipPlayer": { "states": [{ "name": "Bow", "clip": "own" }] },
                "PlayerAnimationLoader": { "animationInfos": [{ "careerID": 2, "animPrefab": "MageDance" }, { "careerID": 3, "animPrefab": "Lost" }] }
            } }
            """
        );
        var loader = moves.GetComponent<PlayerAnimationLoader>()!;
        int loaded = 0;
        loader.Load(1, () => loaded++);
        // Career 1 has no entry, so there is nothing to load and the answer comes within the call.
        Assert.Equal(1, loaded);

        // From here on a load that has to wait pauses the loop.
        loop.OnStageStart();
        loader.Load(2, () => loaded++);
        Assert.True(loop.IsPaused);
        WaitUntil(() => loaded == 2);
        // The prefab of career 3 does not exist. The caller is answered all the same, and the loop
        // must not stay paused.
        loader.Load(3, () => loaded++);
        WaitUntil(() => loaded == 3);
        Assert.False(loop.IsPaused);
        Assert.Equal(
            ["Bow own", "Jump theirs"],
            moves.GetComponent<ClipPlayer>()!.States.Select(state => $"{state.Name} {state.Clip!.Name}")
        );
    }

    [Fact]
    public void Ornaments_hang_where_they_should_and_hide_with_their_character()
    {
        AddKnown("Bell", """{ "components": { "MeshRenderer": {} } }""");
        SceneObject cat = Make(
            """
            {
              "components": {
                "Character": { "visible": false },
                "SimpleOrnamentLoader": { "ornaments": [{ "ornament": "Bell", "root": "/Tail" }, {}, { "ornament": "Bell" }] }
              },
              "children": [{ "name": "Tail" }]
            }
            """
        );
        MeshRenderer[] bells = cat.GetComponentsInChildren<MeshRenderer>();
        // The first bell hangs on the root it names, the third names none and hangs on the
        // character itself, and the empty entry between them yields nothing.
        Assert.Equal(["Tail", cat.Name], bells.Select(bell => bell.Transform.Parent!.SceneObject.Name));
        // The character is declared invisible, so ornaments added to it must not show either.
        Assert.DoesNotContain(bells, bell => bell.Enabled);
    }

    /// <summary>
    /// An empty more leaves a comma before the closing brace, which the template reader accepts.
    /// </summary>
    private static string Weapon(string type, string more = "") =>
        $$"""{ "components": { "Weapon": { "weaponType": "{{type}}", {{more}} } } }""";

    /// <summary>
    /// The mesh is looked up by name, so the colour has to be one for which the constructor added a
    /// cloth.
    /// </summary>
    private static string Cloth(string color) =>
        $$"""{ "components": { "SkinnedMeshRenderer": { "mesh": "{{color}} cloth" } } }""";

    /// <summary>
    /// The moves of a weapon are a small figure with states of its own. The name given here is what
    /// turns up in the player's list of states.
    /// </summary>
    private static string Moves(string state) =>
        $$"""
            { "components": { "ClipPlayer": {}, "Vantrels": { "statesObject": "/States", "initialState": "/States:PlaceholderState" } },
              "children": [{ "name": "States", "components": { "PlaceholderState": { "name": "{{state}}" } } }] }
            """;

    /// <summary>
    /// Stores a template that is found without loading, in contrast to Write, whose packs have to
    /// be awaited.
    /// </summary>
    private void AddKnown(string name, string content) => World.Assets.Add(name, Template.Read(World, content, name));

    /// <summary>
    /// Yields a live copy, not the template itself.
    /// </summary>
    private SceneObject Make(string content) => Template.Read(World, content, "Made").Copy();

    private Resource[]? Dress(CustomizationConfig config) => player.SetupComstomization(config, () => completed++);

    /// <summary>
    /// Called before Dress, as this decides whether the set-up uses battle moves for all weapons or
    /// lobby moves for the first.
    /// </summary>
    private void BeginBattle()
    {
        QuietRoom.Make(player);
        loop.OnStageStart();
    }
}
