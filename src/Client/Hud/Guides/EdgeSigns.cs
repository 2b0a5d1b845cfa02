using Engine;

/// <summary>
/// Shows arrows at the edge of the screen to all places of one kind that are off the screen, or below the headline or a
/// button of the controls. Those in the same direction share an arrow.
/// </summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public abstract class EdgeSigns : Component
{
    /// <summary>The part of the screen's height that belongs to the headline.</summary>
    private const float HeadlineShare = 0.1f;

    private readonly List<Vector3> places = [];
    private readonly List<EdgeArrow> arrows = [];

    /// <summary>The template of all arrows.</summary>
    public SceneObject? arrow;

    protected abstract void FindPlaces(List<Vector3> places);

    protected override void OnCreated() => arrow!.SetActive(false);

    protected override void OnLateFrame()
    {
        places.Clear();
        FindPlaces(places);
        while (arrows.Count < places.Count)
            arrows.Add(new(UIHelper.Clone(arrow!.Transform).SceneObject));
        for (int i = 0; i < arrows.Count; i++)
        {
            bool isNeeded = i < places.Count && arrows[i].Aim(RoomStatic.GetSelfPlayer(), places[i], IsCovered);
            arrows[i].Show(isNeeded && !IsTaken(i));
        }
    }

    /// <summary>Whether an earlier arrow already points there.</summary>
    private bool IsTaken(int index)
    {
        for (int i = 0; i < index; i++)
        {
            if (arrows[i].Covers(arrows[index]))
                return true;
        }
        return false;
    }

    private bool IsCovered(Vector2 pixel) =>
        pixel.y > World.Ui.ScreenSize.y * (1f - HeadlineShare) || IsBelowButton(pixel);

    /// <summary>The area for running is transparent, unlike the buttons for attacks and skills.</summary>
    private bool IsBelowButton(Vector2 pixel) =>
        World.Ui.FindTouched(pixel, out _)?.GetComponent<UIJoystick>() is UIJoystickAttack or UIJoystickSkill;
}
