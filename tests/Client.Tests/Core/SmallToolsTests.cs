/// <summary>
/// Checks small helpers that need no game world: text formatting, a limited queue, a read-only
/// dictionary view and skill cooldowns. Each test builds the objects it uses, so the tests can run
/// in any order.
/// </summary>
public class SmallToolsTests
{
    [Fact]
    public void Short_texts_take_their_arguments_in_the_form_asked_for()
    {
        Assert.Equal("1200 / 3000", StrExt.Format("{0} / {1}", 1200, 3000));
        Assert.Equal("007 FF 00FF", StrExt.Format("{0:000} {1:X} {1:X4}", 7, 255));
        Assert.Equal("0.50 of 1.50000", StrExt.Format("{0:.00} of {1}", 0.5f, 1.5));
        // A brace that opens no placeholder is copied as it stands, where string.Format would
        // throw.
        Assert.Equal("b3a{", StrExt.Format("{2}{1}{0}{", "a", 3, "b"));
        string name = new('x', 200);
        Assert.Equal(name + "!", StrExt.Format("{0}{1}", name, "!"));
    }

    [Fact]
    public void A_limited_queue_drops_the_oldest()
    {
        CustomQueue queue = QueueHelper.Create(3);
        for (int i = 1; i <= 4; i++)
            QueueHelper.Enqueue(queue, i);
        // The null does not push out 2, and the fourth Dequeue through the helper gives null. The
        // queue's own Dequeue throws once nothing is left.
        QueueHelper.Enqueue(queue, null);
        Assert.Equal([2, 3, 4, null], Enumerable.Range(0, 4).Select(_ => QueueHelper.Dequeue(queue)));
        Assert.Throws<InvalidOperationException>(() => queue.Dequeue());
    }

    [Fact]
    public void A_read_only_dictionary_shows_changes_and_refuses_them()
    {
        var numbers = new Dictionary<string, int>();
        IDictionary<string, int> view = new ReadOnlyDictionary<string, int>(numbers);
        numbers["one"] = 1;
        Assert.Equal(1, view["one"]);
        // The removals name a key that is absent, so the refusal may not depend on finding it.
        Action[] changes =
        [
            () => view["one"] = 2,
            () => view.Add("two", 2),
            () => view.Add(new("two", 2)),
            () => view.Remove("none"),
            () => view.Remove(new KeyValuePair<string, int>("none", 0)),
            view.Clear,
        ];
        Assert.All(
            changes,
            change => Assert.Equal("This dictionary is read-only", Assert.Throws<NotSupportedException>(change).Message)
        );
    }

    [Fact]
    public void Cooldowns_run_out_step_by_step()
    {
        var skills = new CDTimeManager();
        skills.SetSkillCDTime(7, 0.12f);
        // A shorter cooldown does not replace the one that runs. Each FixedUpdate takes off 0.05:
        // 0.12 becomes 0.07, then 0.02, which is not over yet, and the third step ends at 0 rather
        // than below it.
        skills.SetSkillCDTime(7, 0f);
        skills.FixedUpdate();
        Assert.Equal(0.07f, skills.GetSkillLeftCDTime(7), 0.001f);
        skills.FixedUpdate();
        Assert.False(skills.IsSkillCDTimeOver(7));
        skills.FixedUpdate();
        Assert.True(skills.IsSkillCDTimeOver(7));
        Assert.Equal(0f, skills.GetSkillLeftCDTime(7));
    }
}
