using Lockstep.Collision2D;
using Lockstep.Math;

namespace Lockstep.Logic;

/// <summary>Takes whether a body is on the floor.</summary>
public delegate void OnFloorResultCallback(bool isOnFloor);

/// <summary>A point with mass that falls, lands on the floor at height 0 and slides to rest there.</summary>
public class CRigidbody
{
    // Shared by all bodies.
    public static LFloat G = LFloat.f10;
    public static LFloat MinSleepSpeed = LFloat.EN2;

    /// <summary>The speed that a body on the floor loses per second.</summary>
    public static LFloat FloorFriction = 20;

    /// <summary>The speed that no falling body exceeds.</summary>
    public static LFloat MinYSpd = -LFloat.f10;
    public static readonly LFloat FloorY = LFloat.zero;

    public CTransform2D transform2D = new();

    /// <summary>A place for a callback of the body's owner. The body itself never calls it.</summary>
    public OnFloorResultCallback? OnFloorEvent;
    public LVector3 Speed;
    public LFloat Mass = LFloat.one;
    public bool isEnable = true;

    /// <summary>At rest on the floor, until an impulse acts on it.</summary>
    public bool isSleep;
    public bool isOnFloor;

    public void DoStart() => isOnFloor = isSleep = TestOnFloor(transform2D.Pos3);

    public void DoUpdate(LFloat deltaTime)
    {
        if (!isEnable)
            return;
        bool startsOnFloor = TestOnFloor(transform2D.Pos3);
        isSleep &= startsOnFloor;
        if (isSleep)
            return;
        if (!isOnFloor)
            Speed.y = LMath.Max(MinYSpd, Speed.y - G * deltaTime);
        LVector3 pos = transform2D.Pos3 + Speed * deltaTime;

        // Uses the floor test from before the move, so a falling body is below the floor for one step.
        isOnFloor = startsOnFloor;
        if (isOnFloor)
        {
            if (Speed.y <= LFloat.zero)
                (Speed.y, pos.y) = (LFloat.zero, FloorY);
            Slide(deltaTime);
        }
        transform2D.Pos3 = pos;
    }

    public void AddImpulse(LVector3 force)
    {
        isSleep = false;
        Speed += force / Mass;
    }

    public void ResetSpeed(LFloat ySpeed = default) => Speed = new(0, ySpeed, 0);

    public bool TestOnFloor(LVector3 pos) => pos.y <= FloorY;

    /// <param name="y">Set to the floor's height if the position is on or below it.</param>
    public bool TestOnFloor(LVector3 pos, ref LFloat y)
    {
        bool isOn = TestOnFloor(pos);
        if (isOn)
            y = FloorY;
        return isOn;
    }

    /// <summary>Always false: these bodies know no walls.</summary>
    public bool TestOnWall(ref LVector3 pos) => false;

    private void Slide(LFloat deltaTime)
    {
        LFloat left = LMath.Max(Speed.magnitude - FloorFriction * deltaTime, LFloat.zero);
        Speed = Speed.normalized * left;
        isSleep = left < MinSleepSpeed;
    }
}
