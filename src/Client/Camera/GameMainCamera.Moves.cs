using Engine;
using Lua;

// Free flights, during which the camera doesn't follow its target.
public partial class GameMainCamera
{
    /// <summary>The start, end and duration of a free flight.</summary>
    public class FreeMoveInfo
    {
        public float moveDuration;

        /// <summary>How far from its target the camera stops.</summary>
        public float toTargetFixDis;
        public Vector3 targetPos;

        /// <summary>The rotation to add during the flight.</summary>
        public Quaternion incrementRot = Quaternion.Identity;
        public Vector3 posBegin;
        public Vector3 posEnd;
        public Quaternion rotBegin = Quaternion.Identity;
        public Quaternion rotEnd = Quaternion.Identity;

        public void CopyFrom(FreeMoveInfo other)
        {
            moveDuration = other.moveDuration;
            toTargetFixDis = other.toTargetFixDis;
            targetPos = other.targetPos;
            incrementRot = other.incrementRot;
            posBegin = other.posBegin;
            posEnd = other.posEnd;
            rotBegin = other.rotBegin;
            rotEnd = other.rotEnd;
        }
    }

    /// <summary>Duration of the flight back from another camera, in seconds.</summary>
    public const float RECOVER_TIME = 0.8f;

    /// <summary>Kept after the flight, so that the camera can fly back.</summary>
    private readonly FreeMoveInfo moveInfo = new();
    private bool isFreeMoveMode;

    /// <summary>The camera stays at the end of the flight until <see cref="StopFreeMove"/>.</summary>
    private bool staysThere;
    private float moveTime;
    private Action? onFreeMoveCompleted;

    /// <summary>Called after the flight back from another camera, or earlier if another flight replaces it.</summary>
    private Action? onRecovered;

    /// <summary>Jumps to a target and flies from there back to the followed object.</summary>
    /// <param name="keepOffset">Without effect.</param>
    public void StartFreeMove(Transform? target, float duration, bool keepOffset)
    {
        if (
            camera is not { } shown
            || target.OrNone() is not { } shownFirst
            || positioner.OrNone() is not { } placed
            || followTarget.OrNone() is not { } followed
        )
            return;
        shown.Transform.EulerAngles = placed.curRot;
        moveInfo.posBegin = shownFirst.Position + placed.localPosition;
        moveInfo.posEnd = followed.Position + placed.localPosition;
        moveInfo.rotBegin = moveInfo.rotEnd = shown.Transform.Rotation;
        Go(duration);
    }

    /// <summary>
    /// Flies to its position for following a target, and stays there until <see cref="StopFreeMove"/>.
    /// </summary>
    internal void FlyTo(Transform target, float duration)
    {
        if (camera?.Transform is not { } place || positioner.OrNone() is not { } placed)
            return;
        EndFreeMove();
        (moveInfo.posBegin, moveInfo.rotBegin) = (place.Position, place.Rotation);
        moveInfo.posEnd = target.Position + placed.localPosition;
        moveInfo.rotEnd = Quaternion.Euler(placed.curRot);
        Go(duration);
        staysThere = true;
    }

    public void StartFreeMoveByPath(string targetPath, float duration, bool keepOffset) =>
        StartFreeMove(RoomStatic.FindSceneObject(targetPath)?.Transform, duration, keepOffset);

    /// <summary>Flies from the current position to a point in front of the target.</summary>
    public void FreeMoveToTarget(FreeMoveInfo newMoveInfo, Action? onMoveEnd)
    {
        if (camera?.Transform is not { } place)
            return;
        EndRecovery();
        moveInfo.CopyFrom(newMoveInfo);
        moveInfo.posBegin = place.Position;
        moveInfo.rotBegin = place.Rotation;
        moveInfo.rotEnd = Quaternion.Euler(place.EulerAngles + moveInfo.incrementRot.EulerAngles);
        moveInfo.posEnd = moveInfo.targetPos + moveInfo.rotEnd * Vector3.Back * moveInfo.toTargetFixDis;
        onFreeMoveCompleted = onMoveEnd;
        Go(moveInfo.moveDuration);
    }

    /// <summary>Uses the distance and rotation of the last flight.</summary>
    public void FreeMoveToTargetByPath(string targetPath, float duration, FunctionHandle? cb)
    {
        if (RoomStatic.FindSceneObject(targetPath) is not { } target)
            return;
        SetCameraBonusByObj(target);
        moveInfo.targetPos = target.Transform.Position;
        moveInfo.moveDuration = duration;
        FreeMoveToTarget(moveInfo, () => cb?.Call());
    }

    public void FreeMoveToInitPos(float duration)
    {
        if (startPlace.OrNone() is not { } start)
            return;
        cameraBonus.OrNone()?.ResetBonus(); // Zooming has moved the area.
        moveInfo.targetPos = start.Transform.Position;
        moveInfo.incrementRot = Quaternion.Identity;
        moveInfo.moveDuration = duration;
        moveInfo.toTargetFixDis = 0f;
        FreeMoveToTarget(moveInfo, null);
    }

    /// <summary>Flies the last flight backwards.</summary>
    /// <param name="duration">0 for the duration of the last flight.</param>
    public void RecoverFreeMove(float duration)
    {
        (moveInfo.posBegin, moveInfo.posEnd) = (moveInfo.posEnd, moveInfo.posBegin);
        (moveInfo.rotBegin, moveInfo.rotEnd) = (moveInfo.rotEnd, moveInfo.rotBegin);
        Go(duration == 0f ? moveInfo.moveDuration : duration);
    }

    /// <summary>Flies from the current position back to the followed object.</summary>
    public void StopFreeMove(float duration)
    {
        if (!isFreeMoveMode || camera?.Transform is not { } place)
            return;
        (Vector3 offset, Vector3 eulerAngles) = FollowPose;
        moveInfo.posBegin = place.Position;
        moveInfo.rotBegin = place.Rotation;
        moveInfo.posEnd = (followTarget.OrNone()?.Position ?? Vector3.Zero) + offset;
        moveInfo.rotEnd = Quaternion.Euler(eulerAngles);
        Go(duration);
    }

    /// <summary>Starts at another camera's pose and flies back to the followed object.</summary>
    public void RecoverFrom(Transform src, Action? onCompleted = null)
    {
        EndRecovery();
        if (camera is not { } shown)
        {
            Guard.Tell(onCompleted);
            return;
        }
        onRecovered = onCompleted;
        onFreeMoveCompleted = () =>
        {
            FollowImmediatly();
            EndRecovery();
        };
        shown.Transform.SetPose(src.Position, src.Rotation);
        isFreeMoveMode = true;
        StopFreeMove(RECOVER_TIME);
        Messenger.Broadcast(MessengerEvents.ON_CAMERA_ANIMATION_STOP);
    }

    private void Go(float duration)
    {
        moveInfo.moveDuration = duration;
        moveTime = 0f;
        isFreeMoveMode = true;
        staysThere = false;
    }

    private void MoveFreely(Camera shown)
    {
        moveTime += shown.World.Clock.Delta;
        bool isThere = moveTime >= moveInfo.moveDuration;
        float share = isThere ? 1f : moveTime / moveInfo.moveDuration;
        shown.Transform.SetPose(
            Vector3.Lerp(moveInfo.posBegin, moveInfo.posEnd, share),
            Quaternion.Lerp(moveInfo.rotBegin, moveInfo.rotEnd, share)
        );
        if (!isThere || staysThere)
            return;
        isFreeMoveMode = false;
        // Cleared first, since the callback may start another flight with a callback of its own.
        Action? completed = onFreeMoveCompleted;
        onFreeMoveCompleted = null;
        Guard.Tell(completed);
    }

    /// <summary>Cancels the flight without calling its callback.</summary>
    private void EndFreeMove()
    {
        isFreeMoveMode = false;
        onFreeMoveCompleted = null;
        EndRecovery();
    }

    private void EndRecovery()
    {
        Action? recovered = onRecovered;
        onRecovered = null;
        Guard.Tell(recovered);
    }
}
