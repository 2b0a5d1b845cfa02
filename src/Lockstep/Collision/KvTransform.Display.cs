using Engine;
using Lockstep.Math;

namespace Lockstep.Collision;

public partial class KvTransform
{
    /// <summary>Smooth movement takes three frames of this length, which is about one simulated step.</summary>
    private const float DisplayStep = 0.016666f;
    private const float SmoothTime = 0.049998f;

    /// <summary>The factor per second by which the displayed rotation approaches the simulated one.</summary>
    private const float FollowSpeed = 20f;

    private Vector3 lastTargetPos;
    private float moveSpeed;

    protected override void OnLateFrame() => UpdatePlayMode();

    /// <summary>Moves the displayed object towards the simulated one, as each frame does.</summary>
    public void UpdatePlayMode()
    {
        if (!canSetPostion)
            return;
        if (!IsInterpolate)
        {
            AlignmentTransform();
            return;
        }
        Show(
            Approach(Transform.Position, position.ToVector3()),
            Quaternion.Lerp(Transform.Rotation, rotation.ToQuaternion(), World.Clock.Delta * FollowSpeed),
            scale.ToVector3()
        );
    }

    /// <summary>Moves the displayed object to the simulated one at once.</summary>
    public void AlignmentTransform() => Show(position.ToVector3(), rotation.ToQuaternion(), scale.ToVector3());

    private Vector3 Approach(Vector3 current, Vector3 target)
    {
        float distance = Vector3.Distance(current, target);
        if (distance == 0f)
            return target;
        if (lastTargetPos == Vector3.Zero || lastTargetPos != target)
        {
            lastTargetPos = target;
            moveSpeed = distance / SmoothTime;
        }
        return Vector3.Lerp(current, target, DisplayStep / (distance / moveSpeed));
    }

    /// <summary>Skips unchanged values, since every write makes the engine update all transforms below.</summary>
    private void Show(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        if (!Transform.Position.Equals(position))
            Transform.Position = position;
        if (!Transform.Rotation.Equals(rotation))
            Transform.Rotation = rotation;
        if (!Transform.LocalScale.Equals(scale))
            Transform.LocalScale = scale;
    }
}
