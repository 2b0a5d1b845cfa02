/*
 * Checks that SolidWalls makes box colliders of the engine stop figures that are moved by
 * KvCharacterMoveAgent. Each test puts a fence under the common parent, adds SolidWalls to that
 * parent and then sends figures north at chosen x positions through IsClosed. The fences have to
 * exist before SolidWalls is added, as both tests do it in that order.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Walls that are made of the engine's colliders.</summary>
public sealed class SolidWallsTests : MoveAgentTest
{
    private readonly SceneObject walls;

    public SolidWallsTests() => walls = new("Walls");

    private SceneObject AddFence(Vector3 center)
    {
        var fence = new SceneObject("Fence");
        fence.Transform.SetParent(walls.Transform);
        fence.Transform.LocalPosition = new(0f, 0f, 2f);
        // The quarter turn lays the box's long side, 8 along its own z, along the world's x. A
        // centre of 4 along z therefore makes a wall from x = 0 to 8 at z = 2: 1 and 7 are closed,
        // -1 and 9 are open.
        fence.Transform.LocalEulerAngles = new(0f, 90f, 0f);
        var box = fence.AddComponent<BoxCollider>();
        (box.Center, box.Size) = (center, new(0.4f, 3f, 8f));
        return fence;
    }

    /// <summary>Whether the fence stops a figure that walks north.</summary>
    private static bool IsClosed(int x)
    {
        KvCharacterMoveAgent agent = AddFigure<KvCharacterMoveAgent>(x);
        // Forty steps of 0.1 carry a free figure 4 units, well past the fence at z = 2.
        for (int i = 0; i < 40; i++)
            agent.Move(new(0, 0, 0.1f));
        float z = PlaceOf(agent).Z;
        // Removed at once, so that the next figure at the same x does not meet this one.
        agent.SceneObject.DestroyNow();
        return z < 2f;
    }

    [Theory]
    [InlineData(0f, -3, 3)]
    [InlineData(4f, 1, 7)]
    [InlineData(-12f, -15, -9)]
    public void A_wall_is_solid_at_both_ends_wherever_its_middle_is(float along, int left, int right)
    {
        AddFence(new(0f, 1f, along));
        walls.AddComponent<SolidWalls>();
        Assert.Equal((true, true), (IsClosed(left), IsClosed(right)));
        Assert.Equal((false, false), (IsClosed(left - 2), IsClosed(right + 2)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Walls_that_appear_during_a_fight_are_solid_from_then_on(bool areAllHidden)
    {
        SceneObject hidden = AddFence(default);
        // Hides either the fence alone or the parent that carries SolidWalls itself, which then
        // begins inactive.
        if (areAllHidden)
            hidden = walls;
        hidden.SetActive(false);
        walls.AddComponent<SolidWalls>();
        KvPhysicsManager.instance.Init();
        Assert.False(IsClosed(0));
        hidden.SetActive(true);
        Assert.True(IsClosed(0));
        hidden.SetActive(false);
        Assert.False(IsClosed(0));
    }
}
