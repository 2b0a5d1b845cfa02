/*
 * Turns one model into the bytes of a .glb file. Write makes a writer for a single use, and Build
 * runs the steps in a fixed order: AddParts creates the nodes and meshes and fills joints, then
 * AddSkin and AddMotion refer to those nodes. Places, normals and turns pass through Mirror on
 * their way out, and Fill reverses the triangles to match; these belong together, and changing one
 * alone would turn surfaces inside out or bend limbs the wrong way.
 */
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using Engine;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;
using SharpGLTF.Transforms;
using GltfMaterial = SharpGLTF.Schema2.Material;
using GltfMesh = SharpGLTF.Schema2.Mesh;
using Numerics = System.Numerics;

namespace Art;

/// <summary>
/// Writes a model as binary glTF, which 3D programs can open. That format is right-handed, so x and the winding order
/// of triangles are mirrored. Its vertex colours are linear.
/// </summary>
public sealed class GlbWriter
{
    private readonly Model model;
    private readonly ModelRoot file = ModelRoot.CreateModel();
    /// <summary>
    /// Materials by name, so that meshes with the same material share one entry in the file.
    /// </summary>
    private readonly Dictionary<string, GltfMaterial> materials = [];
    /// <summary>
    /// Nodes by the joint's number in the rig. Entries are null until AddParts reaches them;
    /// without a rig the array is empty.
    /// </summary>
    private readonly Node[] joints;

    /// <summary>The joints that carry vertices, by their numbers in the rig.</summary>
    private readonly int[] bones;

    private GlbWriter(Model model)
    {
        this.model = model;
        joints = new Node[model.Rig?.Joints.Count ?? 0];
        // Points get a node but are left out here, so they have neither a place in the skin nor
        // keys. Without a rig the range is empty and Rig is never touched.
        bones = [.. Enumerable.Range(0, joints.Length).Where(joint => !model.Rig!.Joints[joint].IsPoint)];
    }

    public static byte[] Write(Model model) => new GlbWriter(model).Build();

    private byte[] Build()
    {
        // -1 stands for the model itself, the parent of joints that have none.
        AddParts(file.UseScene(0).CreateNode(model.Name), joint: -1);
        if (bones.Length > 0)
            AddSkin();
        foreach (Motion motion in model.Motions)
            AddMotion(motion);
        return [.. file.WriteGLB()];
    }

    /// <summary>Adds what hangs on a joint, or on the model itself: meshes and further joints.</summary>
    private void AddParts(Node node, int joint)
    {
        // Parts of one name become one mesh. The mark for shadows is set only if none of them
        // throws one; a mixed group goes unmarked.
        foreach (IGrouping<string, Part> part in model.Parts.Where(IsHere).GroupBy(static part => part.Name))
        {
            Node child = node.CreateNode(part.Key);
            child.Mesh = MakeMesh(part);
            if (!part.Any(static one => one.ThrowsShadow))
                child.Extras = new JsonObject { ["castsShadows"] = false };
        }
        for (int i = 0; i < joints.Length; i++)
        {
            Joint next = model.Rig!.Joints[i];
            // Each level searches the whole list for its own children, so the rig need not be
            // sorted.
            if (next.Parent != joint)
                continue;
            joints[i] = node.CreateNode(next.Name);
            // Rest is in the model's space, but a node's place is relative to its parent. For a
            // hand at (0.32, 0.66, 0.06) on an arm at (0.17, 0.76, 0.02) this gives (0.15, -0.1,
            // 0.04), and x is then mirrored to -0.15.
            Vector3 place = joint < 0 ? next.Rest : next.Rest - model.Rig.Joints[joint].Rest;
            joints[i].LocalTransform = new AffineTransform(null, Mirror(next.Turn), Mirror(place));
            AddParts(joints[i], i);
        }

        bool IsHere(Part part) => joint == (part.On == null ? -1 : model.Rig![part.On]);
    }

    private void AddSkin()
    {
        Skin skin = file.CreateSkin();
        // Each matrix takes a vertex from the model's space to that of its joint by subtracting
        // the rest place. The order of bones defines the joint numbers that BonesOf writes into
        // the vertices.
        skin.BindJoints([
            .. bones.Select(bone =>
                (joints[bone], Numerics.Matrix4x4.CreateTranslation(-Mirror(model.Rig!.Joints[bone].Rest)))
            ),
        ]);
        // Meshes without joint numbers are skipped: they hang on their node and follow it rigidly.
        foreach (Node node in file.LogicalNodes.Where(IsSkinned))
            node.Skin = skin;

        static bool IsSkinned(Node node) =>
            node.Mesh?.Primitives.Any(static part => part.VertexAccessors.ContainsKey("JOINTS_0")) == true;
    }

    private GltfMesh MakeMesh(IGrouping<string, Part> parts)
    {
        GltfMesh mesh = file.CreateMesh(parts.Key);
        // A mesh can have only one material per primitive, so the solids are merged by material.
        foreach (IGrouping<string, Part> part in parts.GroupBy(static part => part.Material))
        {
            Solid whole = new Solid().Add([.. part.Select(static one => one.Solid)]);
            MeshPrimitive primitive = mesh.CreatePrimitive();
            primitive.Material = MaterialOf(part.Key);
            Fill(primitive, whole, Materials.HasPictures(part.Key));
        }
        return mesh;
    }

    private void Fill(MeshPrimitive primitive, Solid solid, bool hasPictures)
    {
        Vector3[] normals = solid.Normals();
        // Corners that agree in everything, normal included, are stored once. The dictionary keeps
        // the order of insertion, so an index is also the position in the vertex lists below.
        var known = new OrderedDictionary<(Corner Corner, Vector3 Normal), int>();
        var indices = new int[solid.Corners.Count];
        for (int i = 0; i < indices.Length; i++)
        {
            known.TryAdd((solid.Corners[i], normals[i]), known.Count, out int index);
            // Swaps the second and third corner of each triangle: corners 3, 4, 5 go to slots 3,
            // 5, 4. Corners must come in threes.
            indices[i - i % 3 + (3 - i % 3) % 3] = index;
        }
        Bounds bounds = solid.Bounds;
        Corner[] corners = [.. known.Keys.Select(static key => key.Corner)];

        Add("POSITION", DimensionType.VEC3, corners.Select(static corner => Mirror(corner.Point)));
        Add("NORMAL", DimensionType.VEC3, known.Keys.Select(static key => Mirror(key.Normal)));
        Add("COLOR_0", DimensionType.VEC4, corners.Select(static corner => Linear(corner.Color)));
        if (hasPictures)
            Add("TEXCOORD_0", DimensionType.VEC2, corners.Select(corner => FromAbove(corner.Point, bounds)));
        // One bound corner is enough to give the whole primitive joints; an unbound one among them
        // is then tied fully to joint 0.
        if (Array.Exists(corners, static corner => corner.Bone != null))
        {
            Add("JOINTS_0", new(DimensionType.VEC4, EncodingType.UNSIGNED_BYTE), corners.Select(BonesOf));
            Add("WEIGHTS_0", DimensionType.VEC4, corners.Select(SharesOf));
        }
        Accessor triangles = file.CreateAccessor();
        BufferView view = Store(indices, BufferMode.ELEMENT_ARRAY_BUFFER);
        triangles.SetIndexData(view, 0, indices.Length, IndexEncodingType.UNSIGNED_INT);
        primitive.SetIndexAccessor(triangles);

        void Add<T>(string name, AttributeFormat format, IEnumerable<T> values)
            where T : unmanaged
        {
            Accessor accessor = file.CreateAccessor();
            accessor.SetVertexData(Store<T>([.. values], BufferMode.ARRAY_BUFFER), 0, corners.Length, format);
            primitive.SetVertexAccessor(name, accessor);
        }
    }

    /// <summary>
    /// Copies the raw memory of the values, so the layout of T must match the format given to the
    /// accessor.
    /// </summary>
    private BufferView Store<T>(T[] values, BufferMode use)
        where T : unmanaged => file.UseBufferView(MemoryMarshal.AsBytes<T>(values).ToArray(), 0, null, 0, use);

    /// <summary>
    /// Numbers count within bones, not within the rig, and must fit into a byte. Without a second
    /// bone the first is repeated, with a share of 0 from SharesOf.
    /// </summary>
    private (byte, byte, byte, byte) BonesOf(Corner corner)
    {
        byte first = corner.Bone == null ? (byte)0 : Find(corner.Bone);
        return (first, corner.NextBone == null ? first : Find(corner.NextBone), 0, 0);

        byte Find(string bone) => (byte)Array.IndexOf(bones, model.Rig![bone]);
    }

    /// <summary>
    /// The shares add up to 1: a NextShare of 0.3 gives 0.7 and 0.3.
    /// </summary>
    private static Numerics.Vector4 SharesOf(Corner corner)
    {
        float share = corner.NextBone == null ? 0f : corner.NextShare;
        return new(1f - share, share, 0f, 0f);
    }

    private GltfMaterial MaterialOf(string name)
    {
        if (materials.TryGetValue(name, out GltfMaterial? material))
            return material;
        materials[name] = material = file.CreateMaterial(name);
        material.InitializePBRMetallicRoughness();
        MaterialChannel surface = material.FindChannel("MetallicRoughness")!.Value;
        surface.SetFactor("MetallicFactor", 0f);
        surface.SetFactor("RoughnessFactor", 0.8f);
        if (name == Materials.Glow)
        {
            MaterialChannel light = material.FindChannel("Emissive")!.Value;
            light.Color = Numerics.Vector4.One;
        }
        return material;
    }

    private void AddMotion(Motion motion)
    {
        (float[] times, JointKeys[] keys) = Take.Of(model.Rig!, motion);
        Animation animation = file.CreateAnimation(motion.Name);
        animation.Extras = new JsonObject
        {
            ["wrap"] =
                motion.Loops ? "Loop"
                : motion.Stays ? "Hold"
                : "Once",
            ["frameRate"] = Take.FrameRate,
        };
        foreach (int bone in bones)
        {
            string name = model.Rig!.Joints[bone].Name;
            animation.CreateRotationChannel(joints[bone], Keys(keys[bone].Turns, Mirror), linear: true);
            // Asks whether any motion of the model shifts this bone, not just the current one.
            // Otherwise a bone moved by one clip could keep that place in the next, which would
            // have no key to bring it back. Scales follow the same rule.
            if (model.Motions.Any(other => other.Shifted.Contains(name)))
                animation.CreateTranslationChannel(joints[bone], Keys(keys[bone].Places, Mirror), linear: true);
            if (model.Motions.Any(other => other.Scaled.Contains(name)))
                animation.CreateScaleChannel(
                    joints[bone],
                    Keys(keys[bone].Scales, static scale => new Numerics.Vector3(scale.x, scale.y, scale.z)),
                    linear: true
                );
        }

        // One key is enough for what never changes.
        Dictionary<float, TGltf> Keys<T, TGltf>(T[] values, Func<T, TGltf> convert)
            where T : IEquatable<T> =>
            Array.TrueForAll(values, value => value.Equals(values[0]))
                ? new() { [0f] = convert(values[0]) }
                : times.Zip(values.Select(convert)).ToDictionary();
    }

    private static Numerics.Vector3 Mirror(Vector3 place) => new(-place.x, place.y, place.z);

    /// <summary>
    /// Mirroring x keeps turns about the x axis and reverses those about y and z.
    /// </summary>
    private static Numerics.Quaternion Mirror(Quaternion turn) => new(turn.x, -turn.y, -turn.z, turn.w);

    /// <summary>A place on a texture that covers everything from above.</summary>
    private static Numerics.Vector2 FromAbove(Vector3 point, Bounds bounds) =>
        new(
            Mathf.InverseLerp(bounds.Min.x, bounds.Max.x, point.x),
            Mathf.InverseLerp(bounds.Max.z, bounds.Min.z, point.z)
        );

    /// <summary>
    /// Alpha is a share and not a brightness, so it stays as it is.
    /// </summary>
    private static Numerics.Vector4 Linear(Color color) =>
        new(Linear(color.r), Linear(color.g), Linear(color.b), color.a);

    /// <summary>
    /// The standard sRGB curve, with its straight piece near black: 0.5 becomes about 0.214.
    /// </summary>
    private static float Linear(float shown) =>
        shown <= 0.04045f ? shown / 12.92f : Mathf.Pow((shown + 0.055f) / 1.055f, 2.4f);
}
