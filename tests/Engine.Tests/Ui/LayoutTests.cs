/*
 * Tests how widgets get their place and size: from ties to other objects, from the window's size,
 * and from tables and grids. Most cases change something, run World.Step so that the layout
 * catches up, and compare positions with numbers worked out by hand. Positions are those of a
 * widget's centre, so half its width or height is part of nearly every expected value. Reposition
 * is the exception to the stepping, as it places the children before it returns.
 */
using Engine;

public class LayoutTests : UiTest
{
    [Fact]
    public void A_widget_tied_to_the_right_edge_keeps_its_distance_through_a_resize_and_so_does_its_touch_area()
    {
        EventRecorder button = AddTouchable("Button", 0f, 0f, 100, 40);
        Widget widget = button.GetComponent<Widget>()!;
        // Ties the right edge to a point 10 units left of the root's right edge. With the root
        // 1280 wide the centre lies at 640 - 10 - 50 = 580, and at 1600 it lies at 800 - 10 - 50 =
        // 740. The left edge is not tied, so the width stays 100.
        widget.Anchors.Right.Set(Root, 1f, -10);
        World.Step();
        Assert.Equal(new Vector3(580f, 0f, 0f), widget.Transform.LocalPosition);

        World.Screen.Resize(1600, 720);
        World.Step();

        Assert.Equal(new Vector3(740f, 0f, 0f), widget.Transform.LocalPosition);
        Assert.Equal(100, widget.Width);
        // The button now reaches from 690 to 790. A click at 789 hits it just inside the new edge,
        // far outside the old one at 630.
        Click(789f, 0f);
        Assert.Contains("click", button.Heard);
    }

    [Fact]
    public void Ties_hold_through_several_objects_and_change_sizes()
    {
        // Made back to front: the outer ones move last, and the inner ones have to follow in the same frame.
        Widget frame = Add<Widget>("Frame", 0f, 0f, 400, 300);
        Widget inner = Add<Widget>("Inner", 0f, 0f, 10, 10, frame.SceneObject);
        Widget follower = Add<Widget>("Follower", 0f, 0f, 20, 20);
        follower.Anchors.Left.Set(inner.SceneObject, 1f, 5);
        // The offsets are left, bottom, right and top. They take 20 from the width and 40 from the
        // height, so 400 by 300 becomes 380 by 260.
        inner.SetAnchor(frame.SceneObject, 10, 20, -10, -20);
        World.Step();
        Assert.Equal((380, 260), (inner.Width, inner.Height));

        frame.SetSize(600, 300);
        frame.Transform.LocalPosition = new(100f, 0f, 0f);
        World.Step();

        Assert.Equal((580, 260), (inner.Width, inner.Height));
        // The frame's centre is at 100 and half of the inner width of 580 is 290. The gap of 5 and
        // half the follower's own width of 20 bring its centre to 405.
        Assert.Equal(100f + 290f + 5f + 10f, follower.Transform.LocalPosition.x);
    }

    [Fact]
    public void A_widget_tied_while_it_runs_follows_from_then_on()
    {
        Widget frame = Add<Widget>("Frame", 0f, 0f, 400, 300);
        Widget badge = Add<Widget>("Badge", 0f, 0f, 20, 20);
        World.Step();

        badge.SetAnchor(frame.SceneObject);
        // Tying takes effect at once, before the next step. The later assertion shows that the tie
        // also lasts.
        Assert.Equal(400, badge.Width);
        World.Step();
        frame.SetSize(500, 300);
        World.Step();

        Assert.Equal(500, badge.Width);
    }

    /// <summary>
    /// The design size is 1280 by 720, and the tighter direction sets the scale. For 1024 by 768
    /// that is the width: 1024 / 1280 = 0.8, so the height becomes 768 / 0.8 = 960 units. For 1560
    /// by 720 it is the height, and the width grows to 1560 units.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 720, 1280f)]
    [InlineData(2560, 1440, 720, 1280f)]
    [InlineData(1560, 720, 720, 1560f)]
    [InlineData(1024, 768, 960, 1280f)]
    public void The_design_size_always_fits_into_the_window(int width, int height, int activeHeight, float activeWidth)
    {
        World.Screen.Resize(width, height);
        World.Step();

        UiRoot root = Root.GetComponent<UiRoot>()!;
        Assert.Equal(activeHeight, root.ActiveHeight);
        Assert.Equal(activeWidth, root.ActiveWidth, 0.01f);
        // Half the active size from the centre has to meet the window's right and top edge in
        // pixels.
        Assert.Equal(width, PixelOf(activeWidth / 2f, 0f).x, 0.01f);
        Assert.Equal(height, PixelOf(0f, activeHeight / 2f).y, 0.01f);
        Assert.Equal(new Rect(-activeWidth / 2f, -activeHeight / 2f, activeWidth, activeHeight), Panel.Area);
    }

    [Fact]
    public void A_table_moves_its_children_in_order_and_calls_its_one_finished_callback()
    {
        SceneObject item = World.Ui.AddChild(Root, "Table");
        Table table = item.AddComponent<Table>();
        table.Columns = 2;
        table.Padding = new(5f, 0f);
        Widget[] cells =
        [
            Add<Widget>("A", 7f, 7f, 100, 20, item),
            Add<Widget>("B", 7f, 7f, 60, 40, item),
            Add<Widget>("C", 7f, 7f, 80, 20, item),
        ];
        int replaced = 0;
        int finished = 0;
        table.Finished = () => replaced++;
        // Assigning Finished replaces the earlier callback instead of adding to it, so the first
        // counter stays at 0.
        table.Finished = () => finished++;

        table.Reposition();

        Assert.Equal((0, 1), (replaced, finished));
        // Padding counts on both sides of a cell, so the first column is 100 + 2 * 5 = 110 wide
        // and B's centre is at 110 + 5 + 30 = 145. The first row is as high as B, 40, which puts C
        // at -40 - 10 = -50.
        Assert.Equal([new(55f, -10f), new(145f, -20f), new(45f, -50f)], cells.Select(LeftAndTop));

        cells[0].Transform.SiblingIndex = 2;
        // Only asks for a new layout; the following step carries it out and calls Finished a
        // second time. B is now first, with its centre at 5 + 30 = 35.
        table.RepositionLater();
        World.Step();
        Assert.Equal(2, finished);
        Assert.Equal(["B", "C", "A"], table.GetChildren().Select(child => child.SceneObject.Name));
        Assert.Equal(new Vector2(35f, -20f), LeftAndTop(cells[1]));

        static Vector2 LeftAndTop(Widget widget) => widget.Transform.LocalPosition;
    }

    [Fact]
    public void A_grid_leaves_out_hidden_children_and_keeps_its_pivot()
    {
        SceneObject item = World.Ui.AddChild(Root, "Grid");
        Grid grid = item.AddComponent<Grid>();
        (grid.CellWidth, grid.CellHeight, grid.MaxPerLine) = (50f, 30f, 2);
        grid.Pivot = Pivot.Center;
        Widget[] cells = [.. Enumerable.Range(0, 5).Select(i => Add<Widget>($"{i}", 0f, 0f, 10, 10, item))];
        // Without the hidden cell four remain, which fill two lines of two. Around the centre
        // pivot their places are half a cell away: 25 across and 15 up or down.
        cells[1].SceneObject.SetActive(false);

        grid.Reposition();

        Assert.Equal(
            [new(-25f, 15f), new(25f, 15f), new(-25f, -15f), new(25f, -15f)],
            new[] { 0, 2, 3, 4 }.Select(i => (Vector2)cells[i].Transform.LocalPosition)
        );
    }

    [Fact]
    public void The_box_around_widgets_is_given_in_any_object_s_space()
    {
        Widget frame = Add<Widget>("Frame", 100f, 0f, 40, 20);
        frame.Transform.LocalScale = Vector3.One * 2f;
        Add<Widget>("Corner", 30f, 0f, 20, 20, frame.SceneObject);

        Bounds inRoot = World.Ui.GetBounds(Root.Transform, frame.Transform);
        Bounds inFrame = World.Ui.GetBounds(frame.Transform, frame.Transform);

        // In the root's space the scale of 2 counts: the frame covers 60 to 140, and its child, 20
        // to 40 in the frame, covers 140 to 180. In the frame's own space the same box is -20 to
        // 40. Rounding removes the small errors of the matrices.
        Assert.Equal((60f, 180f), (MathF.Round(inRoot.Min.x, 3), MathF.Round(inRoot.Max.x, 3)));
        Assert.Equal((-20f, 40f), (MathF.Round(inFrame.Min.x, 3), MathF.Round(inFrame.Max.x, 3)));
    }
}
