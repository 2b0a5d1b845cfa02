using Engine;

/// <summary>Places its object so that a rich text begins, ends or is centred at an anchor.</summary>
public class AutoPositionByHTML : Component
{
    public RichText? html;
    public Transform? anchorTarget;
    public AnchorX anchorX;
    public AnchorY anchorY;

    protected override void OnCreated()
    {
        if (html.IsAlive() && anchorTarget.IsAlive())
            html.LaidOut += OnLaidOut;
    }

    /// <summary>Lays the text out again, since that may have happened before this was first shown.</summary>
    protected override void OnStart() => html.OrNone()?.UpdateLayout();

    protected override void OnDestroyed() => html.OrNone()?.LaidOut -= OnLaidOut;

    private void OnLaidOut(float width, float height)
    {
        if (!anchorTarget.IsAlive())
            return;
        var way = new Vector3(
            anchorX switch
            {
                AnchorX.Right => -width,
                AnchorX.Center => -width / 2f,
                _ => 0f,
            },
            anchorY switch
            {
                AnchorY.Bottom => height,
                AnchorY.Center => height / 2f,
                _ => 0f,
            },
            0f
        );
        Transform.Position = anchorTarget.Position + Transform.LocalToWorld.TransformVector(way);
    }
}

/// <summary>The part of a text that is placed at the anchor.</summary>
public enum AnchorX
{
    Left,
    Center,
    Right,
}

/// <inheritdoc cref="AnchorX"/>
public enum AnchorY
{
    Top,
    Center,
    Bottom,
}
