/*
 * Checks how floating texts merge, stack, expire and keep clear of each other. Each test adds
 * texts to one or two Floatix components below the HUD root, lets frames pass and then reads the
 * labels or asks for the room that they take. The pool is set up in the constructor, before the
 * tests add texts to the shared component.
 */
using Engine;

/// <summary>Floating texts.</summary>
public class FloatixTests : HudTest
{
    private readonly Floatix texts;

    public FloatixTests()
    {
        texts = World.Ui.AddChild(World.Ui.HudRoot!, "Texts").AddComponent<Floatix>();
        texts.InitObjectsPool();
    }

    /// <summary>
    /// Searches from the HUD root and not from the component, so it finds the labels wherever below
    /// the root they hang. Single in the tests relies on each text being there once.
    /// </summary>
    private Label[] Shown => World.Ui.HudRoot!.GetComponentsInChildren<Label>();

    [Fact]
    public void Numbers_of_one_sign_come_together_for_a_second()
    {
        texts.Add(0, null, 0f);
        texts.Add(-3, null, 0f);
        texts.Add(-4.4f, null, 0f);
        texts.Add(5, null, 0f);
        texts.Add("hit", null, 0f);
        // The zero shows nothing, -3 and -4.4 add up to -7.4 and show as -7, and the positive
        // number and the word stay apart. Ordinal order puts the plus sign before the minus sign
        // and both before letters.
        Assert.Equal(["+5", "-7", "hit"], Texts.Order(StringComparer.Ordinal));
        Wait(1.1f);
        texts.Add(-3, null, 0f);
        // The second is over, so this -3 starts a label of its own instead of turning -7 into -10.
        Assert.Equal(4, Texts.Length);
        Wait(3.1f);
        Assert.False(texts.isVisible);
    }

    [Fact]
    public void Newer_texts_push_the_older_ones_up_where_the_scene_shows_them()
    {
        var follower = texts.SceneObject.AddComponent<UIFollowTarget>();
        follower.target = new SceneObject("Head").Transform;
        follower.enableUpdate = false;
        texts.followTarget = follower;
        texts.Add("old", null, 0f, 30);
        texts.Add("new", null, 0f, 30);
        Wait(0.5f);
        Label old = Shown.Single(static label => label.Text == "old");
        Label recent = Shown.Single(static label => label.Text == "new");
        // The older text is higher by 30, the size given to both texts.
        Assert.Equal(30f, old.Transform.LocalPosition.y - recent.Transform.LocalPosition.y, 0.01f);
        Assert.Equal(0f, recent.Transform.LocalPosition.x);

        // A blow may have moved the character away, which shows the next text higher on the screen.
        follower.target.Position += Vector3.Up * 0.3f;
        texts.Add("newest", null, 0f, 30);
        Wait(0.5f);
        Label newest = Shown.Single(static label => label.Text == "newest");
        // The target's jump must not widen the gaps: newest, recent and old still stand 30 apart,
        // although the first two were placed before the jump.
        Assert.Equal(30f, recent.Transform.LocalPosition.y - newest.Transform.LocalPosition.y, 0.01f);
        Assert.Equal(30f, old.Transform.LocalPosition.y - recent.Transform.LocalPosition.y, 0.01f);

        // The labels are removed together with the object that places them.
        texts.SceneObject.Destroy();
        World.Step();
        Assert.Empty(Shown);
    }

    [Fact]
    public void A_pile_of_texts_is_in_the_way_of_those_above_it()
    {
        Floatix above = World.Ui.AddChild(World.Ui.HudRoot!, "Above").AddComponent<Floatix>();
        above.Add("neighbour", null, 0f, 30);
        Vector3 below = above.Transform.LocalPosition - Vector3.Up * 100f;
        // The pile is still empty here, so a place 100 lower leaves the neighbour free. Two texts
        // then make the pile high enough to reach it, but not when its height is asked for at 54.
        Assert.False(above.IsInTheWay(below, texts.HeightOf(0f), width: 40f));
        texts.Add("one", null, 0f, 30);
        texts.Add("two", null, 0f, 30);
        Assert.True(above.IsInTheWay(below, texts.HeightOf(0f), width: 40f));
        Assert.False(above.IsInTheWay(below, texts.HeightOf(54f), width: 40f));
    }

    [Fact]
    public void A_long_text_needs_more_room_to_its_sides()
    {
        Floatix other = World.Ui.AddChild(World.Ui.HudRoot!, "Other").AddComponent<Floatix>();
        other.Add("-9", null, 0f, 30);
        // The place is 54 to the right at the same height, so only widths decide: 40 fits beside
        // "-9" and 120 doesn't. The longer "Confused" then takes the room that 40 had.
        Vector3 aside = other.Transform.LocalPosition + Vector3.Right * 54f;
        Assert.False(other.IsInTheWay(aside, 0f, width: 40f));
        Assert.True(other.IsInTheWay(aside, 0f, width: 120f));
        other.Add("Confused", null, 0f, 30);
        Assert.True(other.IsInTheWay(aside, 0f, width: 40f));
    }
}
