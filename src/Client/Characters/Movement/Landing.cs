using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// Lets a character slide out of others after a leap: while it floats it passes through everybody, and may come down
/// inside them.
/// </summary>
internal sealed class Landing(KvCharacterMoveAgent agent)
{
    /// <summary>It gives up after so many steps, since somebody may follow it.</summary>
    private const int MostSteps = 40;

    /// <summary>Metres a step.</summary>
    private static readonly LFloat pace = 0.15f;

    /// <summary>Filled only during an update.</summary>
    private static readonly List<KvColliderProxy> near = [];

    private int stepsLeft;

    /// <summary>Kept until it is out, or two large ones could push a small one to and fro; zero before the first step.</summary>
    private LVector3 way;

    /// <summary>Whoever walks gets out by himself, and nothing may hold him back.</summary>
    public bool IsWalking { get; set; }

    public void Update()
    {
        if (agent.SceneObject.Layer == GameLayer.ID.Float)
            (stepsLeft, way) = (MostSteps, LVector3.zero);
        else if (stepsLeft > 0)
            GetOut();
        IsWalking = false;
    }

    public void End() => stepsLeft = 0;

    private void GetOut()
    {
        if (FindWayOut() is not { } nearest)
            End();
        else if (IsWalking)
            way = LVector3.zero;
        else
            Slide(way == LVector3.zero ? nearest : way);
    }

    private void Slide(LVector3 wayOut)
    {
        LVector3 start = agent.controller.transform3D.position;
        agent.MovePast(wayOut * pace);
        bool isBlocked = agent.controller.transform3D.position == start;
        way = isBlocked ? new(wayOut.z, LFloat.zero, -wayOut.x) : wayOut;
        stepsLeft--;
    }

    /// <summary>The direction away from all that the character is inside of; null if it stands free.</summary>
    private LVector3? FindWayOut()
    {
        if (agent.controller.Body is not { } body)
            return null;
        LVector3? away = null;
        KvPhysicsManager.instance.QueryRegion(body, near);
        foreach (KvColliderProxy other in near)
        {
            if (!other.IsTrigger && KvColliderProxy.TestShapeWithShapeEx(body, other))
                away = (away ?? LVector3.zero) + (body.KvTransform.position - other.KvTransform.position).ClearY();
        }
        near.Clear();
        // Right in the middle no way is nearer than others.
        return away == LVector3.zero ? LVector3.forward : away?.normalized;
    }
}
