/*
 * Runs single character states in a live battle and checks what they do on entry, while they last
 * and when they are left. The JSON given to the base constructor puts the states on every figure;
 * the monster and the player are added next, and Begin comes last because it starts the stage with
 * them in place. Most tests enter a state by name through Enter, advance with Step or StepUntil,
 * and then read the collider, visibility, layer or position. Expected step counts follow from 20
 * steps per second.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>How the ordinary states of characters begin, last and end.</summary>
public class CharacterStateCatalogueTests : MindTest
{
    private readonly Monster monster;
    private readonly Player player;

    /// <summary>
    /// The text is a run of JSON members without outer braces, since it is pasted behind Idle and
    /// Dead in the figure's own text. The player stands 5 east of the monster, which the tests of
    /// turning and dodging count on.
    /// </summary>
    public CharacterStateCatalogueTests()
        : base(
            """
            "DestroyState Gone": { "name": "Gone", "animationStates": ["/Move"] },
            "BornState Born": { "name": "Born", "animationStates": ["/Move"], "enableColliderFromFrame": 3 },
            "SendEventState Tell": { "name": "Tell", "animationStates": ["/Move"], "eventName": "told" },
            "CharacterEnableState Fade": { "name": "Fade", "animationStates": ["/Move"],
                "changeAtStart": true, "startOption": { "colliderMode": "Disable", "rendererMode": "Disable" },
                "changeAtEnd": true, "endOption": { "colliderMode": "Enable" } },
            "EnableState Open": { "name": "Open", "animationStates": ["/Move"],
                "changeAtStart": true, "startOption": { "colliderMode": "Disable" }, "changeAtEnd": true, "endOption": { "colliderMode": "Enable" } },
            "HitBaseState Fly": { "name": "Fly", "animationStates": ["/Walk"] },
            "BlockState Block": { "name": "Block", "animationStates": ["/Walk"], "rotationSpeed": 180 },
            "LockDodgeState Dodge": { "name": "Dodge", "curveID": "leap", "animationStates": ["/Walk", "/Back", "/Left", "/Right"],
                "autoLockTarget": true, "lockInfo": { "lockInDistance": 9, "lockingPreference": "Distance" }, "faceToTarget": { "enabled": true, "endFrame": 1 },
                "animatorValues": [{ "varType": "BlendX", "floatValue": 9 }, { "varType": "BlendY", "floatValue": 9 }, { "floatValue": 9 }] },
            "CustomizeCameraState Film": { "name": "Film" },
            "PlayerInteractState Use": { "name": "Use", "animationStates": ["/Walk"], "endOnCompleted": true }
            """
        )
    {
        monster = Add<Monster>(id: 10);
        player = Add<Player>(Self, x: 5f);
        Begin();
    }

    /// <summary>
    /// The cast throws if a state of another type is current afterwards, so a change that was not
    /// carried out shows here and not in a later assertion.
    /// </summary>
    private T Enter<T>(string name, FightableCharacter? who = null)
        where T : BaseState
    {
        who ??= monster;
        who.ChangeStateByName(name);
        return (T)who.GetCurrentState()!;
    }

    private bool HasBody => monster.GetComponent<KvColliderProxy>()!.Enabled;

    /// <summary>
    /// With 0 the animation decides: 2 s are 40 frames, and the monster is gone one step later. An
    /// authored 3 s gives 60 steps, and a negative duration ends on the first step.
    /// </summary>
    [Theory]
    [InlineData(0f, 41)]
    [InlineData(3f, 60)]
    [InlineData(-1f, 1)]
    public void The_dead_lie_as_long_as_they_fall_and_as_authored(float duration, int steps)
    {
        ((DeadStateEx)monster.GetStateByName("Dead")!).duration = duration;
        Enter<DeadStateEx>("Dead");
        Assert.True(monster.isDead);
        Assert.Equal(steps, StepUntil(() => monster.IsDestroyed));
    }

    /// <summary>
    /// OnStateEnd waits for the 40 frames of the animation and one step more; the other modes count
    /// the delay, 0.5 s or 10 steps. DisableAndDelay also takes away body and looks at once, which
    /// is why both are checked before any step.
    /// </summary>
    [Theory]
    [InlineData(DestroyState.ExecutionMode.OnStateEnd, 41, true)]
    [InlineData(DestroyState.ExecutionMode.Delay, 10, true)]
    [InlineData(DestroyState.ExecutionMode.DisableAndDelay, 10, false)]
    public void A_character_goes_after_its_animation_or_a_time(DestroyState.ExecutionMode mode, int steps, bool isSolid)
    {
        var gone = (DestroyState)monster.GetStateByName("Gone")!;
        (gone.executionMode, gone.delayTime) = (mode, 0.5f);
        monster.ChangeActiveState(gone);
        Assert.Equal((isSolid, isSolid), (HasBody, monster.visible));
        Assert.Equal(steps, StepUntil(() => monster.IsDestroyed));
    }

    [Fact]
    public void Nobody_touches_a_character_that_appears_or_fades()
    {
        Enter<BornState>("Born");
        // The collider is authored to come on from frame 3, so two steps leave it off and the
        // third turns it on.
        Step(2);
        Assert.False(HasBody);
        Step();
        Assert.True(HasBody);

        Enter<CharacterEnableState>("Fade");
        Assert.Equal((false, false), (HasBody, monster.visible));
        // The end option names only the collider. Leaving the state therefore gives the body back,
        // while the renderer stays as the start option left it.
        monster.ChangeToIdleState(force: false);
        Assert.Equal((true, false), (HasBody, monster.visible));
    }

    [Fact]
    public void A_thing_that_is_no_character_opens_too()
    {
        SceneObject door = Template
            .Read(
                World,
                """
                { "components": { "ClipPlayer": { "states": [{ "name": "Move", "clip": "Clip" }] }, "KvTransform": {}, "KvColliderProxy": {},
                    "AIAnimationState": { "name": "Move", "length": 2 },
                    "EnableState": { "name": "Open", "animationStates": ["/"], "changeAtStart": true, "startOption": { "colliderMode": "Disable" } },
                    "Vantrels": { "statesObject": "/", "initialState": "/:EnableState" } } }
                """,
                "Door"
            )
            .Copy();
        // The door is never added to the room as a character, so its Vantrels is driven by hand.
        // One call is enough to enter the initial state and apply its start option.
        door.GetComponent<Vantrels>()!.OnFixedUpdate();
        Assert.False(door.GetComponent<KvColliderProxy>()!.Enabled);
    }

    [Theory]
    [InlineData(true, "told")]
    [InlineData(false, "")]
    public void Only_a_state_that_ends_by_itself_tells_of_its_end(bool waits, string heard)
    {
        Messenger.AddListener("told", () => Calls.Add("told"));
        Enter<SendEventState>("Tell");
        // The animation takes 40 frames: 45 steps let it run out before the state is left, 5 steps
        // cut it short, and then no event is sent. The exact string also shows that the event
        // comes only once.
        Step(waits ? 45 : 5);
        monster.ChangeToIdleState(force: false);
        Assert.Equal(heard, TakeCalls());
    }

    [Fact]
    public void Whoever_flies_is_on_a_layer_of_its_own_for_a_second()
    {
        // The layer is set first so that the state has a known one to give back when it is left.
        monster.SceneObject.Layer = GameLayer.ID.Monster;
        HitBaseState fly = Enter<HitBaseState>("Fly");
        Assert.Equal(GameLayer.ID.Float, monster.SceneObject.Layer);
        // One second is 20 steps, and the state reports its end on the step after.
        Assert.Equal(21, StepUntil(() => fly.isFinished));
        monster.ChangeToIdleState(force: false);
        Assert.Equal(GameLayer.ID.Monster, monster.SceneObject.Layer);

        fly = Enter<HitBaseState>("Fly");
        // Touching the ground ends the flight early: a single step brings back the layer and
        // gravity, with no wait for the second to pass.
        fly.isOnGround = true;
        Step();
        Assert.Equal((GameLayer.ID.Monster, true), (monster.SceneObject.Layer, monster.moveAgent!.gravityEnabled));
    }

    [Fact]
    public void Who_blocks_parries_and_turns_to_the_opponent()
    {
        Enter<BlockState>("Block");
        // The monster looks along z and the player stands in the east, a turn of 90 degrees. At
        // 180 degrees per second, 5 steps (0.25 s) cover 45 of them.
        Step(5);
        Assert.Equal(InvincibleStatusMask.ShieldParry, monster.invincibleStatusMask);
        Assert.Equal(45f, monster.transform3D.rotation.eulerAngles.y.ToFloat(), tolerance: 1f);
    }

    /// <summary>The opponent stands in the west.</summary>
    [Theory]
    [InlineData(0, 0, 0f, -1f, "Back")]
    [InlineData(-1, 0, 0f, 1f, "Walk")]
    [InlineData(0, -1, -1f, 0f, "Left")]
    [InlineData(0, 1, 1f, 0f, "Right")]
    public void A_dodge_leads_where_the_player_steers(int x, int z, float right, float ahead, string shown)
    {
        // The last point of the curve lies 20000 ahead, which is the distance of 2 units expected
        // below.
        TextAsset curves = World.Assets.AddText(
            "Leap",
            """{ "curveItems": [{ "id": "leap", "points": [{}, {}, { "z": 20000 }] }] }"""
        );
        player.SceneObject.AddComponent<AnimCurveManager>().ResetCurveData(curves);
        if (x != 0 || z != 0)
            player.InputManager.OnBattleKeyLocal(BattleKeyType.Move, BattleKeyState.KeyDown);
        player.InputManager.SetRawMoveDir(new(x, 0, z));
        player.InputManager.moveAxis = new(x, z);
        Vector3 start = player.transform3D.position.ToVector3();
        LockDodgeState dodge = Enter<LockDodgeState>("Dodge", player);
        Assert.Equal(shown, dodge.aiAnimState!.name);
        // BlendX and BlendY take the raw axes of the stick in place of the authored 9. A stick at
        // rest counts as -1 on BlendY, in line with the step back, and the value without a varType
        // keeps its 9.
        float blendY = x == 0 && z == 0 ? -1f : z;
        Assert.Equal([x, blendY, 9f], dodge.animatorValues.Select(static value => value.floatValue));
        Step(3);
        // Facing west, ahead is -x and right is +z. Steering x = -1 thus leads towards the monster
        // with "Walk", and z = 1 leads to the right.
        Vector3 goal = start + new Vector3(-ahead, 0f, right) * 2f;
        Assert.InRange(Vector3.Distance(player.transform3D.position.ToVector3(), goal), 0f, 0.01f);
        Assert.Equal(270f, player.transform3D.rotation.eulerAngles.y.ToFloat(), tolerance: 1f);
    }

    [Fact]
    public void Nobody_thinks_and_no_coin_is_in_the_way_while_a_state_shows_the_scene()
    {
        MeshRenderer coin = new SceneObject("Coin").AddComponent<MeshRenderer>();
        coin.SceneObject.AddComponent<Reward>();
        var film = (CustomizeCameraState)monster.GetStateByName("Film")!;
        film.customizedCamera = Template.Read(World, """{ "components": { "Camera": {} } }""", "Rig");
        monster.ChangeActiveState(film);
        Assert.Equal((true, false), (RoomStatic.IsLockingCharactersAI(), coin.Enabled));
        SceneObject rig = film.camInstance!;
        // The state is destroyed without being left. Its camera rig goes with the next step of the
        // world, but the lock on the AI outlives it and is released only in the course of the
        // battle steps below, when the coin shows again too.
        film.Destroy();
        World.Step();
        Assert.Equal((true, true), (rig.IsDestroyed, RoomStatic.IsLockingCharactersAI()));
        Step(20);
        Assert.Equal((false, true), (RoomStatic.IsLockingCharactersAI(), coin.Enabled));
    }

    [Fact]
    public void Without_anything_to_use_its_use_is_over_at_once()
    {
        // No interactive object is registered, so the state finishes within one step, although its
        // "Walk" animation loops and would never end by itself.
        PlayerInteractState use = Enter<PlayerInteractState>("Use", player);
        Step();
        Assert.True(use.isFinished);
    }
}
