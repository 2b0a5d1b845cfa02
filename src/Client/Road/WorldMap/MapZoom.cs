/*
 * Begin stores a zoom and puts the camera at its start; Step then adds up the time passed and
 * moves the camera until the duration is over. Both place it along the direction recorded at
 * construction, so only the distance changes.
 */
using Engine;

/// <summary>Zooms the map's camera: moves it along its initial direction from the root.</summary>
internal sealed class MapZoom
{
    private readonly Transform? camera;
    private bool isZooming;
    private float zoomBegin;
    private float zoomEnd;
    private float zoomTime;
    private float zoomDuration;
    private Action? onZoomCompleted;

    public MapZoom(Camera? camera)
    {
        this.camera = camera?.Transform;
        Vector3 place = this.camera?.LocalPosition ?? Vector3.Zero;
        InitialDistance = place.Magnitude;
        Backward = place.Normalized;
    }

    public float InitialDistance { get; }

    /// <summary>The direction from the camera's root to the camera.</summary>
    public Vector3 Backward { get; }

    public float Distance => camera.OrNone()?.LocalPosition.Magnitude ?? 0f;

    public void Begin(float begin, float end, float duration, Action? onCompleted)
    {
        (zoomBegin, zoomEnd, zoomDuration, onZoomCompleted) = (begin, end, duration, onCompleted);
        zoomTime = 0f;
        isZooming = true;
        Place(begin);
    }

    public void Step(float delta)
    {
        if (!isZooming)
            return;
        zoomTime += delta;
        isZooming = zoomTime < zoomDuration;
        // The last step uses the exact end, so overshoot is cut off and a duration of 0 is never
        // divided by.
        Place(isZooming ? Mathf.Lerp(zoomBegin, zoomEnd, zoomTime / zoomDuration) : zoomEnd);
        // The zoom is already over here, so the callback can begin another.
        if (!isZooming)
            Guard.Tell(onZoomCompleted);
    }

    private void Place(float distance) => camera.OrNone()?.LocalPosition = Backward * distance;
}
