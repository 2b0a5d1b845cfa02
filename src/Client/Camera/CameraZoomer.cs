using Engine;

/// <summary>Brings its camera nearer or further away while two fingers move apart or together, or the wheel turns.</summary>
public class CameraZoomer : Component
{
    /// <summary>A gesture that says how far to zoom.</summary>
    public interface IZoom
    {
        bool IsZooming();

        void OnZoomBegin();

        void OnZoomEnd();

        /// <summary>How much since the beginning; more brings the camera nearer.</summary>
        float OnZooming();
    }

    /// <summary>How far the first two fingers are apart, in pixels.</summary>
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

    /// <summary>What a step of the wheel counts for, in pixels between two fingers.</summary>
    private const float WheelStep = 40f;

    private Vector3 moveDir;
    private float startDis;
    private bool initialized;
    private bool isZooming;

    public float distanceMin = 10f;
    public float distanceMax = 20f;

    /// <summary>How many units of distance a pixel of the pinch is worth.</summary>
    public float zoomFactor = 0.05f;

    /// <summary>Begins at <see cref="defaultDistance"/> instead of where the scene has it.</summary>
    public bool customizeDefaultDistance;
    public float defaultDistance = 20f;

    /// <summary>Begins anew whenever it is switched on again.</summary>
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
