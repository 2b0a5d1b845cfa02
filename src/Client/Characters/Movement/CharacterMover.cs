using Engine;

namespace Korvane;

/// <summary>A move that takes some seconds, outside the simulation.</summary>
public class CharacterMover : IPooledObject
{
    /// <summary>Shorter moves happen at once.</summary>
    private const float MinTime = 0.01f;

    private CharacterMoveAgent moveAgent = null!;
    private float time;
    private float movingTime;
    private Vector3 velocity;

    public bool isMoving { get; private set; }

    public static CharacterMover Claim() => ObjectPool<CharacterMover>.Claim();

    public static void Release(CharacterMover mover) => ObjectPool<CharacterMover>.Release(mover);

    public void Start(CharacterMoveAgent? agent, Vector3 displacement, float time)
    {
        if (!agent.IsAlive())
            return;
        moveAgent = agent;
        movingTime = 0f;
        this.time = time;
        isMoving = time >= MinTime;
        if (isMoving)
            velocity = displacement / time;
        else
            agent.Move(displacement);
    }

    /// <summary>Moves the agent by one step; false when the move is over.</summary>
    public bool Update()
    {
        if (!isMoving)
            return false;
        moveAgent.Move(velocity * Clock.FixedDelta);
        movingTime += Clock.FixedDelta;
        return isMoving = movingTime < time;
    }

    /// <summary>Ends the move. The agent removes it in its next step.</summary>
    public void Stop() => isMoving = false;

    void IPooledObject.OnEnterPool() => moveAgent = null!;
}
