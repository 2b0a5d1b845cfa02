/*
 * Places colliders by name and position, steps the world by its fixed time step and compares
 * positions by distance, for the physics tests built on it.
 */
using Engine;

/// <summary>A world with a few short ways to put colliders into it.</summary>
public abstract class PhysicsTest : WorldTest
{
    protected static BoxCollider Box(string name, Vector3 position, Vector3 size, bool isTrigger = false)
    {
        BoxCollider box = Add<BoxCollider>(name, position);
        box.Size = size;
        box.IsTrigger = isTrigger;
        return box;
    }

    /// <summary>
    /// The object is moved before the component is added, so the component finds itself in its
    /// place from the beginning.
    /// </summary>
    protected static T Add<T>(string name, Vector3 position)
        where T : Component, new()
    {
        var item = new SceneObject(name);
        item.Transform.Position = position;
        return item.AddComponent<T>();
    }

    protected void FixedSteps(int count = 1)
    {
        for (int i = 0; i < count; i++)
            World.Step(Clock.FixedDelta);
    }

    /// <summary>
    /// The distance must stay below the tolerance; one that equals it fails.
    /// </summary>
    protected static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.01f) =>
        Assert.True(Vector3.Distance(expected, actual) < tolerance, $"expected {expected}, found {actual}");
}
