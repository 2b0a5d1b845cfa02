/*
 * Runs an Animator on a Dancer figure and checks its state by name and its pose by the x of the
 * hips. Most tests assign the controller built by Fighter, set parameters, and let StateAfter step
 * the world before it reports the current state. Parameters only take effect in a step, so each
 * check follows at least one. The clips of the states use separate x ranges, which lets one number
 * show both the state and how far a blend has come.
 */
using Engine;

public class AnimatorTests : WorldTest
{
    private readonly Dancer dancer;
    private readonly Animator animator;

    public AnimatorTests()
    {
        dancer = Dancer.Create();
        animator = dancer.SceneObject.AddComponent<Animator>();
    }

    /// <summary>
    /// With the defaults, the condition only asks that the parameter is set, which suits bools and
    /// triggers.
    /// </summary>
    private static AnimatorCondition When(string parameter, AnimatorTest test = AnimatorTest.IsSet, float value = 0f) =>
        new()
        {
            Parameter = parameter,
            Test = test,
            Value = value,
        };

    /// <summary>
    /// Idle keeps the hips at 0, Run at 10, and Hit moves them from 20 to 23 in 0.3 s. Hit's way
    /// back to Idle has no conditions, so it is taken when the clip ends.
    /// </summary>
    private static AnimatorController Fighter() =>
        new()
        {
            Parameters = [new() { Name = "courage", Value = 3f }],
            States =
            [
                new()
                {
                    Name = "Idle",
                    Clip = Dancer.Clip("idle", 1f, 0f, 0f, WrapMode.Loop),
                    Transitions =
                    [
                        new()
                        {
                            // Both conditions must hold: a speed of 2 doesn't start the run while
                            // "tired" is set.
                            To = "Run",
                            Conditions =
                            [
                                When("speed", AnimatorTest.Above, 0.5f),
                                When("tired", AnimatorTest.IsNotSet),
                            ],
                            Duration = 0.2f,
                        },
                    ],
                },
                new() { Name = "Run", Clip = Dancer.Clip("run", 1f, 10f, 10f, WrapMode.Loop) },
                new()
                {
                    Name = "Hit",
                    Clip = Dancer.Clip("hit", 0.3f, 20f, 23f),
                    Transitions = [new() { To = "Idle", Duration = 0f }],
                },
            ],
            FromAnyState =
            [
                new()
                {
                    // "Any state" includes Hit itself, so a second trigger during a hit starts it
                    // over.
                    To = "Hit",
                    Conditions = [When("hit")],
                    Duration = 0f,
                },
            ],
        };

    /// <summary>
    /// Needs a controller with a state to play, as CurrentState is null without a controller.
    /// </summary>
    private string StateAfter(int frames, float seconds = 0.1f)
    {
        for (int i = 0; i < frames; i++)
            World.Step(seconds);
        return animator.CurrentState!.Value.Name;
    }

    [Fact]
    public void Transitions_follow_the_parameters()
    {
        animator.Controller = Fighter();
        Assert.Equal(3, animator.GetInt("courage"));
        Assert.Equal("Idle", StateAfter(1));

        animator.SetBool("tired", true);
        animator.SetFloat(Animator.Hash("speed"), 2f);
        Assert.Equal("Idle", StateAfter(1));
        animator.SetBool("tired", false);
        Assert.Equal("Run", StateAfter(1));
        // One step of 0.1 s is half of the 0.2 s blend, so x is halfway from 0 to 10. The target
        // already counts as the current state while the blend runs.
        Assert.Equal((5f, true), (dancer.X, animator.IsInTransition));
        Assert.Equal("Run", StateAfter(1));
        Assert.Equal((10f, false), (dancer.X, animator.IsInTransition));
    }

    [Fact]
    public void A_trigger_works_once_and_a_state_without_conditions_leaves_at_its_end()
    {
        animator.Controller = Fighter();
        StateAfter(1);
        animator.SetTrigger("hit");
        Assert.Equal("Hit", StateAfter(1));
        Assert.Equal("Hit", StateAfter(1));
        // By now 0.2 s of the hit have played. Without a restart the next step would reach 23;
        // instead it gives 20 + 10 * 0.1 = 21.
        animator.SetTrigger("hit");
        Assert.Equal("Hit", StateAfter(1));
        Assert.Equal(21f, dancer.X); // The state has restarted.
        // Two more steps reach 0.3 s, exactly the clip's length, which still counts as Hit. The
        // step after that leaves. Had the trigger stayed set, Hit would keep restarting and never
        // get there.
        Assert.Equal("Hit", StateAfter(2));
        Assert.Equal("Idle", StateAfter(1));
        animator.SetTrigger("hit");
        animator.ResetTrigger("hit");
        Assert.Equal("Idle", StateAfter(3));
    }

    [Fact]
    public void A_looping_state_waits_for_its_exit_time_in_each_round()
    {
        AnimatorController controller = Fighter();
        controller.States[0].Transitions =
        [
            new()
            {
                To = "Run",
                Conditions = [When("go")],
                ExitTime = 0.75f,
            },
        ];
        animator.Controller = controller;
        // Steps of 0.0625 s add up without rounding errors. These 16 make one full round of the 1
        // s clip, and passing 0.75 in it does nothing because "go" isn't set yet.
        Assert.Equal("Idle", StateAfter(16, 0.0625f));
        animator.SetBool("go", true);
        // The time is now 1.75 s, just at the exit time of the second round. The next step takes
        // the transition.
        Assert.Equal("Idle", StateAfter(12, 0.0625f));
        Assert.Equal("Run", StateAfter(1, 0.0625f));
    }

    [Fact]
    public void A_parameter_blends_between_clips_that_stay_in_step()
    {
        AnimationClip walk = Dancer.Clip("walk", 2f, 0f, 10f, WrapMode.Loop);
        AnimationClip run = Dancer.Clip("run", 1f, 100f, 110f, WrapMode.Loop);
        run.AddEvent("OnStepped", "run", 1f);
        animator.Controller = new()
        {
            States =
            [
                new()
                {
                    Name = "Move",
                    BlendParameter = "speed",
                    Blend = [new() { Clip = walk, Value = 1f }, new() { Clip = run, Value = 3f }],
                },
            ],
        };
        Assert.Equal([walk, run], animator.Controller.Clips);
        StateAfter(2, 0.25f);
        // An unset speed is 0, below the first blend value of 1, so only the walk shows: 0.5 s of
        // its 2 s give 2.5.
        Assert.Equal(2.5f, dancer.X);

        animator.SetFloat("speed", 2f);
        // Speed 2 lies midway between 1 and 3, so both clips weigh half. Progress goes from 0.25
        // to 0.5, where walk is at 5 and run at 105, which mixes to 55.
        StateAfter(1, 0.375f); // A quarter of the mixed length of 1.5 s.
        Assert.Equal(55f, dancer.X);
        Assert.Equal(0.5f, animator.CurrentState!.Value.Progress, 1e-4f);

        animator.SetFloat("speed", 9f);
        StateAfter(2, 0.25f);
        // Speed 9 is beyond the last value, so only the run plays. Half a second of its 1 s takes
        // the progress from 0.5 to 1, which wraps to the start at 100. The event at the clip's end
        // is heard once on the way.
        Assert.Equal(100f, dancer.X);
        Assert.Equal(["run"], dancer.Heard);
    }

    [Fact]
    public void States_play_by_name_by_hash_and_by_the_name_of_their_clip()
    {
        // Pins the hash to a fixed number, so that any change of the hash function shows up here.
        Assert.Equal(1168775091, Animator.Hash("Idle"));
        animator.Controller = Fighter();
        // No state is called "hit" in lower case; the name of the clip in the state Hit matches.
        Assert.True(animator.Play("hit"));
        Assert.Equal("Hit", StateAfter(1));
        // The second argument is a fraction of the clip: 0.5 of 0.3 s is 0.15 s, so x is 21.5.
        // Speed 0 then keeps it there through the step.
        Assert.True(animator.Play(Animator.Hash("Hit"), 0.5f));
        animator.Speed = 0f;
        Assert.Equal("Hit", StateAfter(1));
        Assert.Equal(21.5f, dancer.X);

        Assert.False(animator.CrossFade("Fly", 0.2f));
        // Asks twice because the unknown state may be logged only once.
        Assert.False(animator.CrossFade("Fly", 0.2f));
        Assert.Equal("Animator on Figure has no state Fly", Assert.Single(Logged).Text);

        animator.Controller = null;
        World.Step();
        Assert.Null(animator.CurrentState);
    }
}
