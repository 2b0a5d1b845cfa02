/*
 * Checks which bone matrices a skinned mesh hands to the renderer, and where its bounding box
 * lies. The constructor puts a body beside the Dancer's bones and adds a camera, as Shown renders
 * a frame and reads the draw list of the only view. MeshFor makes meshes that differ just in their
 * bone names.
 */
using Engine;

public class SkinnedMeshRendererTests : WorldTest
{
    private readonly Dancer dancer;
    private readonly SkinnedMeshRenderer body;

    public SkinnedMeshRendererTests()
    {
        dancer = Dancer.Create();
        body = Dancer.AddBone(dancer.SceneObject, "Body").AddComponent<SkinnedMeshRenderer>();
        body.SharedMaterials = [new Material(new Shader("Plain"))];
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new(0f, 0f, -10f);
    }

    /// <summary>
    /// With identity bind poses, a bone's matrix takes the mesh's origin straight to the position
    /// of that bone, which Shown relies on.
    /// </summary>
    private static Mesh MeshFor(params string[] bones) =>
        new("Dress")
        {
            BoneNames = bones,
            BindPoses = [.. bones.Select(_ => Matrix4x4.Identity)],
            SubMeshes = [new(0, 3), new(3, 3)],
            Bounds = new(Vector3.Zero, Vector3.One),
        };

    /// <summary>Returns the position to which each bone moves the mesh's origin.</summary>
    private Vector3[] Shown()
    {
        World.Step();
        World.Graphics.RenderCameras();
        DrawList pieces = World.Graphics.Views.Single().Pieces;
        DrawItem[] items = [.. pieces.Items.ToArray().Where(item => item.Mesh == body.Mesh)];
        Assert.Equal([0, 1], items.Select(item => item.SubMesh).Order());
        // The two submeshes must share one run of bones, so reading the run of the first item is
        // enough.
        Assert.Equal(items[0].FirstBone, items[1].FirstBone);
        return
        [
            .. pieces
                .Bones.Slice(items[0].FirstBone, items[0].BoneCount)
                .ToArray()
                .Select(bone => bone.TransformPoint(Vector3.Zero)),
        ];
    }

    [Fact]
    public void A_mesh_finds_its_bones_by_name_and_again_after_a_change_of_dress_or_skeleton()
    {
        dancer.Hips.LocalPosition = new(1f, 0f, 0f);
        dancer.Hips.GetChild(0).LocalPosition = new(0f, 1f, 0f);
        body.Mesh = MeshFor("Hand", "Hips");
        // The results follow the order of the mesh's bone names, not the hierarchy. Hand comes
        // first, at the hips' x plus its own y.
        Assert.Equal([new(1f, 1f, 0f), new(1f, 0f, 0f)], Shown());

        body.Mesh = MeshFor("Hips", "Tail");
        // No bone is called Tail yet, so its place gives zero until one is added below. The mesh
        // isn't set again for that.
        Assert.Equal([new(1f, 0f, 0f), Vector3.Zero], Shown());
        Dancer.AddBone(dancer.Hips.SceneObject, "Tail").Transform.LocalPosition = new(0f, 0f, 2f);
        Assert.Equal([new(1f, 0f, 0f), new(1f, 0f, 2f)], Shown());

        // Bones that are set directly go before the names: the second place now follows Hand,
        // although the mesh calls it Tail.
        body.Bones = [dancer.Hips, dancer.Hips.GetChild(0)];
        Assert.Equal([new(1f, 0f, 0f), new(1f, 1f, 0f)], Shown());
    }

    [Fact]
    public void Its_box_can_be_set_and_moves_with_the_object()
    {
        body.Mesh = MeshFor("Hips");
        // Replaces the box of the mesh. The body is a child of the figure, so moving the figure
        // shifts the centre by 3 and keeps the size.
        body.LocalBounds = new(Vector3.Zero, new(0.5f, 0.5f, 1f));
        dancer.Transform.Position = new(3f, 0f, 0f);
        Assert.Equal(new(new(3f, 0f, 0f), new(0.5f, 0.5f, 1f)), body.Bounds);
    }
}
