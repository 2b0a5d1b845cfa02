using Engine;
using Lua;

// Ways of the camera's own, away from whom it follows.
public partial class GameMainCamera
{
    /// <summary>Where a way begins and ends, and how long it takes.</summary>
    public class FreeMoveInfo
    {
        public float moveDuration;

        /// <summary>How far from its target the camera stops.</summary>
        public float toTargetFixDis;
        public Vector3 targetPos;

        /// <summary>How far the camera turns on the way.</summary>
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

    /// <summary>Seconds of the way back from another camera.</summary>
    public const float RECOVER_TIME = 0.8f;

    /// <summary>The last way stays known, so that the camera can go it back.</summary>
    private readonly FreeMoveInfo moveInfo = new();
    private bool isFreeMoveMode;

    /// <summary>At the end of the way the camera waits to be sent home.</summary>
    private bool staysThere;
    private float moveTime;
    private Action? onFreeMoveCompleted;

    /// <summary>Waits for the way back from another camera, and is told even if something else comes between.</summary>
    private Action? onRecovered;

    /// <summary>Shows another place and goes back from there to whom the camera follows.</summary>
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

    /// <summary>Flies to where it would show the target if it followed that, and stays until <see cref="StopFreeMove"/>.</summary>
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

    /// <summary>Goes from where the camera is to a place before the target.</summary>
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

    /// <summary>The distance and the turn are those of the last way.</summary>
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
        if (camInitPosTrans.OrNone() is not { } start)
            return;
        moveInfo.targetPos = start.Transform.Position;
        moveInfo.incrementRot = Quaternion.Identity;
        moveInfo.moveDuration = duration;
        moveInfo.toTargetFixDis = 0f;
        FreeMoveToTarget(moveInfo, null);
    }

    /// <summary>Returns from the last free flight on the way that it came.</summary>
    /// <param name="duration">0 for as long as the way there.</param>
    public void RecoverFreeMove(float duration)
    {
        (moveInfo.posBegin, moveInfo.posEnd) = (moveInfo.posEnd, moveInfo.posBegin);
        (moveInfo.rotBegin, moveInfo.rotEnd) = (moveInfo.rotEnd, moveInfo.rotBegin);
        Go(duration == 0f ? moveInfo.moveDuration : duration);
    }

    /// <summary>Goes home from where the camera is.</summary>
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

    /// <summary>Takes over from another camera's place and glides back to its own.</summary>
    public void RecoverFrom(Transform src, Action? onCompleted = null)
    {
        EndRecovery();
        if (camera is not { } shown)
        {
            onCompleted?.Invoke();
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
        // It may begin the next way, which has a callback of its own.
        Action? completed = onFreeMoveCompleted;
        onFreeMoveCompleted = null;
        completed?.Invoke();
    }

    /// <summary>Nobody hears that the way was completed.</summary>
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
        recovered?.Invoke();
    }
}
