/*
 * Parses a .glb file and gathers the assets made from it in one dictionary, which the local
 * functions of Convert share. Clips are added first. Then Describe walks the tree of nodes to
 * build the template's JSON, and on the way Renderer and MaterialOf add the meshes, materials and
 * textures that the nodes use, so the dictionary is complete only after that walk. This state is
 * local to one call, which matters because Packing uses the same converter from several threads.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using SharpGLTF.Schema2;
using GltfMaterial = SharpGLTF.Schema2.Material;
using GltfMesh = SharpGLTF.Schema2.Mesh;

/// <summary>
/// A model as binary glTF becomes a template of the file's name, with the nodes as child objects, and beside it its meshes
/// ("Knight/Body"), clips ("Knight/Run") and textures. glTF is right-handed: everything is mirrored here, once.
/// </summary>
public sealed class ModelConverter : IConverter
{
    private const string PlainMaterial = "Painted";
    private const string FigureMaterial = "Figure";
    private const string TexturedShader = "Textured";
    private const string ShiningMaterial = "Glow";

    /// <summary>Materials of ours that models may name; see content/common/materials.</summary>
    private static readonly HashSet<string> OwnMaterials =
    [
        PlainMaterial,
        ShiningMaterial,
        "Faceted",
        "Ground",
        "Leaves",
        "Mist",
        "Ice",
        "Grass",
        "Water",
        "Pool",
        "Paved",
    ];

    /// <summary>
    /// The extension comes in lower case, so "Knight.GLB" is accepted too.
    /// </summary>
    public bool Accepts(SourceFile file) => file.Extension == ".glb";

    public IEnumerable<PackedAsset> Convert(SourceFile file)
    {
        ModelRoot model = Read(file.Read());
        var assets = new Dictionary<(string Kind, string Name), PackedAsset>();
        // Nodes with the same mesh and skin share one mesh asset. The skin is part of the key
        // because the bone names and bind poses inside the converted mesh come from it.
        var meshNames = new Dictionary<(GltfMesh, Skin?), string>();
        string prefix = file.AssetName + '/';

        foreach (Animation animation in model.LogicalAnimations)
            Add("clip", prefix + animation.Name, ModelClips.Convert(animation).Write);
        // A lone root that has a mesh isn't taken for the model itself. Like each of several roots
        // it becomes a child, and so keeps its name and position.
        Node[] roots = [.. model.DefaultScene.VisualChildren];
        // A single root node represents the model itself. Its position in the file is ignored.
        JsonObject template = roots is [{ Mesh: null } only]
            ? Describe(only)
            : new() { ["children"] = new JsonArray([.. roots.Select(Describe)]) };
        // These are only there if a lone root became the template. Its scale stays, and so do the
        // poses of its children.
        foreach (string key in (string[])["name", "position", "rotation"])
            template.Remove(key);
        // Insert would fail if "components" were there already. It can't be: Describe adds it only
        // to nodes with a mesh, and a lone root with a mesh was made a child above.
        if (model.LogicalAnimations.Count > 0)
            template.Insert(
                0,
                "components",
                new JsonObject { ["ClipPlayer"] = new JsonObject { ["states"] = States() } }
            );
        assets[("template", file.AssetName)] = new(
            "template",
            file.AssetName,
            JsonSerializer.SerializeToUtf8Bytes(template)
        );
        return assets.Values;

        JsonArray States() =>
            [
                .. model.LogicalAnimations.Select(animation =>
                    (JsonNode)new JsonObject { ["name"] = animation.Name, ["clip"] = prefix + animation.Name }
                ),
            ];

        JsonObject Describe(Node node)
        {
            var item = new JsonObject { ["name"] = node.Name ?? "Node" };
            (Vector3 place, Quaternion turn, Vector3 scale) = Mirrored.Pose(node.LocalTransform);
            // Values that equal the defaults are left out. Pose has rounded them to five digits,
            // so a place of 0.000002 counts as 0 and isn't written.
            if (place != Vector3.Zero)
                item["position"] = new JsonArray(place.x, place.y, place.z);
            if (turn != Quaternion.Identity)
                item["rotation"] = new JsonArray(turn.x, turn.y, turn.z, turn.w);
            if (scale != Vector3.One)
                item["scale"] = new JsonArray(scale.x, scale.y, scale.z);
            if (node.Mesh != null)
                item["components"] = new JsonObject
                {
                    [node.Skin == null ? "MeshRenderer" : "SkinnedMeshRenderer"] = Renderer(node),
                };
            if (node.VisualChildren.Any())
                item["children"] = new JsonArray([.. node.VisualChildren.Select(Describe)]);
            return item;
        }

        JsonObject Renderer(Node node)
        {
            // The first node that uses a mesh gives the asset its name; later ones with the same
            // mesh and skin only refer to it.
            if (!meshNames.TryGetValue((node.Mesh, node.Skin), out string? name))
            {
                name = Free("mesh", prefix + (node.Name ?? node.Mesh.Name ?? "Mesh"));
                meshNames[(node.Mesh, node.Skin)] = name;
                Add("mesh", name, ModelMeshes.Convert(node.Mesh, node.Skin).Write);
            }
            // One material for each primitive, in the order in which ModelMeshes makes the
            // submeshes. A primitive without a material must still yield a name, or the later ones
            // would shift.
            JsonNode[] materials = [.. node.Mesh.Primitives.Select(part => (JsonNode)MaterialOf(part.Material))];
            var renderer = new JsonObject { ["mesh"] = name, ["sharedMaterials"] = new JsonArray(materials) };
            // A custom property of the node, as artists' programs export them.
            if (model.LogicalSkins.Count > 0)
                renderer["hasFlatShadow"] = true;
            // Cloned because a JSON node can have only one parent, and this one belongs to the
            // extras.
            if (node.Extras?["castsShadows"] is { } casts)
                renderer["castsShadows"] = casts.DeepClone();
            return renderer;
        }

        // One skin anywhere in the model is enough to change the plain material to the figure's,
        // for its meshes without a skin as well.
        string MaterialOf(GltfMaterial? material) =>
            OwnMaterialOf(material) is var name && name == PlainMaterial && model.LogicalSkins.Count > 0
                ? FigureMaterial
                : name;

        string OwnMaterialOf(GltfMaterial? material)
        {
            // Without a base colour texture, a name from OwnMaterials is used as it is. Any other
            // material becomes the shining one if its emissive colour isn't black, and the plain
            // one if it is black or missing.
            MaterialChannel? color = material?.FindChannel("BaseColor");
            if (material == null || color?.Texture?.PrimaryImage is not { } image)
                return OwnMaterials.Contains(material?.Name ?? "") ? material!.Name
                    : material?.FindChannel("Emissive")?.Color is { X: +0f, Y: 0f, Z: 0f } or null ? PlainMaterial
                    : ShiningMaterial;
            if (!image.Content.IsPng)
                throw new InvalidDataException($"the texture of {material.Name} is no PNG picture");
            // The index tells apart images of the same name: "Skin" as image 0 of Knight becomes
            // "Knight/Skin0". The material's name is made in the same way.
            string texture = $"{prefix}{image.Name ?? "Texture"}{image.LogicalIndex}";
            string name = $"{prefix}{material.Name ?? "Material"}{material.LogicalIndex}";
            // Set by key, not with Add: several primitives may use the same material, and writing
            // the same texture again must not count as a duplicate.
            assets[("texture", texture)] = new("texture", texture, image.Content.Content.ToArray());
            var values = new JsonObject { ["shader"] = TexturedShader, ["_MainTex"] = texture };
            assets[("material", name)] = new("material", name, JsonSerializer.SerializeToUtf8Bytes(values));
            return name;
        }

        // Finds a name that isn't taken by adding a number from 2 on: if "Knight/Body" exists, the
        // next is "Knight/Body2".
        string Free(string kind, string name)
        {
            string free = name;
            for (int i = 2; assets.ContainsKey((kind, free)); i++)
                free = name + i;
            return free;
        }

        // Two assets of one kind and name are an error here, such as two clips called "Run".
        // Meshes avoid it by asking Free first.
        void Add(string kind, string name, Action<Stream> write)
        {
            var bytes = new MemoryStream();
            write(bytes);
            if (!assets.TryAdd((kind, name), new(kind, name, bytes.ToArray())))
                throw new InvalidDataException($"it has two of {name}");
        }
    }

    private static ModelRoot Read(byte[] bytes)
    {
        // The library's various exceptions become InvalidDataException, which Packing.Convert
        // catches to report the problem with the file's path.
        try
        {
            return ModelRoot.ParseGLB(bytes);
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            throw new InvalidDataException($"it can't be read as binary glTF: {exception.Message}", exception);
        }
    }
}
