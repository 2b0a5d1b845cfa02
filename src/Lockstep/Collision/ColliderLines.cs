using Engine;

namespace Lockstep.Collision;

/// <summary>
/// Draws the simulated positions of the shapes of its object's body. They flash when the body touches another. A static
/// body gets no contact events, so the other one makes its lines flash.
/// </summary>
public class ColliderLines : Component
{
    private const float FlashTime = 0.3f;

    private readonly List<LineRenderer> lines = [];
    private KvColliderProxy? body;
    private Color flash;
    private float flashLeft;

    /// <summary>The lines' normal colour. With a transparent one they are visible only at contacts.</summary>
    public Color Color { get; set; } = new(0.3f, 1f, 0.5f);
    public Color EnterColor { get; set; } = new(1f, 0.9f, 0.2f);
    public Color StayColor { get; set; } = new(1f, 0.5f, 0.1f);
    public Color ExitColor { get; set; } = new(0.3f, 0.6f, 1f);
    public float Width { get; set; } = 0.03f;

    /// <summary>Shows a colour that soon fades.</summary>
    public void Flash(Color color)
    {
        flash = color;
        flashLeft = FlashTime;
    }

    protected override void OnEnabled()
    {
        body = GetComponent<KvColliderProxy>();
        if (body != null)
            body.OnTriggerEvent += ShowContact;
    }

    protected override void OnDisabled()
    {
        if (body != null)
            body.OnTriggerEvent -= ShowContact;
        lines.ForEach(line => line.Destroy());
        lines.Clear();
    }

    protected override void OnLateFrame()
    {
        flashLeft = MathF.Max(0f, flashLeft - World.Clock.RealDelta);
        Color color = Color.Lerp(Color, flash, flashLeft / FlashTime);
        for (int i = 0; i < body?.allCollider.Count; i++)
        {
            if (i == lines.Count)
                lines.Add(SceneObject.AddComponent<LineRenderer>());
            LineRenderer line = lines[i];
            line.Points = color.a > 0f ? ShapeOutline.Of(body.allCollider[i]) : [];
            line.StartColor = line.EndColor = color;
            line.StartWidth = line.EndWidth = Width;
        }
    }

    private void ShowContact(KvColliderProxy other, ECollisionEvent type)
    {
        Color color = type switch
        {
            ECollisionEvent.Enter => EnterColor,
            ECollisionEvent.Stay => StayColor,
            _ => ExitColor,
        };
        Flash(color);
        if (other.IsStatic)
            other.GetComponent<ColliderLines>()?.Flash(color);
    }
}
