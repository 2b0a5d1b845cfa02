/*
 * Plays the scene "Range", where an archer shoots at the press of a key or, left alone, by
 * himself, and checks which shots fly and when they stop. A test opens the scene, gives input,
 * lets the world run and reads the flying shots from the static BaseRoom.current. Several tests
 * also read the log, where a mere warning makes them fail. Dispose clears the static pool and
 * room, which would otherwise outlive the test.
 */
using Engine;
using Lockstep;
using Tarvex;

/// <summary>The scene "Range".</summary>
public class RangeSceneTests : WorldTest
{
    public override void Dispose()
    {
        base.Dispose();
        AttackBoxPool.Instance.Uninit();
        LockstepManager.Room = null;
    }

    [Theory]
    [InlineData(Key.Digit1, "Arrow", true)]
    [InlineData(Key.Digit2, "Seeker", true)]
    [InlineData(Key.Digit3, "Dart", true)]
    [InlineData(Key.Digit4, "Cluster Shard", true)]
    [InlineData(Key.Digit5, "Grenade", true)]
    [InlineData(Key.Digit6, "Blade", true)]
    [InlineData(Key.Digit7, "Circle", false)]
    public void Every_key_shoots_in_its_own_way(Key key, string shots, bool hurts)
    {
        World.Open("Range");
        World.Run(seconds: 0.1f);
        World.Tap(key);
        var archer = World.Find("Archer")!.GetComponent<FightableCharacter>()!;
        HashSet<string> seen = [];
        HashSet<string> heard = [];
        bool hit = false;
        archer.onAttacking += _ => hit = true;
        // Goes through 420 single steps, since a short-lived shot or sound could come and go
        // unseen within one longer run.
        for (int i = 0; i < 60 * 7; i++)
        {
            World.Step();
            // Each name is kept once: a shot called "DartProjectile(Clone)" counts as "Dart". A
            // second kind of shot would lengthen the joined names and fail the test.
            seen.UnionWith(BaseRoom.current!.Projectiles.All.Select(shot => NameOf(shot.SceneObject)));
            heard.UnionWith(((SilentSoundOutput)World.Audio.Output).Playing.Select(static voice => voice.Sample.Name));
        }
        Assert.Equal(shots, string.Join(' ', seen));
        Assert.Equal(hurts, hit);
        Assert.Contains(heard, static sound => sound.StartsWith("swing") || sound.StartsWith("cast"));
        // Every shot has to be gone by now, whether it has hit or not.
        Assert.Empty(BaseRoom.current!.Projectiles.All);
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void A_second_visit_begins_like_the_first()
    {
        World.Open("Range");
        World.Run(seconds: 0.1f);
        // Chooses the dart. After coming again, K must shoot the arrow, so the choice may not
        // outlast the visit.
        World.Tap(Key.Digit3);
        World.ComeAgain();
        World.Run(seconds: 0.1f);
        World.Tap(Key.K);
        WaitUntil(() => BaseRoom.current!.Projectiles.All.Any());
        Assert.Equal("Arrow", NameOf(Assert.Single(BaseRoom.current!.Projectiles.All).SceneObject));
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Theory]
    [InlineData(0.3f, "Arrow")]
    [InlineData(1.2f, "EagleArrow")]
    public void The_longer_the_bow_is_drawn_the_stronger_the_arrow(float seconds, string shot)
    {
        World.Open("Range");
        World.Run(seconds: 0.1f);
        World.Input.Press(Key.J);
        World.Run(seconds);
        // Nothing may fly while J is held, as letting go looses the shot. The change to the
        // stronger arrow lies somewhere between 0.3 and 1.2 seconds of drawing.
        Assert.Empty(BaseRoom.current!.Projectiles.All);
        World.Input.Release(Key.J);
        World.Run(seconds: 0.4f);
        Assert.Equal(shot, NameOf(Assert.Single(BaseRoom.current!.Projectiles.All).SceneObject));
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
    }

    [Theory]
    [InlineData(Key.A)]
    [InlineData(Key.D)]
    [InlineData(Key.W)]
    [InlineData(Key.S)]
    public void The_archer_never_leaves_the_picture(Key key)
    {
        World.Open("Range");
        World.Run(seconds: 0.1f);
        World.Input.Press(key);
        World.Run(seconds: 12f);
        Vector3 archer = World.Find("Archer")!.Transform.Position;
        // This distance is measured from the world's origin. The picture is checked separately,
        // with a margin of 100 pixels at each edge.
        Assert.InRange(archer.Magnitude, 10f, 25f);
        Vector3 seen = World.Find("Camera")!.GetComponent<Camera>()!.WorldToScreen(archer);
        Assert.InRange(seen.x, 100f, World.Screen.Width - 100f);
        Assert.InRange(seen.y, 100f, World.Screen.Height - 100f);
    }

    [Fact]
    public void Shots_and_the_archer_stop_behind_a_menu_and_whose_key_was_let_go_there_stands()
    {
        World.Open("Range");
        World.Run(seconds: 0.1f);
        World.Tap(Key.Digit1);
        World.Input.Press(Key.D);
        // Waits for a shot, so that both the archer and something in the air are moving when the
        // menu opens.
        WaitUntil(() => BaseRoom.current!.Projectiles.All.Count > 0);
        SceneObject menu = World.Assets.Find<SceneObject>("LeavePlace")!.Copy();
        LuaHelper.PauseForMenu(true);
        World.Run(seconds: 0.1f);
        Vector3[] places = Places();
        World.Input.Release(Key.D);
        World.Run(seconds: 3f);
        // The list holds the archer and then the shots, so it would also differ if a shot had
        // ended or a new one had come.
        Assert.Equal(places, Places());

        menu.Destroy();
        LuaHelper.PauseForMenu(false);
        World.Run(seconds: 0.3f);
        Assert.NotEqual(places, Places());
        World.Run(seconds: 1f); // He still lowers the bow.
        Assert.Equal("Idle", World.Find("Archer")!.GetComponent<FightableCharacter>()!.GetCurrentStateName());

        static Vector3[] Places() =>
            [
                World.Current.Find("Archer")!.Transform.Position,
                .. BaseRoom.current!.Projectiles.All.Select(static shot => shot.Transform.Position),
            ];
    }

    [Fact]
    public void Without_a_key_the_archer_demonstrates_the_shots_once_the_hint_has_faded()
    {
        World.Open("Range");
        Widget hint = World.Find("GUI/Hint")!.GetComponent<Widget>()!;
        // No key is pressed in this test, so the first shot can only come from the demonstration.
        WaitUntil(static () => BaseRoom.current!.Projectiles.All.Any());
        Assert.Equal(0f, hint.Alpha);
        string first = World.FindFirst<RangeRoom>()!.Shot;
        WaitUntil(() => World.FindFirst<RangeRoom>()!.Shot != first);
    }

    [Fact]
    public void The_demonstration_goes_on_when_its_script_fails()
    {
        World.Open("Range");
        World.Run(seconds: 0.1f);
        // From here each choice by the script fails. The shot must still change later, so the room
        // has to go on to another one without the script's help.
        KvPackSystem.LuaManager.Instance!.DoString("function Range.choose() error('broken') end", "test.lua");
        WaitUntil(static () => BaseRoom.current!.Projectiles.All.Any());
        string first = World.FindFirst<RangeRoom>()!.Shot;
        WaitUntil(() => World.FindFirst<RangeRoom>()!.Shot != first);
    }

    [Fact]
    public void Its_sounds_are_heard_from_beside_the_archer()
    {
        World.Open("Range");
        World.Run(seconds: 0.1f);
        Vector3 ear = World.Audio.Listener!.Transform.Position;
        Assert.InRange((ear - World.Find("Archer")!.Transform.Position).Magnitude, 0f, 6f);
    }

    /// <summary>The name without the suffixes that the pool adds.</summary>
    private static string NameOf(SceneObject shot) => shot.Name.Split("Projectile")[0].Replace("(Clone)", "");
}
