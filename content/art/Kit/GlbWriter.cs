using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace Art;

/// <summary>
/// Writes a model as binary glTF, which 3D programs can open. That format is right-handed, so x and the winding order
/// of triangles are mirrored. Its vertex colours are linear.
/// </summary>
public sealed class GlbWriter
{
    private const int Float = 5126;
    private const int UnsignedInt = 5125;
    private const int UnsignedByte = 5121;

    private readonly MemoryStream data = new();
    private readonly JsonArray views = [];
    private readonly JsonArray accessors = [];
    private readonly JsonArray nodes = [];
    private readonly JsonArray meshes = [];
    private readonly JsonArray materials = [];
    private readonly JsonArray skins = [];
    private readonly JsonArray animations = [];
    private readonly Dictionary<string, int> materialIndex = [];

    public static byte[] Write(Model model) => new GlbWriter().Build(model);

    private byte[] Build(Model model)
    {
        var root = new JsonObject { ["name"] = model.Name };
        nodes.Add(root);
        int[] joints = model.Rig is null ? [] : AddJoints(model.Rig);
        List<int> bones = model.Rig is null
            ? []
            : [.. Enumerable.Range(0, joints.Length).Where(i => !model.Rig.Joints[i].IsPoint)];
        if (model.Rig is not null)
            AddSkin(model.Rig, joints, bones);
        foreach (IGrouping<(string Name, string? On), Part> part in model.Parts.GroupBy(part => (part.Name, part.On)))
        {
            var node = new JsonObject
            {
                ["name"] = part.Key.Name,
                ["mesh"] = AddMesh(part.Key.Name, part, model, bones),
            };
            if (!part.Any(static one => one.ThrowsShadow))
                node["extras"] = new JsonObject { ["castsShadows"] = false };
            if (part.Any(IsSkinned))
                node["skin"] = 0;
            int index = nodes.Count;
            nodes.Add(node);
            Child(part.Key.On is null ? 0 : joints[model.Rig![part.Key.On]], index);
        }
        if (model.Rig is not null)
        {
            for (int i = 0; i < joints.Length; i++)
                Child(model.Rig.Joints[i].Parent < 0 ? 0 : joints[model.Rig.Joints[i].Parent], joints[i]);
            foreach (Motion motion in model.Motions)
                AddMotion(model, motion, joints);
        }
        return Pack();
    }

    private static bool IsSkinned(Part part) => part.Solid.Corners.Any(static corner => corner.Bone is not null);

    private int[] AddJoints(Rig rig)
    {
        var places = new int[rig.Joints.Count];
        for (int i = 0; i < places.Length; i++)
        {
            Joint joint = rig.Joints[i];
            Vector3 place = joint.Parent < 0 ? joint.Rest : joint.Rest - rig.Joints[joint.Parent].Rest;
            places[i] = nodes.Count;
            nodes.Add(
                new JsonObject
                {
                    ["name"] = joint.Name,
                    ["translation"] = new JsonArray(-place.x, place.y, place.z),
                    ["rotation"] = new JsonArray(joint.Turn.x, -joint.Turn.y, -joint.Turn.z, joint.Turn.w),
                }
            );
        }
        return places;
    }

    private void AddSkin(Rig rig, int[] joints, List<int> bones)
    {
        if (bones.Count == 0)
            return;
        var inverse = new float[bones.Count * 16];
        for (int i = 0; i < bones.Count; i++)
        {
            Vector3 rest = rig.Joints[bones[i]].Rest;
            float[] matrix = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, rest.x, -rest.y, -rest.z, 1];
            matrix.CopyTo(inverse, i * 16);
        }
        skins.Add(
            new JsonObject
            {
                ["joints"] = new JsonArray([.. bones.Select(bone => (JsonNode)joints[bone])]),
                ["inverseBindMatrices"] = Accessor<float>(inverse, Float, "MAT4", bones.Count),
            }
        );
    }

    private int AddMesh(string name, IEnumerable<Part> parts, Model model, List<int> bones)
    {
        var primitives = new JsonArray();
        foreach (IGrouping<string, Part> one in parts.GroupBy(part => part.Material))
        {
            var whole = new Solid();
            foreach (Part part in one)
                whole.Add(part.Solid);
            primitives.Add(AddPrimitive(whole, one.Key, model.Rig, bones));
        }
        meshes.Add(new JsonObject { ["name"] = name, ["primitives"] = primitives });
        return meshes.Count - 1;
    }

    private JsonObject AddPrimitive(Solid solid, string material, Rig? rig, List<int> bones)
    {
        Vector3[] normals = solid.Normals();
        var known = new Dictionary<(Corner, Vector3), int>();
        var indices = new int[solid.Corners.Count];
        var points = new List<float>();
        var directions = new List<float>();
        var colors = new List<float>();
        var carriers = new List<byte>();
        var shares = new List<float>();
        var places = new List<float>();
        Bounds bounds = solid.Bounds;
        bool skinned = solid.Corners.Any(static corner => corner.Bone is not null);
        for (int i = 0; i < indices.Length; i++)
        {
            Corner corner = solid.Corners[i];
            Vector3 normal = normals[i];
            if (!known.TryGetValue((corner, normal), out int index))
            {
                known[(corner, normal)] = index = known.Count;
                points.AddRange([-corner.Point.x, corner.Point.y, corner.Point.z]);
                directions.AddRange([-normal.x, normal.y, normal.z]);
                colors.AddRange([
                    Linear(corner.Color.r),
                    Linear(corner.Color.g),
                    Linear(corner.Color.b),
                    corner.Color.a,
                ]);
                places.Add(Mathf.InverseLerp(bounds.Min.x, bounds.Max.x, corner.Point.x));
                places.Add(Mathf.InverseLerp(bounds.Max.z, bounds.Min.z, corner.Point.z));
                if (skinned)
                {
                    string first = corner.Bone ?? rig!.Joints[bones[0]].Name;
                    carriers.AddRange([Bone(first), Bone(corner.NextBone ?? first), 0, 0]);
                    float share = corner.NextBone is null ? 0f : corner.NextShare;
                    shares.AddRange([1f - share, share, 0f, 0f]);
                }
            }
            indices[i - i % 3 + (3 - i % 3) % 3] = index;
        }
        int count = known.Count;
        var attributes = new JsonObject
        {
            ["POSITION"] = Accessor<float>([.. points], Float, "VEC3", count, bounds: 3),
            ["NORMAL"] = Accessor<float>([.. directions], Float, "VEC3", count),
            ["COLOR_0"] = Accessor<float>([.. colors], Float, "VEC4", count),
        };
        if (Materials.HasPictures(material))
            attributes["TEXCOORD_0"] = Accessor<float>([.. places], Float, "VEC2", count);
        if (skinned)
        {
            attributes["JOINTS_0"] = Accessor<byte>([.. carriers], UnsignedByte, "VEC4", count);
            attributes["WEIGHTS_0"] = Accessor<float>([.. shares], Float, "VEC4", count);
        }
        return new()
        {
            ["attributes"] = attributes,
            ["indices"] = Accessor<int>(indices, UnsignedInt, "SCALAR", indices.Length),
            ["material"] = MaterialOf(material),
        };

        byte Bone(string name) => (byte)bones.IndexOf(rig![name]);
    }

    private int MaterialOf(string name)
    {
        if (!materialIndex.TryGetValue(name, out int index))
        {
            materialIndex[name] = index = materials.Count;
            var material = new JsonObject
            {
                ["name"] = name,
                ["pbrMetallicRoughness"] = new JsonObject { ["metallicFactor"] = 0f, ["roughnessFactor"] = 0.8f },
            };
            if (name == Materials.Glow)
                material["emissiveFactor"] = new JsonArray(1f, 1f, 1f);
            materials.Add(material);
        }
        return index;
    }

    private void AddMotion(Model model, Motion motion, int[] joints)
    {
        (float[] times, JointKeys[] keys) = Take.Of(model.Rig!, motion);
        int input = Accessor<float>(times, Float, "SCALAR", times.Length, bounds: 1);
        int atStart = Accessor<float>([0f], Float, "SCALAR", 1, bounds: 1);
        HashSet<string> scaled = [.. model.Motions.SelectMany(static other => other.Scaled)];
        var channels = new JsonArray();
        var samplers = new JsonArray();
        for (int i = 0; i < joints.Length; i++)
        {
            JointKeys joint = keys[i];
            if (model.Rig!.Joints[i].IsPoint)
                continue;
            Channel(i, "rotation", "VEC4", joint.Turns, static turn => [turn.x, -turn.y, -turn.z, turn.w]);
            if (model.Motions.Any(other => other.Shifted.Contains(model.Rig.Joints[i].Name)))
                Channel(i, "translation", "VEC3", joint.Places, static place => [-place.x, place.y, place.z]);
            if (scaled.Contains(model.Rig.Joints[i].Name))
                Channel(i, "scale", "VEC3", joint.Scales, static scale => [scale.x, scale.y, scale.z]);
        }
        animations.Add(
            new JsonObject
            {
                ["name"] = motion.Name,
                ["channels"] = channels,
                ["samplers"] = samplers,
                ["extras"] = new JsonObject
                {
                    ["wrap"] =
                        motion.Loops ? "Loop"
                        : motion.Stays ? "Hold"
                        : "Once",
                    ["frameRate"] = Take.FrameRate,
                },
            }
        );

        void Channel<T>(int joint, string path, string type, T[] values, Func<T, float[]> write)
            where T : IEquatable<T>
        {
            bool still = values.All(value => value.Equals(values[0]));
            T[] used = still ? [values[0]] : values;
            int output = Accessor<float>([.. used.SelectMany(write)], Float, type, used.Length);
            samplers.Add(
                new JsonObject
                {
                    ["input"] = still ? atStart : input,
                    ["output"] = output,
                    ["interpolation"] = "LINEAR",
                }
            );
            channels.Add(
                new JsonObject
                {
                    ["sampler"] = samplers.Count - 1,
                    ["target"] = new JsonObject { ["node"] = joints[joint], ["path"] = path },
                }
            );
        }
    }

    private void Child(int parent, int child)
    {
        JsonNode node = nodes[parent]!;
        if (node["children"] is not JsonArray children)
            node["children"] = children = [];
        children.Add(child);
    }

    private int Accessor<T>(T[] values, int component, string type, int count, int bounds = 0)
        where T : unmanaged
    {
        while (data.Length % 4 != 0)
            data.WriteByte(0);
        ReadOnlySpan<byte> bytes = MemoryMarshal.AsBytes<T>(values);
        views.Add(
            new JsonObject
            {
                ["buffer"] = 0,
                ["byteOffset"] = data.Length,
                ["byteLength"] = bytes.Length,
            }
        );
        data.Write(bytes);
        var accessor = new JsonObject
        {
            ["bufferView"] = views.Count - 1,
            ["componentType"] = component,
            ["count"] = count,
            ["type"] = type,
        };
        if (bounds > 0 && values is float[] numbers)
        {
            accessor["min"] = Extreme(numbers, bounds, static part => part.Min());
            accessor["max"] = Extreme(numbers, bounds, static part => part.Max());
        }
        accessors.Add(accessor);
        return accessors.Count - 1;
    }

    private static JsonArray Extreme(float[] numbers, int width, Func<IEnumerable<float>, float> pick) =>
        [.. Enumerable.Range(0, width).Select(axis => (JsonNode)pick(numbers.Where((_, i) => i % width == axis)))];

    private byte[] Pack()
    {
        while (data.Length % 4 != 0)
            data.WriteByte(0);
        var document = new JsonObject
        {
            ["asset"] = new JsonObject { ["version"] = "2.0" },
            ["scene"] = 0,
            ["scenes"] = new JsonArray(new JsonObject { ["nodes"] = new JsonArray(0) }),
            ["nodes"] = nodes,
            ["meshes"] = meshes,
            ["materials"] = materials,
            ["accessors"] = accessors,
            ["bufferViews"] = views,
            ["buffers"] = new JsonArray(new JsonObject { ["byteLength"] = data.Length }),
        };
        if (skins.Count > 0)
            document["skins"] = skins;
        if (animations.Count > 0)
            document["animations"] = animations;
        byte[] text = JsonSerializer.SerializeToUtf8Bytes(document);
        int padding = (4 - text.Length % 4) % 4;

        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        writer.Write("glTF"u8);
        writer.Write(2);
        writer.Write((int)(28 + text.Length + padding + data.Length));
        writer.Write(text.Length + padding);
        writer.Write("JSON"u8);
        writer.Write(text);
        writer.Write("   "u8[..padding]);
        writer.Write((int)data.Length);
        writer.Write("BIN\0"u8);
        writer.Write(data.GetBuffer(), 0, (int)data.Length);
        return file.ToArray();
    }

    private static float Linear(float shown) =>
        shown <= 0.04045f ? shown / 12.92f : Mathf.Pow((shown + 0.055f) / 1.055f, 2.4f);
}
