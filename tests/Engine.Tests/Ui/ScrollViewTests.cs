/*
 * Tests scrolling by drag amount, finger, wheel, keyboard and scroll bar, and the centring of a
 * child. The constructor builds a list of ten rows and runs one step, so that a test begins with a
 * view that already works. Tests move the view, let time pass with StepSeconds, and then ask RowAt
 * which row is found at a height in the window. The rows are 500 units high and the window 200, so
 * a drag amount of 1 stands for 300 units.
 */
using Engine;

public class ScrollViewTests : UiTest
{
    private readonly ScrollView view;

    /// <summary>Ten rows of 50 units in a window 200 high.</summary>
    public ScrollViewTests()
    {
        SceneObject list = World.Ui.AddChild(Root, "List");
        Panel panel = list.AddComponent<Panel>();
        panel.Clipping = PanelClipping.SoftClip;
        panel.ClipRegion = new(0f, 0f, 300f, 200f);
        view = list.AddComponent<ScrollView>();
        for (int i = 0; i < 10; i++)
            Add<Widget>($"Row {i}", 0f, 75f - i * 50f, 300, 50, list).SceneObject.AddComponent<TouchArea>();
        World.Step();
    }

    /// <summary>
    /// Looks for a touchable object in the middle of the list at height y, and gives an empty name
    /// when there is none. 99 and -99 lie just inside the window's top and bottom edge.
    /// </summary>
    private string RowAt(float y) => World.Ui.FindTouched(PixelOf(0f, y), out _)?.Name ?? "";

    /// <summary>
    /// Counts 60 steps as a second. Zero seconds run no step at all.
    /// </summary>
    private void StepSeconds(float seconds)
    {
        for (int i = 0; i < seconds * 60f; i++)
            World.Step();
    }

    /// <summary>
    /// Half of the 300 units is 150, or three rows, so Row 3 is on top. The full 300 bring up Row
    /// 6, with Row 9 at the bottom.
    /// </summary>
    [Theory]
    [InlineData(0f, "Row 0")]
    [InlineData(0.5f, "Row 3")]
    [InlineData(1f, "Row 6")]
    public void A_drag_amount_shows_that_part(float amount, string first)
    {
        view.SetDragAmount(0f, amount);
        World.Step();
        Assert.Equal(first, RowAt(99f));
        Assert.Equal(amount, view.DragAmount.y, 0.001f);
    }

    [Fact]
    public void A_control_that_is_reached_with_the_keyboard_comes_into_view()
    {
        foreach (Transform row in view.Transform)
            row.SceneObject.AddComponent<Button>();
        World.Step();
        // The click gives Row 0 the focus. Going backwards from the first control leads round to
        // the last, Row 9, which is out of view at that moment.
        Click(0f, 75f);
        World.Input.Press(Key.LeftShift);
        Strike(Key.Tab);
        StepSeconds(1f);
        Assert.Equal("Row 9", RowAt(-99f));
    }

    [Fact]
    public void Content_follows_the_finger_runs_on_and_springs_back_from_the_edge()
    {
        int released = 0;
        view.DragFinished = () => released++;
        Press(0f, 0f);
        Move(0f, 50f);
        Assert.True(view.IsDragging);
        // Moving 50 units up shifts the content by one row height, so Row 1 stands where Row 0
        // was.
        Assert.Equal("Row 1", RowAt(99f));
        Move(0f, 90f);
        Release();
        Assert.Equal(1, released);
        float atRelease = view.DragAmount.y;
        StepSeconds(0.2f);
        // No finger is down any more; the increase comes from the speed the content had at
        // release.
        Assert.True(view.DragAmount.y > atRelease);

        view.SetDragAmount(0f, 0f);
        Press(0f, 0f);
        Move(0f, -80f);
        // Pulling down at the start moves the content past its edge, which shows as a negative
        // drag amount until it springs back.
        Assert.True(view.DragAmount.y < -0.05f);
        Release();
        StepSeconds(2f);
        Assert.Equal(0f, view.DragAmount.y, 0.001f);
    }

    /// <summary>Three notches scroll by 240 units, however quickly they follow each other.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(0.05f)]
    [InlineData(1.5f)]
    public void A_quickly_turned_wheel_scrolls_as_far_as_a_slow_one(float pause)
    {
        // The pointer has to be over the list before the wheel turns, since nothing else tells
        // which view is meant.
        World.Input.MoveMouse(PixelOf(0f, 0f));
        World.Step();
        for (int i = 0; i < 3; i++)
        {
            World.Input.TurnWheel(new(0f, -1f));
            World.Step();
            // With a pause of 0 the next notch arrives while the view is still moving from the
            // last one, and its distance must be added in full.
            StepSeconds(pause);
        }
        StepSeconds(2f);
        Assert.Equal(240f / 300f, view.DragAmount.y, 0.05f);
    }

    [Fact]
    public void A_row_that_takes_drags_itself_doesn_t_scroll_and_a_scrolled_one_isn_t_clicked()
    {
        SceneObject row = view.SceneObject.FindChild("Row 1")!;
        var clicks = 0;
        EventListener.Of(row).OnClick = _ => clicks++;
        Press(0f, 25f);
        Move(0f, 60f);
        Release();
        Assert.Equal(0, clicks);
        Assert.True(view.DragAmount.y > 0f);

        // Row 1 has to be back at 25, or the second press would hit another row.
        view.ResetPosition();
        // Even an empty handler counts as taking the drag, so the list stays where it is.
        EventListener.Of(row).OnDrag = (_, _) => { };
        Press(0f, 25f);
        Move(0f, 60f);
        Assert.Equal(0f, view.DragAmount.y);
    }

    [Fact]
    public void A_list_scrolls_under_an_area_that_lets_through_to_one_of_its_rows()
    {
        SceneObject lesson = World.Ui.AddChild(Root, "Lesson");
        lesson.AddComponent<Panel>().Depth = 1;
        EventRecorder cover = AddTouchable("Cover", 0f, 0f, 400, 400, lesson);
        World.Step();
        Press(0f, 25f);
        Move(0f, 60f);
        Release();
        // The cover lies on a panel of greater depth and takes the touch, so nothing reaches the
        // list yet.
        Assert.Equal(0f, view.DragAmount.y);

        cover.GetComponent<TouchArea>()!.Behind = view.SceneObject.FindChild("Row 1");
        Press(0f, 25f);
        Move(0f, 60f);
        Release();
        Assert.True(view.DragAmount.y > 0f);
        // The cover still hears the drag itself, with the way from 25 to 60, while the row behind
        // it passes the drag on to the list.
        Assert.Contains("drag 0 35", cover.Heard);
    }

    [Fact]
    public void Bars_show_the_part_in_view_and_move_it()
    {
        Widget rail = Add<Widget>("Bar", 200f, 0f, 10, 200);
        ScrollBar bar = rail.SceneObject.AddComponent<ScrollBar>();
        bar.Direction = BarDirection.TopToBottom;
        bar.Foreground = Add<Sprite>("Piece", 0f, 0f, 10, 10, rail.SceneObject);
        view.VerticalBar = bar;
        // Switching the view off and on makes it take up the bar, which was assigned after the
        // view had started.
        view.Enabled = false;
        view.Enabled = true;
        view.SetDragAmount(0f, 0.5f);
        World.Step();

        Assert.Equal(0.5f, bar.Value, 0.001f);
        // 200 of 500 units are in view, which is 0.4. On a rail 200 high this makes a piece of 80.
        Assert.Equal(0.4f, bar.BarSize, 0.001f);
        Assert.Equal(80, bar.Foreground.Height);

        bar.Value = 1f;
        World.Step();
        Assert.Equal("Row 6", RowAt(99f));

        // Dragged from above its middle, the thumb must not jump.
        Press(200f, -30f);
        // At the lower end the thumb covers -100 to -20 and is held at -30, above its middle at
        // -60. Its free way is 200 - 80 = 120 units, exactly the distance moved, so the list
        // arrives at its start.
        Move(200f, 90f);
        Assert.Equal("Row 0", RowAt(99f));
    }

    [Fact]
    public void A_view_that_centres_its_children_stops_with_one_in_the_middle()
    {
        view.SceneObject.AddComponent<CenterOnChild>();
        CenterOnChild center = view.GetComponent<CenterOnChild>()!;
        int arrived = 0;
        center.Finished = () => arrived++;
        World.Step();
        StepSeconds(1f);
        // Without a call to CenterOn the component picks a child by itself and reports its arrival
        // once.
        Assert.Equal(1, arrived);
        Assert.Equal(0f, view.Panel.Area.Center.y - center.CenteredObject!.Transform.LocalPosition.y, 0.6f);

        center.CenterOn(view.SceneObject.FindChild("Row 9")!.Transform);
        StepSeconds(2f);
        // Row 9 needs 375 units to reach the middle, more than the 300 that dragging allows.
        // Centring may go past the edge and must not spring back.
        Assert.Equal("Row 9", RowAt(0f));
    }

    [Fact]
    public void A_child_that_was_chosen_before_the_start_is_centred()
    {
        CenterOnChild center = view.SceneObject.AddComponent<CenterOnChild>();
        // Called before the component has run a step. Its start, which otherwise picks a child by
        // itself, has to keep this choice.
        center.CenterOn(view.SceneObject.FindChild("Row 9")!.Transform);
        StepSeconds(2f);
        Assert.Equal("Row 9", RowAt(0f));
    }

    /// <summary>Lists are often opened first and filled when a server answers; a grid places the rows after that.</summary>
    [Theory]
    [InlineData(null, "Row 0")]
    [InlineData(0f, "Row 0")]
    [InlineData(1f, "Row 6")]
    public void A_list_that_is_filled_later_shows_the_part_that_was_asked_for(float? amount, string first)
    {
        foreach (Transform row in view.Transform)
            row.SceneObject.Destroy();
        World.Step();
        // With null nobody has asked for a part, and the list has to open at its beginning.
        if (amount is { } asked)
            view.SetDragAmount(0f, asked);
        // The view runs for a while without content, and must still remember the amount when the
        // rows arrive.
        StepSeconds(0.1f);
        FillGrid();
        StepSeconds(1f);
        Assert.Equal(first, RowAt(99f));
    }

    [Fact]
    public void A_child_that_a_grid_has_still_to_place_is_centred()
    {
        foreach (Transform row in view.Transform)
            row.SceneObject.Destroy();
        World.Step();
        SceneObject rows = FillGrid();
        // All rows still lie at the same point here. The target's place must be read after the
        // grid has run, or the view would stop at the wrong row.
        rows.AddComponent<CenterOnChild>().CenterOn(rows.FindChild("Row 7")!.Transform);
        StepSeconds(2f);
        Assert.Equal("Row 7", RowAt(0f));
    }

    /// <summary>
    /// Fills the view with ten rows under a grid whose origin is the window's top left corner,
    /// (-150, 100). The rows are returned unplaced, at (0, 0); the grid arranges them in a later
    /// step.
    /// </summary>
    private SceneObject FillGrid()
    {
        SceneObject rows = World.Ui.AddChild(view.SceneObject, "Rows");
        rows.Transform.LocalPosition = new(-150f, 100f, 0f);
        Grid grid = rows.AddComponent<Grid>();
        (grid.CellWidth, grid.CellHeight, grid.MaxPerLine) = (300f, 50f, 1);
        for (int i = 0; i < 10; i++)
            AddTouchable($"Row {i}", 0f, 0f, 300, 50, rows);
        return rows;
    }
}
