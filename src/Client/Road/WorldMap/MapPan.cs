using Engine;

/// <summary>Moves the map's camera over an area: as two scroll bars say, or to a place by itself.</summary>
internal sealed class MapPan(Clock clock)
{
    // The values of the scroll bars when the camera was last placed.
    private const float Nowhere = -1f;
    private float shownH = Nowhere;
    private float shownV = Nowhere;

    private ScrollBar? barH;
    private ScrollBar? barV;
    private Vector3 topLeftPlace;
    private float rangeH;
    private float rangeV;

    private bool isMoving;
    private float startTime;
    private float startH;
    private float startV;
    private int firstCheck;
    private Action? onSettled;

    /// <summary>Starts at the upper left corner, with both scroll bars at 0.</summary>
    public void Begin(ScrollBar? horizontal, ScrollBar? vertical, Vector3 topLeft, Vector3 bottomRight)
    {
        (barH, barV) = (horizontal, vertical);
        topLeftPlace = topLeft;
        rangeH = bottomRight.x - topLeft.x;
        rangeV = bottomRight.z - topLeft.z;
        (shownH, shownV, isMoving) = (Nowhere, Nowhere, false);
        horizontal?.Value = 0f;
        vertical?.Value = 0f;
    }

    /// <param name="settled">Called in a later frame, when the camera has arrived.</param>
    /// <returns>False without scroll bars, or without an area to move over.</returns>
    public bool GoTo(Vector3 place, bool lerp, Action? settled)
    {
        if (!barH.IsAlive() || !barV.IsAlive() || rangeH == 0f || rangeV == 0f)
            return false;
        onSettled = settled;
        firstCheck = clock.FrameCount + 1;
        isMoving = lerp;
        startTime = clock.Time;
        (startH, startV) = (barH.Value, barV.Value);
        barH.Value = Mathf.Clamp01((place.x - topLeftPlace.x) / rangeH);
        barV.Value = Mathf.Clamp01((place.z - topLeftPlace.z) / rangeV);
        return true;
    }

    /// <summary>Moves the camera's root as the scroll bars say, always at height 0.</summary>
    /// <param name="duration">Seconds that the camera takes when it moves by itself.</param>
    public void Step(Transform? cameraRoot, float duration)
    {
        if (!barH.IsAlive() || !barV.IsAlive())
            return;
        (float h, float v) = (barH.Value, barV.Value);
        if (Mathf.Approximately(shownH, h) && Mathf.Approximately(shownV, v))
        {
            Settle();
            return;
        }
        float share = isMoving ? (clock.Time - startTime) / duration : 1f;
        isMoving = share < 1f;
        shownH = isMoving ? Mathf.Lerp(startH, h, share) : h;
        shownV = isMoving ? Mathf.Lerp(startV, v, share) : v;
        cameraRoot.OrNone()?.Position = new(topLeftPlace.x + rangeH * shownH, 0f, topLeftPlace.z + rangeV * shownV);
    }

    private void Settle()
    {
        if (clock.FrameCount < firstCheck)
            return;
        isMoving = false;
        Action? settled = onSettled;
        onSettled = null;
        Guard.Tell(settled);
    }
}
