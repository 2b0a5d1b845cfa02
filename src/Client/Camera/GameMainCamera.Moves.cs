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

    public void StartFreeMove(Transform? target, float duration, bool keepOffset) { }

    public void StartFreeMoveByPath(string targetPath, float duration, bool keepOffset) { }

    public void FreeMoveToTarget(FreeMoveInfo newMoveInfo, Action? onMoveEnd) { }

    public void FreeMoveToTargetByPath(string targetPath, float duration, FunctionHandle? cb) { }

    public void FreeMoveToInitPos(float duration) { }

    /// <summary>Goes the last way back.</summary>
    public void RecoverFreeMove(float duration) { }

    public void StopFreeMove(float duration) { }

    public void MoveDirectly(Vector3 deltaMove, Space relativeTo, bool moveBonus) { }

    public bool IsInHorizontal(Vector3 P) => true;

    public bool IsInVertical(Vector3 P) => true;
}
