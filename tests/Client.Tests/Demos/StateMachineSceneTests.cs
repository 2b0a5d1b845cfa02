/*
 * Plays moves of the hero in the scene "StateMachine" and reads the sequence of states that
 * follows. The constructor opens the scene and lets it run for a moment before it fetches the hero
 * and the dummy. Play does the work for the tests: it listens to the hero's state changes, taps a
 * key and joins the names, so an empty string means that the tap did nothing. Dispose clears the
 * static room and physics after the world.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The scene "StateMachine".</summary>
public class StateMachineSceneTests : WorldTest
{
    private readonly Vantrels hero;
    private readonly Vantrels dummy;

    public StateMachineSceneTests()
    {
        World.Open("StateMachine");
        World.Run(seconds: 0.1f);
        hero = World.Find("Hero")!.GetComponent<Vantrels>()!;
        dummy = World.Find("Dummy")!.GetComponent<Vantrels>()!;
    }

    public override void Dispose()
    {
        base.Dispose();
        LockstepManager.Room = null;
        KvPhysicsManager.instance.Clear();
    }

    /// <summary>Taps a key and returns the states that follow until the figure is idle again.</summary>
    private string Play(Key key)
    {
        var states = new List<string>();
        hero.onStateChanged += Note;
        World.Tap(key);
        // Has to be longer than the longest move, or the closing "Idle" would be missing from the
        // result.
        World.Run(seconds: 1.5f);
        hero.onStateChanged -= Note;
        return string.Join(' ', states);

        void Note(BaseState now, BaseState? before) => states.Add(now.name);
    }

    [Fact]
    public void A_tap_plays_a_move_that_hits()
    {
        string hits = "";
        // The dummy's changes are gathered apart, because Play notes only those of the hero.
        dummy.onStateChanged += (now, _) => hits += now.name + " ";
        Assert.Equal("Attack Idle", Play(Key.J));
        Assert.Equal("Hit Idle ", hits);
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void A_dash_goes_past_the_other_and_turns_round_and_a_skill_needs_a_rest()
    {
        KvTransform place = hero.transform3D!;
        LFloat start = place.position.x;
        Assert.Equal("Dash Idle", Play(Key.K));
        // The hero starts at a negative x and ends beyond 1, so a negative forward x means that he
        // looks back the way he came.
        Assert.True(start < 0 && place.position.x > 1);
        Assert.True(place.forward.x < 0);
        Assert.Equal("Skill Idle", Play(Key.L));
        // The figure is idle again, but the skill is still resting, so the second tap changes no
        // state.
        Assert.Equal("", Play(Key.L));
    }

    [Fact]
    public void Another_weapon_brings_other_moves()
    {
        // A range of an array is a copy, so the comparison after the change of weapon is with the
        // earlier states.
        BaseState[] own = hero.states[..2];
        BaseState swing = hero.GetStateByName("Attack")!;
        AnimationClip clip = hero.GetComponent<ClipPlayer>()!.GetClip("Attack")!;
        Play(Key.Q);
        Assert.Equal(own, hero.states[..2]);
        // The states of the weapon put away are destroyed, while the figure's first two stay the
        // same objects.
        Assert.False(swing.IsAlive());
        Assert.NotSame(clip, hero.GetComponent<ClipPlayer>()!.GetClip("Attack"));
        Assert.Equal("Attack Idle", Play(Key.J));
        Play(Key.Q);
        Assert.Equal("Dash Idle", Play(Key.K));
    }
}
