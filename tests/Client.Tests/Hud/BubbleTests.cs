/*
 * Checks the speech bubbles of characters: the order and duration of their texts, who can read
 * them and what they cost in random draws. The constructor lets a speaker join and defines three
 * dialogues by script; the tests open one, let time pass and compare Saying, the joined texts on
 * the screen. A dialogue runs on while its bubble can't be seen, and its random choice must not
 * depend on a HUD.
 */
using Engine;

/// <summary>The speech bubbles of characters.</summary>
public class BubbleTests : HudTest
{
    private readonly Character speaker;

    public BubbleTests()
    {
        speaker = Join<FightableCharacter>(7);
        Run(
            """
            DialogueManager.InitDialogue3D {
                { dialogueID = 'three', text1 = 'a', text2 = 'b', text3 = 'c' },
                { dialogueID = 'quick', interval = 0.5, text1 = 'a', text2 = '', text3 = 'c' },
                { dialogueID = 'any', randomly = true, text1 = 'a', text2 = 'b', text3 = 'c' },
            }
            """
        );
    }

    private string Saying => string.Join(' ', Texts);

    [Fact]
    public void Texts_follow_each_other_until_the_bubble_closes()
    {
        speaker.OpenDiagloue3D("three");
        Assert.Equal("a", Saying);
        // Without an interval of its own, a text stays for 2 s: "b" stands at 2.1 s, "c" at 5.9 s,
        // and at 6.1 s the bubble is closed.
        Wait(2.1f);
        Assert.Equal("b", Saying);
        Wait(3.8f);
        Assert.Equal("c", Saying);
        Wait(0.2f);
        Assert.Equal("", Saying);

        speaker.OpenDiagloue3D("quick");
        Assert.Equal("a", Saying);
        // After the interval of 0.5 s comes the empty text2, so there is nothing to read.
        Wait(0.6f);
        Assert.Equal("", Saying);
        speaker.OpenDialogue3DWithText("Hello");
        Assert.Equal("Hello", Saying);
        speaker.CloseDialogue3D();
        Assert.Equal("", Saying);

        speaker.OpenDialogue3DWithText("A long story", seconds: 5f);
        Wait(4.9f);
        Assert.Equal("A long story", Saying);
        Wait(0.2f);
        Assert.Equal("", Saying);
    }

    [Fact]
    public void Only_those_nearby_can_read_it()
    {
        speaker.Transform.Position = new(0f, 0f, 20f);
        speaker.OpenDiagloue3D("three");
        Assert.Equal("", Saying);
        // The dialogue began out of sight, but its time was running: after 2.1 s the second text
        // shows, not the first.
        speaker.Transform.Position = Vector3.Zero;
        Wait(2.1f);
        Assert.Equal("b", Saying);
    }

    [Fact]
    public void A_choice_costs_one_draw_on_every_client_with_bubbles_or_without()
    {
        var said = new HashSet<string>();
        // The reset starts the count at 0 and makes the sequence repeatable, so whether 30 rounds
        // bring out all three texts doesn't vary from run to run.
        SimulationRandom.Reset();
        for (int i = 1; i <= 30; i++)
        {
            speaker.OpenDiagloue3D("any");
            said.Add(Saying);
            Assert.Equal(i, SimulationRandom.Draws);
        }
        Assert.Equal(["a", "b", "c"], said.Order());
        // Clients in lockstep must draw equally often, or their later random numbers would differ.
        // The choice therefore has to be drawn even where no HUD can show it.
        Hud.Destroy();
        World.Step();
        speaker.OpenDiagloue3D("any");
        Assert.Equal(31, SimulationRandom.Draws);
    }

    [Fact]
    public void A_dialogue_that_nobody_has_written_is_named()
    {
        speaker.OpenDiagloue3D("none");
        Assert.Contains("no dialog3DID none", Messages);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_said_during_a_film_can_be_read_after_it(bool isRichText)
    {
        Hud.SetActive(false);
        Character guest = Join<FightableCharacter>(8);
        guest.OpenDialogue3DWithText("Hello", isRichText);
        Hud.SetActive(true);
        World.Step();
        string? html = World.Ui.HudRoot!.GetComponentsInChildren<RichText>().SingleOrDefault()?.Html;
        // Rich text appears in a RichText component and not among the plain Texts, so one of the
        // two places is empty in either case.
        Assert.Equal(isRichText ? ("", "Hello") : ("Hello", null), (Saying, html));
    }
}
