/*
 * Checks small helpers for table cells, texts, directions and lists, above all at their edges,
 * such as empty input, numbers out of range and destroyed objects. The tests call the helpers
 * directly and don't build on one another.
 */
using System.Text;
using Engine;
using Lockstep.Math;

public class HelperTests : WorldTest
{
    /// <summary>
    /// A single number fills x, y and z. With two, z becomes 1, and a fourth is dropped.
    /// </summary>
    [Theory]
    [InlineData("", 0f, 0f, 0f)]
    [InlineData("2.5", 2.5f, 2.5f, 2.5f)]
    [InlineData("2,3", 2f, 3f, 1f)]
    [InlineData("1,2,3,4", 1f, 2f, 3f)]
    public void A_vector_may_be_written_short(string text, float x, float y, float z) =>
        Assert.Equal(new Vector3(x, y, z), Cells.ParseVector3(text, ','));

    [Fact]
    public void List_cells_drop_empty_items_or_give_them_a_value()
    {
        // The 9 must be gone afterwards, as the list is refilled and not extended. "1;;2;" has
        // four items, of which the second and the last are empty; an empty text has none, even
        // with a value for empty items.
        var list = new List<int> { 9 };
        Cells.GetList("1;;2;", list, Cells.ToInt);
        Assert.Equal([1, 2], list);
        Cells.GetList("1;;2;", list, Cells.ToInt, 0);
        Assert.Equal([1, 0, 2, 0], list);
        Cells.GetList("", list, Cells.ToInt, 0);
        Assert.Empty(list);
        // An index past the end gives the last element, here 3; the fallback 7 is for an empty
        // list.
        Assert.Equal((3, 7), (Cells.GetValueByIndex([1, 2, 3], 5, 7), Cells.GetValueByIndex([], 5, 7)));
    }

    [Fact]
    public void Small_numbers_have_lasting_texts()
    {
        Assert.Equal(("100%", "0%"), (Texts.Percent(150), Texts.Percent(-3)));
        Assert.Equal("x7", Texts.Times(7));
        Assert.Same(Texts.Small(42), Texts.Small(42));
    }

    [Fact]
    public void Texts_for_people_and_logs()
    {
        // The digits are padded with zeros on the left to 32.
        Assert.Equal(new string('0', 28) + "0aff", Texts.ToHex([0x0A, 0xFF]));
        Assert.True(Texts.ContainChinese("go 勇者") && !Texts.ContainChinese("go かな"));
        var values = new Dictionary<string, int> { ["a"] = 1, ["b"] = 2 };
        Assert.Equal("{a=1,b=2}", Texts.MakeDebugString(values));
        Log.Filter = LogLevel.Warning;
        Assert.Equal("", Texts.MakeDebugString(values));
        // The filter belongs to the whole log and would outlast this test.
        Log.Filter = LogLevel.Info;

        var dump = new StringBuilder();
        Texts.sbLog(dump, "id:{0} ", 7);
        Assert.Equal("id:7 ", dump.ToString());
        Assert.Equal("Hero", Texts.FirstCharToUpper("hero"));
    }

    [Fact]
    public void Directions_stay_on_the_ground()
    {
        // A vertical direction leaves nothing on the ground, so forward takes its place. (3, 7, 4)
        // becomes (3, 0, 4) with the length 5, hence 0.6 and 0.8.
        Assert.Equal(new LVector3(0, 0, 1), new LVector3(0, 5, 0).ClearYAndNormalize());
        Assert.Equal(new Vector3(0.6f, 0f, 0.8f), new Vector3(3f, 7f, 4f).ClearYAndNormalize());
        Assert.Equal(Vector3.Forward, new Vector3(0f, 5f, 0f).ClearYAndNormalize());
        Assert.True(Vector3.Right == Vector3.Forward.RotateByUp(90f));
        Assert.Equal(LQuaternion.AngleAxis(90, LVector3.up) * LVector3.forward, LVector3.forward.RotateByUp(90));
    }

    [Fact]
    public void The_smallest_come_first_as_many_as_asked_for()
    {
        List<int> list = [5, 3, 4, 1];
        Lists.BubbleSort(list, (a, b) => a - b, 2);
        // With a count of 2 only the first two places are settled, so the others aren't checked.
        Assert.Equal([1, 3], list[..2]);
        Lists.BubbleSort(list, (a, b) => a - b);
        Assert.Equal([1, 3, 4, 5], list);
        Lists.Shuffle(list);
        Assert.Equal([1, 3, 4, 5], list.Order());
    }

    [Fact]
    public void Membership_goes_by_order_by_equality_or_by_life()
    {
        Assert.True(Lists.Contains(["a", "b"], "b") && !Lists.Contains(null, "b"));
        Assert.True(Lists.ContainsElement([1, 2], 2) && !Lists.ContainsElement([1, 2], 3));
        var gone = new SceneObject("Gone");
        gone.Destroy();
        // A destroyed object counts as null, so a search for null finds it.
        Assert.True(Lists.ContainsObject([gone], null));
        Assert.False(Lists.ContainsObject([new SceneObject("Here")], gone));
    }
}
