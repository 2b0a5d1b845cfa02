using Engine;
using Lockstep.Math;

/// <summary>An attack that chooses its opponent itself.</summary>
public class AttackStateAI : AttackStateEx
{
    public enum FacingMode
    {
        None,
        LookAtTargetOnceImmediately,
        LookAtTargetAlwaysImmediately,
        LookAtTargetOnce,
        LookAtTargetAlways,
        LookAtTargetByFrame,
        Rotate,
        RotateByTime,
    }

    public enum RotationDirection
    {
        Clockwise,
        Anticlockwise,
        Random,
    }

    /// <summary>Only opponents with a certain buff, or without it.</summary>
    public enum TargetFilterMode
    {
        None,
        OwnsBuff,
        NotOwnsBuff,
    }

    /// <summary>While the attacker drifts to its target.</summary>
    [Data]
    public class FollowInfo
    {
        public int startFrame;

        /// <summary>No later than the start for no end.</summary>
        public int endFrame;

        public bool IsFrameMatched(int frame) => frame >= startFrame && (frame < endFrame || endFrame <= startFrame);
    }

    /// <summary>An effect that warns of the attack.</summary>
    [Data]
    public class SignInfo
    {
        public enum TargetMode
        {
            Self,
            AttackTarget,
        }

        public BaseFX baseFX = new();
        public int startFrame;
        public int endFrame;

        /// <summary>From then on it stays where it is.</summary>
        public int followEndFrame;
        public TargetMode targetMode;
        public bool keepFXOnEnd;
    }

    public FacingMode facingMode = FacingMode.LookAtTargetOnce;

    /// <summary>The end of turning by frame.</summary>
    public int lookingFrame;
    public RotationDirection rotationDirection;

    // Seconds.
    public LFloat rotationTimeBegin;
    public LFloat rotationTime = 1;

    public bool followTarget;
    public FollowInfo followInfo = new();
    public bool enableSign;
    public SignInfo signInfo = new();
    public TargetFilterMode targetFilterMode;
    public string targetFilterBuffName = "";
    public CharacterFindMode targetFindMode;
    public LFloat targetFindRadius = 10000;

    public FightableCharacter? target { get; private set; }

    /// <summary>Where the target was when the state began.</summary>
    public LVector3 targetInitialPos { get; private set; }

    public override FightableCharacter? GetAttackTarget() => target;

    public override LVector3 GetAttackTargetInitPos() => targetInitialPos;
}
