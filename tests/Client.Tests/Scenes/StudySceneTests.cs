/*
 * Plays the scene "Study" with simulated pointer and keys: spells are dragged from the book to the
 * belt, cast with the digit keys and unlocked by practice. The constructor opens the scene for
 * each test, and ComeAgain opens it once more after a Lua script has changed the state of the
 * server. Results are read from the widgets, mainly from Belt and from the locked flag of a spell.
 */
using Engine;

/// <summary>The scene "Study", where a mage practises.</summary>
public sealed class StudySceneTests : WorldTest
{
    public StudySceneTests()
    {
        World.Open("Study");
        World.Run(seconds: 0.6f);
    }

    /// <summary>
    /// The skill numbers of the slots in their order, such as "0 1 0 4", where 0 is an empty slot.
    /// </summary>
    private string Belt =>
        string.Join(
            ' ',
            World.Find("GUI/Belt")!.GetComponentsInChildren<UISkillSlotItem>().Select(static slot => slot.skillID)
        );

    /// <param name="script">What happens meanwhile.</param>
    private void ComeAgain(string script)
    {
        // The prefix puts Server in scope, so a caller passes just the calls, such as
        // "Server.login('Ada')".
        World.ComeAgain("local Server = require 'Server' " + script);
        World.Run(seconds: 0.6f);
    }

    /// <summary>
    /// The pointer works in pixels, so the place of the widget is projected through the camera of
    /// the UI layer.
    /// </summary>
    private Vector2 PlaceOf(string widget) =>
        World.Ui.FindUiCamera(Layers.UI)!.Camera!.WorldToScreen(World.Find(widget)!.Transform.Position);

    private void Drag(string from, string to)
    {
        Vector2 start = PlaceOf(from);
        World.Input.PressPointer(1, start);
        World.Step();
        // A first short move of 40 pixels starts the drag before the jump to the target, and each
        // pointer event gets a step of its own so that none is merged with the next.
        World.Input.MovePointer(1, start + new Vector2(-40f, 0f));
        World.Step();
        World.Input.MovePointer(1, PlaceOf(to));
        World.Step();
        World.Input.ReleasePointer(1);
        World.Step();
    }

    private void Tap(Key key)
    {
        World.Input.Press(key);
        World.Step();
        World.Input.Release(key);
        // The pause lets a cast run its course, so that taps in a loop count as separate casts.
        World.Run(seconds: 3f);
    }

    [Theory]
    [InlineData("Flames", "STUDY_DRAG")]
    [InlineData("Poison", "STUDY_LOCKED")]
    public void A_touched_spell_says_how_to_get_it(string spell, string answer)
    {
        World.Click(PlaceOf($"GUI/Book/Pages/Table/Page 1/{spell}/Icon"));
        Assert.Equal(answer, World.Find("GUI/News")!.GetComponent<Label>()!.Key);
    }

    [Fact]
    public void A_spell_from_the_book_is_cast_from_the_belt_and_practice_brings_another()
    {
        const string Locked = "GUI/Book/Pages/Table/Page 1/Poison/Icon";
        Drag(Locked, "GUI/Belt/Slot 2");
        // The spell is still locked, so the drag leaves the slot empty.
        Assert.Equal(0, World.Find("GUI/Belt/Slot 2")!.GetComponent<UISkillSlotItem>()!.skillID);
        Drag("GUI/Book/Pages/Table/Page 1/Flames/Icon", "GUI/Belt/Slot 2");
        Assert.Equal("Fire", World.Find("GUI/Belt/Slot 2/Icon")!.GetComponent<Sprite>()!.SpriteName);

        World.Input.Press(Key.Digit2);
        World.Run(seconds: 0.5f);
        World.Input.Release(Key.Digit2);
        Vector3 place = World.Find("FxFire(Clone)")!.Transform.Position;
        Assert.Equal(0.3f, Vector3.Distance(place, World.Find("Troll")!.Transform.Position), 0.01f);
        // Together with the cast above these make four, after which the locked spell is free. The
        // next test practises four times for the same reason.
        for (int cast = 0; cast < 3; cast++)
            Tap(Key.Digit2);
        Assert.Null(World.Find("FxFire(Clone)"));
        Assert.False(World.Find(Locked)!.GetComponent<UISkillItem>()!.locked);
        Drag(Locked, "GUI/Belt/Slot 1");
        Assert.Equal("Skull", World.Find("GUI/Belt/Slot 1/Icon")!.GetComponent<Sprite>()!.SpriteName);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Everybody_finds_his_own_belt_and_what_he_has_learned()
    {
        const string Lesson = "GUI/Book/Pages/Table/Page 1/Poison/Icon";
        ComeAgain("Server.login('Ada')");
        Drag("GUI/Book/Pages/Table/Page 1/Flames/Icon", "GUI/Belt/Slot 2");
        for (int cast = 0; cast < 4; cast++)
            Tap(Key.Digit2);
        Drag(Lesson, "GUI/Belt/Slot 4");

        // A player who has learned nothing must not see the belt or the spell of the one before
        // him.
        ComeAgain("Server.login('Bea')");
        Assert.Equal(("0 0 0 0", true), (Belt, World.Find(Lesson)!.GetComponent<UISkillItem>()!.locked));
        ComeAgain("Server.login('Ada')");
        Assert.Equal(("0 1 0 4", false), (Belt, World.Find(Lesson)!.GetComponent<UISkillItem>()!.locked));
        Assert.Equal("Skull", World.Find("GUI/Belt/Slot 4/Icon")!.GetComponent<Sprite>()!.SpriteName);

        // A refused entry leaves its slot empty and doesn't move the others up: the 2 stays in the
        // second slot.
        ComeAgain("Server.keepBelt { 99, 2, 6, 'Frost' }"); // Two that don't exist, and one that he hasn't learned.
        Assert.Equal("0 2 0 0", Belt);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Keys_cast_nothing_behind_the_pause_menu()
    {
        Drag("GUI/Book/Pages/Table/Page 1/Flames/Icon", "GUI/Belt/Slot 2");
        var mana = World.Find("GUI/Flask/Mana")!.GetComponent<UISkillEffect>()!;
        SceneObject menu = World.Assets.Find<SceneObject>("LeavePlace")!.Copy();
        World.Step();
        World.Tap(Key.Digit2);
        Assert.Equal(1f, mana.hight);
        menu.Destroy();
        World.Step();
        // The same key now costs mana, which shows that the menu, and not an empty slot, held back
        // the first cast.
        World.Tap(Key.Digit2);
        Assert.InRange(mana.hight, 0f, 0.9f);
    }
}
