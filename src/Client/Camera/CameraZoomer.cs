using Engine;

/// <summary>Zooms its camera with a two-finger pinch or the mouse wheel.</summary>
public class CameraZoomer : Component
{
    /// <summary>An input gesture for zooming.</summary>
    public interface IZoom
    {
        bool IsZooming();

        void OnZoomBegin();

        void OnZoomEnd();

        /// <summary>The change since the gesture began; positive values bring the camera nearer.</summary>
        float OnZooming();
    }

    /// <summary>Pinching: measures the distance between the first two fingers, in pixels.</summary>
    public class ZoomTouch : IZoom
    {
        private float startDis;

        private static IReadOnlyList<Pointer> Fingers => World.Current.Input.Pointers;

        private static float Distance => (Fingers[0].Position - Fingers[1].Position).Magnitude;

        public bool IsZooming() =>
            Fingers.Count > 1
            && !World.Current.Ui.IsShielded(Fingers[0].Position)
            && !World.Current.Ui.IsShielded(Fingers[1].Position);

        public void OnZoomBegin() => startDis = Distance;

        public void OnZoomEnd() { }

        public float OnZooming() => Distance - startDis;
    }

    /// <summary>A step of the wheel counts as this many pixels of a pinch.</summary>
    private const float WheelStep = 40f;

    private Vector3 moveDir;
    private float startDis;
    private bool initialized;
    private bool isZooming;

    public float distanceMin = 10f;
    public float distanceMax = 20f;

    /// <summary>Units of distance for each pixel of the pinch.</summary>
    public float zoomFactor = 0.05f;

    /// <summary>Starts at <see cref="defaultDistance"/> instead of the distance set in the scene.</summary>
    public bool customizeDefaultDistance;
    public float defaultDistance = 20f;

    /// <summary>Returns to the default distance whenever the component is enabled again.</summary>
    public bool resetOnJustEnabled;

    [NotData]
    public IZoom zoom { get; set; } = new ZoomTouch();

    public virtual float GetCurrentDistance() => Transform.LocalPosition.Magnitude;

    public virtual void ApplyCurrentDistance(float dis) => Transform.LocalPosition = moveDir * dis;

    protected override void OnCreated()
    {
        defaultDistance = Limit(defaultDistance);
        moveDir = Transform.LocalRotation * Vector3.Back;
    }

    protected override void OnEnabled()
    {
        if (initialized && resetOnJustEnabled)
            ApplyCurrentDistance(defaultDistance);
    }

    protected override void OnStart()
    {
        initialized = true;
        defaultDistance = Limit(customizeDefaultDistance ? defaultDistance : GetCurrentDistance());
        ApplyCurrentDistance(defaultDistance);
    }

    protected override void OnFrame()
    {
        if (GetComponent<Camera>() == null)
            return;
        if (!zoom.IsZooming())
        {
            if (isZooming)
                zoom.OnZoomEnd();
            isZooming = false;
            if (World.Input.Scroll.y is not 0f and var steps && !World.Ui.IsShielded(World.Input.MousePosition))
                ApplyCurrentDistance(Limit(GetCurrentDistance() - steps * WheelStep * zoomFactor));
        }
        else if (!isZooming)
        {
            isZooming = true;
            startDis = GetCurrentDistance();
            zoom.OnZoomBegin();
        }
        else if (zoom.OnZooming() is var way && way != 0f)
        {
            ApplyCurrentDistance(Limit(startDis - way * zoomFactor));
        }
    }

    private float Limit(float distance) => MathF.Max(distanceMin, MathF.Min(distance, distanceMax));
}
