/*
 * Plays small effects made from JSON templates and checks them while the world is stepped by hand.
 * The constructor prepares the client, makes the pool that effects are taken from and registers
 * the templates, so each test can play them by name. Tests reach effects through FXManager, BaseFX
 * or HeadFXController, then look at transforms and at the pool. Since instances and descriptions
 * are used again, several tests go through a second life.
 */
using Engine;
using Lockstep.Collision;

/// <summary>How effects start, follow their target, show their parts and return to the pool.</summary>
public class EffectTests : WorldTest
{
    private const float Frame = 0.05f;

    private readonly SpawnPool pool;

    public EffectTests()
    {
        ClientStart.Prepare(World);
        pool = new SceneObject("FXPool").AddComponent<SpawnPool>();
        Add("Flash", "{}");
        Add("Spark", "{}");
        // The two parts overlap: the first shows from 0 to 1 second, the second from 0.5 to 1.5.
        Add(
            "Blast",
            """
            { "components": { "EffectSequencer": { "noneParticleEffects": [
                { "gameObject": "Flash", "lifeTime": 1 }, { "gameObject": "Flash", "delay": 0.5, "lifeTime": 1 }
            ] } } }
            """
        );
    }

    private void Add(string name, string data) => World.Assets.Add(name, Template.Read(World, data, name));

    /// <summary>
    /// Works only if the effect is loaded at once: the callback has to run before Play returns, or
    /// the result is null.
    /// </summary>
    private static SceneObject Play(FXInfo info)
    {
        SceneObject? shown = null;
        FXManager.Instance.Play(info, played => shown = played);
        return shown!;
    }

    private void Pass(float seconds)
    {
        // Rounding keeps a quotient such as 0.3 / 0.05 from gaining or losing a frame through
        // float error.
        for (int i = 0; i < MathF.Round(seconds / Frame); i++)
            World.Step(Frame);
    }

    /// <summary>
    /// The second life shows that the sequencer starts over. In one case its target also goes back
    /// to its own pool right after the start, and the effect must still run to its end in the same
    /// place.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sequence_shows_its_parts_in_turn_and_ends_in_each_life(bool isLeftBehind)
    {
        var heroes = new SceneObject("HeroPool").AddComponent<SpawnPool>();
        SceneObject hero = heroes.Spawn(World.Assets.Find<SceneObject>("Spark"), new(3f, 0f, 0f), Quaternion.Identity)!;
        for (int life = 0; life < 2; life++)
        {
            SceneObject blast = Play(new() { name = "Blast", root = hero.Transform });
            if (isLeftBehind && life == 1)
                heroes.Despawn(hero); // As a projectile that despawns in the hit that plays the effect.
            var shown = new List<int>();
            // The checks fall at 0.25, 0.75, 1.25 and 1.55 seconds, where one, two, one and no
            // parts are active.
            foreach (float seconds in (float[])[0.25f, 0.5f, 0.5f, 0.3f])
            {
                Pass(seconds);
                shown.Add(blast.Transform.ChildCount);
                Assert.Equal(new Vector3(3f, 0f, 0f), blast.Transform.Position);
                shown[^1] = 0;
                // Counts active children only, so a part that is merely hidden does not count as
                // shown.
                foreach (Transform part in blast.Transform)
                    shown[^1] += part.SceneObject.ActiveSelf ? 1 : 0;
            }
            Assert.Equal([1, 2, 1, 0], shown);
            // The effect outlives its last part for a moment: it is still spawned at 1.55 seconds
            // and back in the pool by 1.8.
            Assert.True(pool.IsSpawned(blast));
            Pass(0.25f);
            Assert.False(pool.IsSpawned(blast));
            Assert.Null(FXManager.Instance.GetFxPlayFXInfo(blast));
        }
    }

    [Fact]
    public void Whoever_played_an_effect_cant_end_it_in_its_next_life()
    {
        var hero = new SceneObject("Hero");
        var first = new BaseFX { stateFXName = "Blast" };
        var second = new BaseFX { stateFXName = "Blast" };
        first.Play(hero);
        SceneObject blast = first.fxInstance!;
        // The last part ends at 1.5 seconds, so after 2 the instance is back in the pool and free
        // for the second player.
        Pass(2f);
        second.Play(hero);
        Assert.Same(blast, second.fxInstance);
        // The first player must have lost its hold on the instance by now. Otherwise this call
        // would stop the effect that the second one is showing.
        FXManager.Instance.Stop(first.fxInstance);
        Assert.True(pool.IsSpawned(blast));
    }

    [Fact]
    public void An_effect_that_comes_too_late_gives_its_description_back()
    {
        FXManager effects = FXManager.Instance;
        Action<SceneObject?>? arrive = null;
        // Holds the loading back: the callback is kept and called by hand, after the hero is gone.
        effects.LoadEffect = (_, loaded) => arrive = loaded;
        var hero = new SceneObject("Hero");
        FXInfo info = effects.ClaimFXInfo();
        (info.name, info.root) = ("Spark", hero.Transform);
        effects.Play(info, static _ => Assert.Fail("Nobody is there to show it"));
        hero.DestroyNow();
        arrive!(World.Assets.Find<SceneObject>("Spark"));
        // Claiming returns the very same object, so it went back to the store, and its root was
        // cleared so that the next user does not inherit the dead hero.
        Assert.Same(info, effects.ClaimFXInfo());
        Assert.Null(info.root);
    }

    [Fact]
    public void It_follows_as_authored()
    {
        var hero = new SceneObject("Hero");
        hero.AddComponent<Character>().fxScale = new(2f, 2f, 2f);
        hero.GetComponent<KvTransform>()?.Enabled = false; // It would overwrite the displayed position.
        var authored = new BaseFX { stateFXName = "Spark", scale = new(1f, 0.5f, 1f) };
        SceneObject follower = Play(authored.ExportFXInfo(hero));
        authored.bindType = FXBindType.ActorOnce;
        SceneObject stays = Play(authored.ExportFXInfo(hero));
        // The character's scale and the authored one are multiplied per axis: 2 × 1, 2 × 0.5 and 2
        // × 1.
        Assert.Equal(new Vector3(2f, 1f, 2f), follower.Transform.LocalScale);

        // The effect bound once still takes this position in its first frame. It ignores the next
        // move, while the other one follows to 2.
        hero.Transform.Position = new(1f, 0f, 0f);
        Pass(Frame);
        hero.Transform.Position = new(2f, 0f, 0f);
        Pass(Frame);
        Assert.Equal((2f, 1f), (follower.Transform.Position.x, stays.Transform.Position.x));
    }

    /// <summary>
    /// The template is turned by 30, the hero by 50 and the effect by 5 degrees. Turning with the
    /// hero gives 50 + 5 = 55, following without turning leaves 30, and without a root only the 5
    /// count.
    /// </summary>
    [Theory]
    [InlineData(true, false, 30f)] // As its template is turned.
    [InlineData(true, true, 55f)]
    [InlineData(false, false, 5f)]
    public void It_turns_with_whom_it_follows_only_if_it_should(bool follows, bool turns, float heading)
    {
        Add("Slash", """{ "rotation": [0, 30, 0] }""");
        var hero = new SceneObject("Hero");
        hero.Transform.EulerAngles = new(0f, 50f, 0f);
        FXInfo info = new BaseFX
        {
            stateFXName = "Slash",
            rotation = new(0f, 5f, 0f),
            bindRotation = turns,
        }.ExportFXInfo(hero);
        info.root = follows ? info.root : null;
        SceneObject slash = Play(info);
        Pass(Frame);
        Assert.Equal(heading, slash.Transform.EulerAngles.y, 0.01f);
    }

    [Fact]
    public void Signs_above_a_head_stand_in_a_row()
    {
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        settings.characterOptions.headFXArgs.fxSpace = 0.5f;
        var hero = new SceneObject("Hero");
        hero.SetActive(false); // Signs may come before a character is first shown.
        var row = hero.AddComponent<HeadFXController>();
        foreach (string name in (string[])["Spark", "Flash", "Blast"])
            row.Play(name);
        hero.SetActive(true);
        Transform pivot = row.Transform.Find("HeadFXPivot")!;
        // Three signs with a space of 0.5 are centred on the pivot, so the first stands at 0.5 and
        // the last at -0.5.
        Assert.Equal([0.5f, 0f, -0.5f], Places());
        row.Stop("Flash");
        row.Play("Spark");
        // The new sign takes the gap in the middle, though it comes last among the children. The
        // others keep their places.
        Assert.Equal([0.5f, -0.5f, 0f], Places());

        IEnumerable<float> Places()
        {
            foreach (Transform slot in pivot)
                yield return slot.LocalPosition.x;
        }
    }

    [Fact]
    public void Films_show_no_signs()
    {
        Camera battle = new SceneObject("Battle").AddComponent<Camera>();
        GameMainCamera.Instance.SetGameMainCamera(battle);
        Add("Sign", """{ "components": { "ParticleSystem": {} } }""");
        new SceneObject("Hero").AddComponent<HeadFXController>().Play("Sign");
        // The other templates have no particle system, so the search can only find this sign.
        Transform sign = World.FindFirst<ParticleSystem>()!.Transform;
        // The last round proves that the sign gets its size back after the film.
        foreach (bool isFight in (bool[])[true, false, true])
        {
            battle.Enabled = isFight; // Films have cameras of their own.
            Pass(Frame);
            Assert.Equal(isFight ? Vector3.One : Vector3.Zero, sign.LocalScale);
        }
    }
}
