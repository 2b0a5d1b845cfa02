/*
 * Follows effects and buffs through the life of a character that is spawned from a pool and later
 * despawned or destroyed. The constructor registers a Spark effect and a Monster with a Hand
 * child; Spawn and Play create them for the tests. Effects started on a character or its parts
 * must end with it, while a reused character must start afresh.
 */
using Engine;

/// <summary>The effects and buffs that belong to a character, from its spawn to its despawn.</summary>
public class CharacterLifeTests : FsmTest
{
    private readonly SceneObject template;
    private readonly SpawnPool pool;

    public CharacterLifeTests()
    {
        pool = new SceneObject("MonsterPool").AddComponent<SpawnPool>();
        AddTemplate("Spark", "{}");
        template = AddTemplate(
            "Monster",
            """{ "components": { "StatusController": {}, "FightableCharacter": {}, "MeshRenderer": {} }, "children": [{ "name": "Hand" }] }"""
        );
    }

    private FightableCharacter Spawn() =>
        pool.Spawn(template, default, Quaternion.Identity)!.GetComponent<FightableCharacter>()!;

    private static SceneObject Play(Transform? root)
    {
        SceneObject? spark = null;
        // The result is read right after the call, so this works only while the effect loads at
        // once; a late callback would leave null here.
        FXManager.Instance.Play(new() { name = "Spark", root = root }, played => spark = played);
        return spark!;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Its_effects_end_with_its_life(bool isPooled)
    {
        FightableCharacter character = Spawn();
        SceneObject hand = character.Transform.Find("Hand")!.SceneObject;
        SceneObject[] own = [Play(character.Transform), Play(hand.Transform)];
        SceneObject free = Play(root: null);
        // An effect on the hand belongs to the whole character: losing the hand must not end it,
        // only the end of the character does.
        hand.Destroy();
        World.Step();
        Assert.All(own, spark => Assert.True(spark.IsAlive()));

        if (isPooled)
            pool.Despawn(character.SceneObject);
        else
            character.SceneObject.Destroy();
        World.Step();
        Assert.All(own, spark => Assert.False(spark.IsAlive()));
        Assert.True(free.IsAlive());
    }

    [Fact]
    public void An_effect_that_arrives_after_its_owner_has_gone_is_not_shown()
    {
        Action arrive = () => { };
        // Keeps the loading open: the effect arrives only when the test calls arrive, by which
        // time its owner has been destroyed.
        FXManager.Instance.LoadEffect = (name, loaded) => arrive = () => loaded(World.Assets.Find<SceneObject>(name));
        FightableCharacter character = Spawn();
        FXManager.Instance.Play(new() { name = "Spark", root = character.Transform }, _ => Calls.Add("shown"));
        character.SceneObject.Destroy();
        World.Step();
        arrive();
        Assert.Empty(Calls);
    }

    [Fact]
    public void A_stopped_effect_stays_in_its_pool()
    {
        new SceneObject("FXPool").AddComponent<SpawnPool>();
        SceneObject spark = Play(root: null);
        FXManager.Instance.Stop(spark);
        // A second stop must change nothing: the effect stays in the pool and the next Play gets
        // the same object again.
        FXManager.Instance.Stop(spark);
        World.Step();
        Assert.Same(spark, Play(root: null));
    }

    [Fact]
    public void Nobody_aims_at_a_hidden_one_before_its_next_life()
    {
        QuietRoom.Make();
        FightableCharacter character = Spawn();
        var body = character.GetComponent<MeshRenderer>()!;
        Assert.True(character.IsValid());
        character.EnableRender(false);
        // Both must be false: a hidden character is no valid target and its renderer is off.
        Assert.False(character.IsValid() || body.Enabled);

        pool.Despawn(character.SceneObject);
        // The pool hands out the same object, so hiding has to be undone between the two lives.
        Assert.Same(character, Spawn());
        Assert.True(character.IsValid() && body.Enabled);
    }

    [Fact]
    public void Its_states_reach_its_buffs()
    {
        Vantrels machine = MakeFigure(
            """ "CharacterBaseState Idle": { "name": "Idle" } """,
            components: """ "FightableCharacter": {}, "StatusController": {}, """
        );
        Tick(machine);
        StatusController buffs = ((CharacterBaseState)machine.currentState!).statusController!;
        // The state finds the buffs of its own figure, and these must know that figure's character
        // as their owner.
        Assert.Same(machine.GetComponent<FightableCharacter>(), buffs.owner);
    }
}
