/*
 * Builds fighters from JSON templates through a SpawnPool, runs OnFixedUpdate on them by hand and
 * checks the order of the work, its results and the state they dump. The Noted classes at the end
 * stand in for parts of a fighter and only write into the static FsmTest.Calls, which TakeCalls
 * reads and empties. Spawn places a fighter and starts its controller, so it comes before
 * everything else a test does with one. Colliders gather in the static KvPhysicsManager.instance,
 * which outlives a test, so Dispose clears it.
 */
using System.Text;
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The update of a fighter in a simulated step, and the dump of its state that clients compare.</summary>
public class FighterStepTests : FsmTest
{
    /// <summary>
    /// Ends with a comma because AddFighter puts more components right behind it. The middle of the
    /// capsule is at half its height (0.9 of 1.8), so its foot is at the origin of the figure.
    /// </summary>
    private const string Body = """
        "KvTransform": {}, "SCharacterController": {}, "StatusController": {},
        "KvColliderProxy": { "allColliderInfos": [{ "colType": "Capsule", "center": [0, 0.9, 0], "radius": 0.4, "height": 1.8 }] },
        """;

    private readonly SpawnPool pool;

    public FighterStepTests()
    {
        QuietRoom.Make();
        pool = new SceneObject("MonsterPool").AddComponent<SpawnPool>();
    }

    public override void Dispose()
    {
        KvPhysicsManager.instance.Clear();
        base.Dispose();
    }

    private T Spawn<T>(SceneObject template, LVector3 place)
        where T : FightableCharacter
    {
        // The pool spawns at the default position, so the place is set afterwards, but before
        // InitController, which then starts from the right place.
        T fighter = pool.Spawn(template, default, Quaternion.Identity)!.GetComponent<T>()!;
        fighter.transform3D.position = place;
        fighter.InitController();
        return fighter;
    }

    private SceneObject AddFighter(string type = "FightableCharacter", string agent = "KvCharacterMoveAgent") =>
        AddTemplate(
            "Fighter",
            FigureText(
                """ "NotedState Idle": { "name": "Idle" } """,
                components: $$""" {{Body}} "{{agent}}": {}, "{{type}}": {}, "NotedAttacks": {}, """
            )
        );

    private static string TextOf(GameplayObject item)
    {
        var text = new StringBuilder();
        item.DumpBuffer(text);
        return text.ToString();
    }

    [Fact]
    public void Each_part_of_a_turn_has_its_place()
    {
        // NotedAgent only notes a move, so the fighter stays at height 0 in both updates.
        var fighter = Spawn<NotedFighter>(AddFighter("NotedFighter", "NotedAgent"), LVector3.zero);
        (fighter.simulateMove, fighter.movementSpeed) = (true, 3);
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        // At height 0 the fighter is below this limit of 9, so the step gets as far as asking
        // IsValid, which notes "fall".
        settings.characterOptions.charcterSafePosY = 9f;
        fighter.OnFixedUpdate();
        // Throws away the calls of the first update, so that the comparison sees exactly one step.
        TakeCalls();

        fighter.OnFixedUpdate();
        // The move is the speed times one step of 50 ms: 3 * 0.05 = 0.15, which is 1500 in the raw
        // ten-thousandths of an LFloat.
        Assert.Equal("attacks, act Idle, agent, resilience, move 1500, fall", TakeCalls());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_falls_out_of_the_world_is_brought_back_or_dies_without_a_word(bool hasGround)
    {
        new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        if (hasGround)
        {
            // The box is 2 high with its middle at -1, so its top is at height 0, where the
            // fighter is expected to land.
            var ground = new SceneObject("Ground") { Layer = GameLayer.ID.Ground }.AddComponent<KvColliderProxy>();
            ground.IsStatic = true;
            ground.allColliderInfos.Add(
                new()
                {
                    colType = EColType.AABB,
                    center = new(0, -1, 0),
                    size = new(9, 2, 9),
                }
            );
            KvPhysicsManager.instance.AddCollider(ground);
        }
        FightableCharacter fighter = Spawn<FightableCharacter>(AddFighter(), LVector3.zero);
        // Kept in a variable because RemoveListener needs the same delegate again. It fails the
        // test on any floating text.
        Callback<FightableCharacter, HPChangeArgs> read = (_, _) => Assert.Fail("a text");
        Messenger.AddListener(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, read);
        int deaths = 0;
        fighter.onDead += (_, _) => deaths++;
        fighter.transform3D.position = new(0, -50, 0);

        fighter.OnFixedUpdate();
        // Without ground the fighter is still at -50 in the second step, which must not count a
        // second death.
        fighter.OnFixedUpdate();

        Messenger.RemoveListener(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, read);
        Assert.Equal((!hasGround, hasGround ? 0 : 1), (fighter.isDead, deaths));
        Assert.Equal(hasGround ? 0 : -50, fighter.transform3D.position.y.ToFloat(), tolerance: 0.6f);
    }

    [Fact]
    public void Every_life_tells_the_same_of_itself()
    {
        // The height 0.0009999999 is the raw value 10, or 0.001, printed as a float. The
        // comparison is literal, so odd spellings such as "lcok" belong to the expected text.
        const string Born =
            "id:7 pos:(1.5,0.0009999999,-2) curHP:100 maxHP:100 attack:1 defence:0 foodRadius:0 atkerName:  locks:1 "
            + "lcok:false len:0 fpos:0,0 cC:0 ac:1 statusController:0 ";
        SceneObject template = AddFighter();
        FightableCharacter fighter = Spawn<FightableCharacter>(template, new(1.5f, 0, -2));
        fighter.networkID = 7;
        Assert.Equal(Born, TextOf(fighter));

        fighter.lockedOpponent = fighter;
        fighter.attackerName = "Wolf";
        fighter.flinch = LFloat.half;
        fighter.curHP = 50;
        // One unit in one second gives 0.05 in the single step below, so x goes from 1.5 to 1.55.
        // The dump shows the same move in raw values: 500 of 10000 for the time, 10000 for the
        // velocity.
        fighter.moveAgent!.Move(new(1, 0, 0), 1);
        fighter.OnFixedUpdate();
        Assert.Equal(
            "id:7 pos:(1.55,0.0009999999,-2) curHP:50 maxHP:100 attack:1 defence:0 foodRadius:0 atkerName: Wolf "
                + "flinch: 5000 atkFlinch: 0 fMoveTo:(0,0,0) fDir:(0,0,0) locks:1 lcok:Fighter7 "
                + "len:0 fpos:15500,-20000 cC:0 ac:1 movingTime:500 time:10000 velocity:(10000,0,0) statusController:0 ",
            TextOf(fighter)
        );
        // The dump above began the count of locks anew, so the lock is set once more to send the
        // object into the pool with an opponent it has to forget.
        fighter.lockedOpponent = fighter;

        // The pool reuses the same object.
        pool.Despawn(fighter.SceneObject);
        // A fighter in the pool must not stay behind as an obstacle.
        Assert.Empty(KvPhysicsManager.instance.collisionSystem.id2Proxy);
        // Proves that the pool did reuse the object. With a new one, the comparison below would
        // hold even if nothing were reset.
        Assert.Same(fighter, Spawn<FightableCharacter>(template, new(1.5f, 0, -2)));
        fighter.networkID = 7;
        Assert.Equal(Born, TextOf(fighter));
    }

    [Fact]
    public void Who_lacks_a_part_goes_on_without_it()
    {
        // The collider has no shape, and there is neither a SCharacterController nor a
        // StatusController.
        SceneObject template = AddTemplate(
            "Ghost",
            """ { "components": { "KvColliderProxy": {}, "KvCharacterMoveAgent": {}, "FightableCharacter": {} } } """
        );
        FightableCharacter ghost = Spawn<FightableCharacter>(template, LVector3.zero);
        Assert.Equal(
            "The KvColliderProxy of character [Ghost(Clone)Monster001] has no shape",
            Assert.Single(Logged).Text
        );
        Assert.False(ghost.AddStatusEffect("Burn", maker: null));
        Assert.Contains("[StatusController] is needed for character", Logged[1].Text);

        ghost.moveAgent!.Move(LVector3.forward);
        ghost.OnFixedUpdate();
        World.Step();
        Assert.Equal(1, ghost.transform3D.position.z);
        // The full loss of 100 comes back as the result, though there is no StatusController.
        Assert.Equal(-100, ghost.ChangeHP(-100, null, ChangeStatus.None, null, ignoreDeadState: false, minHP: 0));
        // Still the two messages from above, so moving and losing HP without the parts logged
        // nothing more.
        Assert.Equal(2, Logged.Count);
    }

    [Fact]
    public void Its_record_begins_with_its_number_and_counts_choices_once()
    {
        FightableCharacter fighter = Spawn<FightableCharacter>(AddFighter(), LVector3.zero);
        var first = new JsonObject();
        var second = new JsonObject();
        fighter.Dump(first);
        fighter.Dump(second);
        // Checks the order of the keys, not just that they exist.
        Assert.Equal(["id", "x", "y", "z"], first.Keys.Take(4));
        // Dumping sets the count of locks back, so the second record has 0 although nothing
        // happened in between. A dump thus changes the fighter.
        Assert.Equal((1, 0), (first["lockOppTimes"], second["lockOppTimes"]));
    }
}

/// <summary>Records its updates.</summary>
public class NotedAttacks : CharacterAttackController
{
    /// <summary>
    /// Doesn't call the base method, so no real attack logic runs in the step.
    /// </summary>
    public override void DoUpdate(LFloat deltaTime) => FsmTest.Calls.Add("attacks");
}

/// <inheritdoc cref="NotedAttacks"/>
public class NotedAgent : KvCharacterMoveAgent
{
    public override void DoUpdate(LFloat deltaTime) => FsmTest.Calls.Add("agent");

    /// <summary>
    /// Notes the raw z only and moves nothing.
    /// </summary>
    public override void Move(LVector3 displacement) => FsmTest.Calls.Add($"move {displacement._z}");
}

/// <inheritdoc cref="NotedAttacks"/>
public class NotedFighter : FightableCharacter
{
    public override void CheckResilienceRevertInterval() => FsmTest.Calls.Add("resilience");

    public override bool IsValid()
    {
        FsmTest.Calls.Add("fall");
        return false;
    }
}
