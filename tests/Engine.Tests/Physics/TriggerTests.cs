/*
 * Checks which enter, stay, exit and collision calls the physics makes, and in which order.
 * Listening puts an Ear on an object, and the ears of a test write into the one list heard, so
 * calls to different objects can be compared as one sequence. A test changes the scene, calls
 * FixedSteps so that the physics notices, and then AssertHeard, which demands exactly the given
 * lines.
 */
using Engine;

public class TriggerTests : PhysicsTest
{
    private readonly List<string> heard = [];

    private class Ear : Component, ITriggerListener, ICollisionListener
    {
        public List<string> Heard = [];

        public void OnTriggerEnter(Collider other) => Note("meets", other);

        public void OnTriggerStay(Collider other) => Note("keeps", other);

        public void OnTriggerExit(Collider other) => Note("leaves", other);

        public void OnCollisionEnter(Collider other) => Note("hits", other);

        private void Note(string what, Collider other) =>
            Heard.Add($"{SceneObject.Name} {what} {other.SceneObject.Name}");
    }

    private SceneObject Listening(Component component)
    {
        component.SceneObject.AddComponent<Ear>().Heard = heard;
        return component.SceneObject;
    }

    /// <summary>
    /// Clears the list afterwards, so the next call sees only what was heard since. Without
    /// arguments it demands silence.
    /// </summary>
    private void AssertHeard(params string[] lines)
    {
        Assert.Equal(lines, heard);
        heard.Clear();
    }

    [Fact]
    public void Both_sides_hear_a_visit_from_its_beginning_to_its_end()
    {
        Listening(Box("zone", Vector3.Zero, new(4f, 4f, 4f), isTrigger: true));
        SceneObject hero = Listening(Add<CharacterController>("hero", new(9f, 0f, 0f)));
        FixedSteps();
        AssertHeard();

        // The zone reaches to 2 and the hero's radius is 0.5, so they overlap below 2.5. The first
        // of the two steps brings the meeting, the second the staying.
        hero.Transform.Position = new(2.4f, 0f, 0f);
        FixedSteps(2);
        AssertHeard("zone meets hero", "hero meets zone", "zone keeps hero", "hero keeps zone");

        hero.Transform.Position = new(2.6f, 0f, 0f);
        // The second step must add nothing: an exit is told once.
        FixedSteps(2);
        AssertHeard("zone leaves hero", "hero leaves zone");
    }

    [Fact]
    public void Only_what_has_a_body_is_noticed_and_its_parts_belong_together()
    {
        Listening(Box("zone", Vector3.Zero, Vector3.One, isTrigger: true));
        SceneObject cart = Listening(Add<Transform>("cart", Vector3.Zero));
        SceneObject wheel = Listening(Add<SphereCollider>("wheel", Vector3.Zero));
        wheel.Transform.SetParent(cart.Transform);
        FixedSteps();
        AssertHeard();

        // The cart has no collider but hears for the parts below it now, once for the wheel and
        // once for the load. The load and the wheel overlap too, but share a body and don't meet.
        cart.AddComponent<Body>();
        Box("load", Vector3.Zero, Vector3.One, isTrigger: true).Transform.SetParent(cart.Transform);
        FixedSteps();
        // Lines starting with the load are missing because it has no Ear.
        AssertHeard("zone meets wheel", "wheel meets zone", "cart meets zone", "zone meets load", "cart meets zone");
    }

    [Theory]
    [InlineData("destroyed")]
    [InlineData("object off")]
    [InlineData("collider off")]
    public void Who_vanishes_leaves_its_partner(string how)
    {
        Listening(Box("zone", Vector3.Zero, Vector3.One, isTrigger: true));
        var hero = Add<CharacterController>("hero", Vector3.Zero);
        FixedSteps();
        heard.Clear();

        if (how == "destroyed")
            hero.SceneObject.Destroy();
        else if (how == "object off")
            hero.SceneObject.SetActive(false);
        else
            hero.Enabled = false;
        // In whatever way the hero went, the exit comes once, and the Ear can still read the name
        // of the object that left.
        FixedSteps(2);
        AssertHeard("zone leaves hero");
    }

    [Fact]
    public void Who_comes_back_between_two_steps_has_left_and_come_anew()
    {
        Listening(Box("zone", Vector3.Zero, Vector3.One, isTrigger: true));
        SceneObject hero = Add<CharacterController>("hero", Vector3.Zero).SceneObject;
        FixedSteps();
        // Nothing has changed by the time of the next step, so comparing overlaps step by step
        // wouldn't show this break; it still has to be told as an exit and a new visit.
        hero.SetActive(false);
        hero.SetActive(true);
        FixedSteps();
        AssertHeard("zone meets hero", "zone leaves hero", "zone meets hero");
    }

    private class Trap : Component, ITriggerListener
    {
        public void OnTriggerEnter(Collider other) => other.SceneObject.Destroy();
    }

    [Fact]
    public void What_a_listener_destroys_is_met_by_nobody_else()
    {
        // The trap is made before the zone and is told first. The hero it destroys mustn't reach
        // the zone's listener, in this step or the next.
        Box("trap", Vector3.Zero, Vector3.One, isTrigger: true).SceneObject.AddComponent<Trap>();
        Listening(Box("zone", Vector3.Zero, Vector3.One, isTrigger: true));
        Add<CharacterController>("hero", Vector3.Zero);
        FixedSteps(2);
        AssertHeard();
    }

    [Fact]
    public void Solid_things_that_move_report_their_collision_once()
    {
        foreach (string name in new[] { "a", "b" })
            Listening(Box(name, Vector3.Zero, Vector3.One)).AddComponent<Body>();
        // The ground lies in the same place but has no body, and no hit with it is reported. Three
        // steps show that the hit between a and b isn't repeated.
        Box("ground", Vector3.Zero, Vector3.One);
        FixedSteps(3);
        AssertHeard("a hits b", "b hits a");
    }
}
