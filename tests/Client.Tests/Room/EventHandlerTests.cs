/*
 * Builds a small scene with one event handler, feeds it stage events and records the ids its
 * actions broadcast, in order, in acts. AddHandler makes the scene, Announce sends an event and
 * Draw runs single frames, so a test can tell how often the handler acted. The last test leaves
 * the handler out and asks a TriggerCondition directly.
 */
using Engine;
using EventHandler;
using Lockstep;

/// <summary>
/// Event handlers of a scene: when their conditions hold, and how their actions run, frame by frame. Each action
/// announces its id.
/// </summary>
public class EventHandlerTests : WorldTest
{
    private readonly List<string> acts = [];

    public EventHandlerTests()
    {
        ClientStart.Prepare(World);
        Messenger.AddListener<string>(MessengerEvents.TUTORIAL_EVENT, acts.Add);
    }

    /// <summary>
    /// Conditions a and b share their groups with actions one and two, so A leads to "one" and B to
    /// "two". Condition c isn't among the handler's own conditions and matters only when a names it
    /// in its subConditions. The values go into the JSON as they are; empty ones leave a trailing
    /// comma, which the reader has to accept.
    /// </summary>
    private EventHandlerHandlerEx AddHandler(string values, string conditions = "")
    {
        SceneObject scene = Template
            .Read(
                World,
                $$"""
                { "components": {
                    "EventHandlerManager": { "eventHandlers": [".:EventHandlerHandlerEx"] },
                    "EventHandlerHandlerEx": { "condtions": [".:a", ".:b"], "actions": [".:one", ".:two"], {{values}} },
                    "StageEventConditon a": { "eventID": "A", "group": 1, "subConditions": [{{conditions}}] },
                    "StageEventConditon b": { "eventID": "B", "group": 2 },
                    "StageEventConditon c": { "eventID": "C" },
                    "TutorialEventAction one": { "eventID": "one", "group": 1 },
                    "TutorialEventAction two": { "eventID": "two", "group": 2 }
                } }
                """,
                "Events"
            )
            .Copy();
        // Gives the components a frame before anything is announced.
        World.Step();
        return scene.GetComponent<EventHandlerHandlerEx>()!;
    }

    private void Draw(int frames)
    {
        for (int i = 0; i < frames; i++)
            World.Step();
    }

    private static void Announce(string id) => Messenger.Broadcast(MessengerEvents.ON_STAGE_EVENT, id);

    /// <summary>
    /// Both conditions keep holding in later frames, and each run takes one from repeatTimes. With
    /// 3, the first frame spends two (one, two) and the second frame the last (one). With 1, only
    /// the first condition gets its turn. 0 sets no limit: three frames of two runs make six.
    /// </summary>
    [Theory]
    [InlineData(1, "one")]
    [InlineData(3, "one two one")]
    [InlineData(0, "one two one two one two")]
    public void Each_condition_that_holds_uses_one_time_up(int repeatTimes, string expected)
    {
        AddHandler($"\"repeatTimes\": {repeatTimes}");
        Assert.Empty(acts);
        Announce("A");
        Announce("B");
        Draw(3);
        Assert.Equal(expected, string.Join(' ', acts));
    }

    [Fact]
    public void A_condition_needs_one_of_its_own_conditions()
    {
        // The null entry has to be skipped. A alone isn't enough; once C comes too, the earlier A
        // still counts.
        AddHandler("", "null, \".:c\"");
        Announce("A");
        Draw(2);
        Assert.Empty(acts);
        Announce("C");
        Draw(2);
        Assert.Equal(["one"], acts);
    }

    [Fact]
    public void Actions_wait_in_the_games_time()
    {
        AddHandler("\"actionDelay\": 2, \"repeatTimes\": 3");
        Announce("A");
        World.Run(seconds: 1.9f);
        Assert.Empty(acts);
        // All three runs were started in the first frames and each waits its own 2 seconds. So
        // nothing has come at 1.9, and by 2.2 all of them have.
        World.Run(seconds: 0.3f);
        Assert.Equal(["one", "one", "one"], acts);
    }

    [Fact]
    public void Frames_leave_the_chance_of_the_simulation_alone()
    {
        AddHandler("\"probability\": 0.25, \"repeatTimes\": 0");
        Announce("A");
        int draws = SimulationRandom.Draws;
        Draw(1000);
        Assert.Equal(draws, SimulationRandom.Draws);
        // A quarter of 1000 frames is 250. The bounds lie 70 to either side, about five standard
        // deviations (13.7 each), so chance alone hardly ever fails the test.
        Assert.InRange(acts.Count, 180, 320);
    }

    [Fact]
    public void Whoever_enters_a_zone_counts_once()
    {
        var zone = new SceneObject("Zone");
        zone.AddComponent<SphereCollider>().IsTrigger = true;
        zone.AddComponent<EventTrigger>().triggerID = 7;
        TriggerCondition entered = new SceneObject("Condition").AddComponent<TriggerCondition>();
        entered.triggerID = 7;
        var walker = new SceneObject("Walker");
        walker.Transform.Position = new(5f, 0f, 0f);
        walker.AddComponent<SphereCollider>();
        walker.AddComponent<Body>();
        walker.AddComponent<Player>();
        World.Run(seconds: 0.2f);
        Assert.False(entered.Evaluate());
        walker.GetComponent<Player>()!.transform3D.canSetPostion = false;
        walker.Transform.Position = default;
        World.Run(seconds: 0.2f);
        // Evaluate uses the entry up: the first call, on the left, reports it and the second finds
        // nothing more.
        Assert.Equal((true, false), (entered.Evaluate(), entered.Evaluate()));
    }
}
