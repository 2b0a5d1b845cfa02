/*
 * Pins how KvTransform, the fixed-point transform of the simulation, relates to its parent, to
 * template data and to the engine transform that displays it. The constructor builds a root and a
 * child object, each with a KvTransform, and xUnit makes a new pair for each test. Several tests
 * set values on the root and read the outcome on the child, whose getters and setters do not
 * mirror each other. The display tests advance the world with World.Step, since the engine
 * transform catches up only then.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

public class KvTransformTests : WorldTest
{
    private readonly KvTransform root;
    private readonly KvTransform child;

    public KvTransformTests()
    {
        root = new SceneObject("Root").AddComponent<KvTransform>();
        var below = new SceneObject("Child");
        // The object gets its parent before its KvTransform is added, so the component starts out
        // as a child.
        below.Transform.SetParent(root.Transform);
        child = below.AddComponent<KvTransform>();
    }

    /// <summary>
    /// Repeats one Rotate of a root, including the normalising. Fixed-point rounding depends on the
    /// order of the operations, and the test compares for exact equality.
    /// </summary>
    private static LQuaternion Turned(LQuaternion by, LQuaternion rotation)
    {
        LQuaternion turned = rotation * by;
        turned.Normalize();
        return turned;
    }

    [Fact]
    public void Begins_where_its_object_is_unless_data_says_otherwise()
    {
        // Registers the types of the assembly, so that the template can name the component
        // "KvTransform".
        World.Types.Add(typeof(KvTransform).Assembly);
        KvTransform Make(string data) =>
            Template
                .Read(
                    World,
                    $$"""{ "position": [1.5, 0, -2], "scale": 2, "components": { "KvTransform": { {{data}} } } }"""
                )
                .Copy()
                .GetComponent<KvTransform>()!;

        KvTransform placed = Make("");
        Assert.Equal(new LVector3(1.5, 0, -2), placed.position);
        Assert.Equal(new LVector3(2, 2, 2), placed.globalScale);
        Assert.Equal(LQuaternion.identity, placed.rotation);
        // With "_serialized" set, the component's own values win over the object's position of
        // 1.5, 0, -2. The rotation is half a turn about y, so forward becomes back.
        KvTransform authored = Make(
            """ "_serialized": true, "_position": [7, 0.0001, 0], "_rotation": [0, 1, 0, 0] """
        );
        Assert.Equal(LVector3.FromRaw(70000, 1, 0), authored.position);
        Assert.Equal(LVector3.back, authored.forward);
    }

    [Fact]
    public void What_is_attached_moves_with_its_parent()
    {
        root.position = new(10, 0, 0);
        root.rotation = LQuaternion.Euler(0, 90, 0);
        root.globalScale = new(2, 2, 2);
        child.Identity();
        child.Translate(LVector3.forward);

        // The child keeps its global scale.
        Assert.Equal(LVector3.one, child.globalScale);
        // The scale relative to the parent makes up for the root's 2: 2 * 0.5 = 1.
        Assert.Equal(LVector3.one * LFloat.half, child.scale);
        // The child's offset is turned by the root but not scaled: it is 1 long, not 2.
        Assert.Equal(root.position + root.rotation * LVector3.forward, child.position);
        Assert.Equal(root.rotation, child.rotation);

        // Once the parent is destroyed, the child no longer reports a place derived from it and
        // reads zero.
        root.SceneObject.Destroy();
        Assert.Equal(LVector3.zero, child.position);
    }

    [Fact]
    public void Turns_add_up_on_a_root_only()
    {
        var angles = new LVector3(0, 30, 0);
        LQuaternion turn = LQuaternion.Euler(angles);
        root.rotation = LQuaternion.Euler(0, 45, 0);
        child.Identity();
        child.Rotate(angles);
        child.Rotate(angles);
        // Two calls on a child leave a single turn of 30 degrees: the second replaces the first
        // rather than adding to it.
        Assert.Equal(root.rotation * turn, child.rotation);

        LQuaternion before = root.rotation;
        root.Rotate(angles);
        root.Rotate(angles);
        Assert.Equal(Turned(turn, Turned(turn, before)), root.rotation);
    }

    [Fact]
    public void Values_of_the_world_arent_converted_for_a_child()
    {
        root.position = new(10, 0, 0);
        // The setter takes an offset from the parent while the getter answers in world space, so 3
        // reads back as 10 + 3 = 13. The assigned rotation does not show in the getter, which
        // still gives the root's identity.
        child.position = new(3, 0, 0);
        child.rotation = LQuaternion.Euler(0, 90, 0);
        Assert.Equal(new LVector3(13, 0, 0), child.position);
        Assert.Equal(LQuaternion.identity, child.rotation);

        // Translate has no effect on a transform without a parent.
        root.Translate(LVector3.one);
        Assert.Equal(new LVector3(10, 0, 0), root.position);
    }

    [Fact]
    public void Goes_round_a_point()
    {
        root.position = new(3, 0, 0);
        // The offset from the pivot, (2, 0, 0), turns into (0, 0, -2), and the pivot's x of 1 is
        // added back. Rounding calls for a tolerance.
        root.RotateAround(new(1, 0, 0), LVector3.up, 90);
        Assert.True((root.position - new LVector3(1, 0, -2)).magnitude < 0.01f);
        Assert.True((root.forward - LVector3.right).magnitude < 0.01f);
        root.LookAt(new LVector3(1, 0, 7));
        Assert.True((root.forward - LVector3.forward).magnitude < 0.01f);
    }

    [Fact]
    public void The_display_follows_in_three_frames()
    {
        World.Step();
        root.position = new(3, 0, 0);
        // Building the array steps the world three times, because the selector runs once per
        // element and in order.
        float[] shown =
        [
            .. Enumerable
                .Range(0, 3)
                .Select(_ =>
                {
                    World.Step();
                    return root.Transform.Position.x;
                }),
        ];
        Assert.Equal([1f, 2f, 3f], shown.Select(x => MathF.Round(x, 4)));

        // Towards the origin each frame covers a third of what is left.
        root.position = LVector3.zero;
        World.Step();
        World.Step();
        // From 3 the display goes to 2 and then to 4/3, unlike the even steps of 1 on the way out.
        Assert.Equal(4f / 3f, root.Transform.Position.x, 4);
    }

    [Fact]
    public void The_display_can_follow_at_once_or_not_at_all()
    {
        root.IsInterpolate = false;
        root.position = new(3, 1, 0);
        root.rotation = new(0, 1, 0, 0);
        root.scale = new(2, 1, 1);
        World.Step();
        Assert.Equal(new Vector3(3f, 1f, 0f), root.Transform.Position);
        Assert.Equal(new Vector3(2f, 1f, 1f), root.Transform.LocalScale);
        Assert.True(root.Transform.Forward == Vector3.Back);

        // Only the simulated position changes from here on; the display keeps its old place.
        root.canSetPostion = false;
        root.position = LVector3.zero;
        World.Step();
        Assert.Equal(new Vector3(3f, 1f, 0f), root.Transform.Position);
    }
}
