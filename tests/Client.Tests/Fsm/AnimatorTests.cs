/*
 * Tests how animation states and animator variables drive an Animator that has three plain states
 * and starts in Idle. One test sends two animation states through a ControllerAnimationCallback
 * and steps the world before it reads the result. The other takes a list of variables through
 * setting, entry reset and final reset, and needs ConvertNameID to run before the values reach the
 * animator.
 */
using Engine;

public class AnimatorTests : FsmTest
{
    private readonly Animator animator;

    public AnimatorTests()
    {
        animator = new SceneObject("Figure").AddComponent<Animator>();
        animator.Controller = new()
        {
            States = [new() { Name = "Idle" }, new() { Name = "Run" }, new() { Name = "Hit" }],
        };
    }

    [Theory]
    [InlineData(false, false, "Idle")]
    [InlineData(true, false, "Run")]
    [InlineData(false, true, "Run")]
    public void An_animator_follows_the_states_that_say_so(bool fadesIn, bool previousFadesOut, string shown)
    {
        var callback = animator.SceneObject.AddComponent<ControllerAnimationCallback>();
        callback.OnAnimationState(Animation("Idle", crossFadeOut: previousFadesOut));
        // A fade-in of Run or a fade-out of the state before it is enough to move the animator;
        // with neither it stays in Idle, although Run was reported.
        callback.OnAnimationState(Animation("Run", crossFadeIn: fadesIn));
        World.Step();
        Assert.Equal(shown, animator.CurrentState!.Value.Name);
    }

    [Fact]
    public void Parameters_are_set_and_reset_as_their_kind_wants()
    {
        List<AnimatorVariable> values =
        [
            new()
            {
                name = "armed",
                varType = AnimVarType.Boolean,
                booleanOrTrigerValue = true,
            },
            new()
            {
                name = "speed",
                varType = AnimVarType.BlendX,
                floatValue = 1.5f,
                notResetOnFinish = true,
            },
            new()
            {
                name = "combo",
                varType = AnimVarType.Integer,
                intValue = 3,
                resetOnEnter = true,
            },
        ];
        animator.SetInt("combo", 7);
        values.ForEach(value => value.SetAnimatorValue(animator)); // The variables have no name IDs yet.
        Assert.Equal("False 0 7", Show());
        AnimatorVariable.ConvertNameID(values);
        values.ForEach(value => value.SetAnimatorValue(animator));
        Assert.Equal("True 1.5 3", Show());
        // Setting the value keeps the number it replaced, 7, but the resets below write 0 and
        // don't bring it back.
        Assert.Equal(7, values[2].oldiValue);
        // Of the three, combo alone has resetOnEnter, so armed and speed keep their values here.
        values.ForEach(value => value.OnEnterResetValue(animator));
        Assert.Equal("True 1.5 0", Show());
        // Here armed goes back to False, while notResetOnFinish keeps speed at 1.5.
        values.ForEach(value => value.ResetValue(animator));
        Assert.Equal("False 1.5 0", Show());

        string Show() => $"{animator.GetBool("armed")} {animator.GetFloat("speed")} {animator.GetInt("combo")}";
    }

    private static AIAnimationState Animation(string name, bool crossFadeIn = false, bool crossFadeOut = false)
    {
        var animation = new SceneObject(name).AddComponent<AIAnimationState>();
        (animation.name, animation.crossFadeIn, animation.crossFadeOut) = (name, crossFadeIn, crossFadeOut);
        return animation;
    }
}
