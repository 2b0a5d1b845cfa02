using Engine;

/// <summary>Moves the map's camera over an area: as two scroll bars say, or to a place by itself.</summary>
internal sealed class MapPan(Clock clock)
{
    // The values of the scroll bars when the camera was last placed.
    private const float Nowhere = -1f;
    private float curH = Nowhere;
    private float curV = Nowhere;

    private ScrollBar? scrollHBar;
    private ScrollBar? scrollVBar;
    private Vector3 camTopLeft;
    private float camRangeH;
    private float camRangeV;

    private bool lerpCam;
    private float lerpStartTime;
    private float lerpStartH;
    private float lerpStartV;
    private int firstCheck;
    private Action? camMoveCB;

    /// <summary>Starts at the upper left corner, with both scroll bars at 0.</summary>
    public void Begin(ScrollBar? horizontal, ScrollBar? vertical, Vector3 topLeft, Vector3 bottomRight)
    {
        (scrollHBar, scrollVBar) = (horizontal, vertical);
        camTopLeft = topLeft;
        camRangeH = bottomRight.x - topLeft.x;
        camRangeV = bottomRight.z - topLeft.z;
        (curH, curV, lerpCam) = (Nowhere, Nowhere, false);
        horizontal?.Value = 0f;
        vertical?.Value = 0f;
    }

    /// <param name="settled">Called in a later frame, when the camera has arrived.</param>
    /// <returns>False without scroll bars, or without an area to move over.</returns>
    public bool GoTo(Vector3 place, bool lerp, Action? settled)
    {
        if (!scrollHBar.IsAlive() || !scrollVBar.IsAlive() || camRangeH == 0f || camRangeV == 0f)
            return false;
        camMoveCB = settled;
        firstCheck = clock.FrameCount + 1;
        lerpCam = lerp;
        lerpStartTime = clock.Time;
        (lerpStartH, lerpStartV) = (scrollHBar.Value, scrollVBar.Value);
        scrollHBar.Value = Mathf.Clamp01((place.x - camTopLeft.x) / camRangeH);
        scrollVBar.Value = Mathf.Clamp01((place.z - camTopLeft.z) / camRangeV);
        return true;
    }

    /// <summary>Moves the camera's root as the scroll bars say, always at height 0.</summary>
    /// <param name="duration">Seconds that the camera takes when it moves by itself.</param>
    public void Step(Transform? cameraRoot, float duration)
    {
        if (!scrollHBar.IsAlive() || !scrollVBar.IsAlive())
            return;
        (float h, float v) = (scrollHBar.Value, scrollVBar.Value);
        if (Mathf.Approximately(curH, h) && Mathf.Approximately(curV, v))
        {
            Settle();
            return;
        }
        float share = lerpCam ? (clock.Time - lerpStartTime) / duration : 1f;
        lerpCam = share < 1f;
        curH = lerpCam ? Mathf.Lerp(lerpStartH, h, share) : h;
        curV = lerpCam ? Mathf.Lerp(lerpStartV, v, share) : v;
        cameraRoot.OrNone()?.Position = new(camTopLeft.x + camRangeH * curH, 0f, camTopLeft.z + camRangeV * curV);
    }

    private void Settle()
    {
        if (clock.FrameCount < firstCheck)
            return;
        lerpCam = false;
        Action? settled = camMoveCB;
        camMoveCB = null;
        settled?.Invoke();
    }
}
