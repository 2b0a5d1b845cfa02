/*
 * Spreads a displacement evenly over a time: Start fixes the velocity, and each DoUpdate hands the
 * agent one step's share until isMoving turns false.
 */
using System.Text;
using Lockstep.Math;

namespace Korvane;

/// <summary>A move that takes some seconds.</summary>
public class KvCharacterMover : IPooledObject
{
    /// <summary>Shorter moves happen at once.</summary>
    private static readonly LFloat endTime = LFloat.FromRaw(100);

    private KvCharacterMoveAgent moveAgent = null!;
    private LFloat time;
    private LFloat movingTime;
    /// <summary>
    /// Start leaves the old value here for a move shorter than endTime, so DoUpdate needs isMoving
    /// to be true.
    /// </summary>
    private LVector3 velocity;

    public bool isMoving { get; private set; }

    public static KvCharacterMover Claim() => ObjectPool<KvCharacterMover>.Claim();

    public static void Release(KvCharacterMover mover) => ObjectPool<KvCharacterMover>.Release(mover);

    public void Start(KvCharacterMoveAgent agent, LVector3 displacement, LFloat time)
    {
        moveAgent = agent;
        movingTime = LFloat.zero;
        this.time = time;
        // This also keeps a zero time out of the division.
        isMoving = time >= endTime;
        if (isMoving)
            velocity = displacement / time;
        else
            agent.Move(displacement);
    }

    public void DoUpdate(LFloat deltaTime)
    {
        moveAgent.Move(velocity * deltaTime);
        movingTime += deltaTime;
        // With time 1 and steps of 0.25, the fourth step makes both equal and ends the move.
        isMoving = movingTime < time;
    }

    /// <summary>Ends the move. The agent removes it in its next step.</summary>
    public void Stop() => isMoving = false;

    public void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"movingTime:{movingTime._val} time:{time._val} ");
        sb.Append($"velocity:({velocity._x},{velocity._y},{velocity._z}) ");
    }

    /// <summary>
    /// A pooled mover holds on to no agent, so Start must precede the next DoUpdate.
    /// </summary>
    void IPooledObject.OnEnterPool() => moveAgent = null!;
}
