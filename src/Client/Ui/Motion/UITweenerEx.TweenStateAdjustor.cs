/*
 * TweenSteps calls RecoverToOrigianl when the object appears, then AdjustRelativeOrigin after
 * setup and again before the first step plays. The remembered values keep the repeated call from
 * shifting the object twice, yet let it shift again if something has moved the object in between.
 */
using Engine;

public partial class UITweenerEx
{
    /// <summary>
    /// Moves an object back by the offsets of its relative movements, so that they end where the panel has put it.
    /// Remembers the result, from which the next play starts again.
    /// </summary>
    public class TweenStateAdjustor
    {
        private Vector3? adjustedPos;
        private Quaternion? adjustedRot;
        private Vector3? adjustedScale;

        public void AdjustRelativeOrigin(Transform transform, Position position, Rotation rotation, Scale scaling)
        {
            if (position is { enable: true, relative: true } && !IsSame(adjustedPos, transform.LocalPosition))
            {
                // With x at 100 and an offset of 30, this sets 70, and the tween runs from 70 back
                // to 100. A second call finds 70 and does nothing; without the check it would go
                // on to 40.
                transform.LocalPosition -= Offset(position.x, position.y);
                adjustedPos = transform.LocalPosition;
            }
            if (rotation is { enable: true, relative: true } && !IsSame(adjustedRot, transform.LocalRotation))
            {
                transform.LocalEulerAngles -= Offset(rotation.x, rotation.y, rotation.z);
                adjustedRot = transform.LocalRotation;
            }
            if (scaling is { enable: true, relative: true } && !IsSame(adjustedScale, transform.LocalScale))
            {
                transform.LocalScale -= Offset(scaling.x, scaling.y);
                adjustedScale = transform.LocalScale;
            }
        }

        public void RecoverToOrigianl(Transform transform)
        {
            // A part that was never adjusted keeps its present value.
            transform.LocalPosition = adjustedPos ?? transform.LocalPosition;
            transform.LocalRotation = adjustedRot ?? transform.LocalRotation;
            transform.LocalScale = adjustedScale ?? transform.LocalScale;
        }

        private static bool IsSame(Vector3? former, Vector3 now) =>
            former is { } at && (at - now).SqrMagnitude < 1e-10f;

        private static bool IsSame(Quaternion? former, Quaternion now) =>
            former is { } at && Quaternion.Dot(at, now) > 0.999999f;
    }
}
