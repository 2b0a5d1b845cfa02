/*
 * Sets up the clock, the physics and the bodies with which movement tests work. The constructor
 * prepares the world before the room clock begins, and Dispose clears the shared physics manager
 * so that no collider reaches the next test. Derived classes add figures, boxes and walls through
 * AddBody and drive agents with Step.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>A room of 50 ms steps with figures and obstacles.</summary>
public abstract class MoveAgentTest : WorldTest
{
    protected MoveAgentTest()
    {
        ClientStart.Prepare(World);
        RoomClock.Begin();
    }

    public override void Dispose()
    {
        RoomClock.End();
        KvPhysicsManager.instance.Clear();
        base.Dispose();
    }

    protected static T AddFigure<T>(int x = 0, int z = 0)
        where T : KvCharacterMoveAgent, new()
    {
        KvColliderProxy body = AddBody(
            "Figure",
            new(x, 0, z),
            new()
            {
                colType = EColType.Capsule,
                radius = LFloat.half,
                height = 2,
            }
        );
        // The agent is added and started last, when its object already has a place and a
        // registered collider.
        T agent = body.SceneObject.AddComponent<T>();
        agent.DoInit();
        return agent;
    }

    protected static KvColliderProxy AddBox(int x, int z, int size = 2) =>
        AddBody("Box", new(x, 0, z), new() { colType = EColType.AABB, size = new(size, 4, size) });

    protected static void AddWall(LVector3 place, LVector3 size) =>
        AddBody("Wall", place, new() { colType = EColType.OBB, size = size }).SceneObject.Layer = GameLayer.ID.Wall;

    /// <summary>
    /// The place and shape are set before the collider is handed to the physics manager.
    /// </summary>
    protected static KvColliderProxy AddBody(string name, LVector3 place, ColliderInfo info)
    {
        var item = new SceneObject(name);
        item.AddComponent<KvTransform>().position = place;
        KvColliderProxy body = item.AddComponent<KvColliderProxy>();
        body.allColliderInfos.Add(info);
        KvPhysicsManager.instance.AddCollider(body);
        return body;
    }

    /// <summary>
    /// The clock advances with each agent's update, so stepping two agents once moves it on by two
    /// steps.
    /// </summary>
    protected static void Step(KvCharacterMoveAgent agent, int steps = 1)
    {
        for (int i = 0; i < steps; i++)
        {
            RoomClock.Advance();
            agent.DoUpdate(LockstepManager.DeltaTime);
        }
    }

    protected static (float X, float Z) PlaceOf(KvCharacterMoveAgent agent)
    {
        LVector3 place = agent.controller.transform3D.position;
        return (place.x.ToFloat(), place.z.ToFloat());
    }
}
