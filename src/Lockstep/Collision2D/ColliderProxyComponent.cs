using Engine;
using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>Moves a collider with its object, and changes the object's colour at contacts.</summary>
public class ColliderProxyComponent : Component
{
    private Material? mat;

    [NotData]
    public ColliderProxy? proxy;

    public Color rawColor = new(1f, 0.92f, 0.02f);
    public Color collidedColor = new(0.93f, 0.55f, 0.49f);

    /// <summary>Whether the body has touched another one since the last frame.</summary>
    public bool hasCollided { get; private set; }

    /// <summary>Logs when contacts begin and end.</summary>
    public bool IsDebug;

    public void OnTriggerEvent(ColliderProxy other, ECollisionEvent type)
    {
        bool touches = type != ECollisionEvent.Exit;
        hasCollided |= touches;
        if (IsDebug && type != ECollisionEvent.Stay)
            Log.Info($"{type}");

        // Static colliders get no events of their own.
        if (other is { IsStatic: true, EntityObject: ColliderProxyComponent standing })
            standing.hasCollided |= touches;
    }

    /// <summary>Gives the renderer, a skinned one if there is any, its own copy of the first material.</summary>
    protected override void OnStart()
    {
        Renderer? renderer =
            SceneObject.GetComponentInChildren<SkinnedMeshRenderer>() ?? SceneObject.GetComponentInChildren<Renderer>();
        if (renderer?.SharedMaterials is not [{ } shared, .. var others])
            return;
        mat = shared.Copy();
        renderer.SharedMaterials = [mat, .. others];
    }

    protected override void OnFrame()
    {
        if (proxy is not { IsStatic: false })
            return;
        proxy.Transform2D.Pos3 = Transform.Position.ToLVector3();
        proxy.Transform2D.deg = Transform.EulerAngles.y.ToLFloat();

        // Shapes don't rotate with their transform, and count angles in the opposite direction.
        if (proxy.collider is COBB box)
            box.SetDeg(-proxy.Transform2D.deg);
    }

    protected override void OnLateFrame()
    {
        mat?.Color = hasCollided ? collidedColor : rawColor;
        hasCollided = false;
    }

    protected override void OnDestroyed() => mat?.Destroy();
}
