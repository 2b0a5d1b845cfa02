namespace Engine;

/// <summary>A bar whose value the player sets: by dragging, by touching a place on it, or with the arrow keys.</summary>
public class Slider : ProgressBar, IControl
{
    private const float KeyStep = 0.05f;

    /// <summary>Called when the player lets go, with the slider.</summary>
    public Action<Slider>? DragFinished { get; set; }

    protected internal override void OnCreated()
    {
        SceneObject.GetOrAddComponent<TouchArea>();
        if (Thumb.IsAlive() && Thumb != SceneObject)
            Thumb.GetOrAddComponent<SliderThumb>().Slider = this;
    }

    /// <summary>The value for a point of the track, given from 0 at the lowest value to 1.</summary>
    private protected virtual float ValueAt(float share) => share;

    internal virtual void OnPress(bool isPressed)
    {
        if (isPressed)
            FollowTouch();
        else
            DragFinished?.Invoke(this);
    }

    internal void OnDrag(Vector2 way) => FollowTouch();

    private void OnKey(Key key)
    {
        float step = Steps > 1 ? 1f / (Steps - 1) : KeyStep;
        if (key == (IsUpright ? Key.Up : Key.Right))
            Value += IsReversed ? -step : step;
        else if (key == (IsUpright ? Key.Down : Key.Left))
            Value += IsReversed ? step : -step;
    }

    private void FollowTouch()
    {
        if (TouchedShare() is { } share)
            Value = ValueAt(share);
    }

    /// <summary>The point of the track that the finger touches, from 0 at the lowest value to 1.</summary>
    private protected float? TouchedShare()
    {
        if (Track is not { } track || World.Ui.CurrentCamera?.Camera is not { } camera)
            return null;
        if (TouchArea.MeetPlane(camera.ScreenRay(World.Ui.TouchPosition), track.Transform) is not { } point)
            return null;
        Rect area = track.Area;
        float along = IsUpright
            ? Mathf.InverseLerp(area.YMin, area.YMax, point.y)
            : Mathf.InverseLerp(area.XMin, area.XMax, point.x);
        return IsReversed ? 1f - along : along;
    }
}

/// <summary>Forwards the input events of a thumb to its slider.</summary>
internal sealed class SliderThumb : Component
{
    [NotData]
    public Slider? Slider { get; set; }

    protected internal override void OnCreated() => SceneObject.GetOrAddComponent<TouchArea>();

    private void OnPress(bool isPressed) => Slider?.OnPress(isPressed);

    private void OnDrag(Vector2 way) => Slider?.OnDrag(way);
}
