/*
 * Teaches the asset store to turn files into shaders, textures, meshes and materials, with a
 * fallback for each kind. Register is the only entry; the store calls the readers later. Materials
 * are the involved case: ReadMaterial finds the shader first, then Set and ReadValue use the
 * shader's declared properties to decide how each JSON value is read. Errors in the data travel up
 * as DataException, gaining the name of the property on the way.
 */
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>Registers the readers of textures, meshes, shaders and materials.</summary>
internal static class GraphicsAssets
{
    /// <summary>
    /// Each kind gets a reader and a function that supplies the fallback. Shaders, textures and
    /// meshes share one fallback object per kind, while a material gets a new one that keeps the
    /// name asked for.
    /// </summary>
    public static void Register(Assets assets)
    {
        assets.Register("shader", ReadShader, static _ => Shader.Missing);
        assets.Register("texture", ReadTexture, static _ => MissingTexture);
        assets.Register(
            "mesh",
            file => Mesh.Read(new MemoryStream(file.ReadBytes()), file.Name),
            static _ => MissingMesh
        );
        assets.Register("material", file => ReadMaterial(file, assets), static name => new(Shader.Missing, name));
    }

    /// <summary>
    /// Made once and shared by all who get it, so a change to it would show everywhere.
    /// </summary>
    private static Texture MissingTexture { get; } = MakeMissingTexture();

    private static Mesh MissingMesh { get; } = MakeMissingMesh();

    private static Shader ReadShader(AssetFile file) =>
        ShaderReader.Read(file.Name, Encoding.UTF8.GetString(file.ReadBytes()));

    /// <summary>Reads only the size; the back end decodes the pixels.</summary>
    private static Texture ReadTexture(AssetFile file)
    {
        // The file's bytes are kept as they are, still compressed; only width and height are taken
        // from them here.
        byte[] png = file.ReadBytes();
        (int width, int height) = PngSize.Read(png);
        return new(file.Name, width, height) { Encoded = png };
    }

    /// <summary>
    /// <c>{ "shader": "Textured", "queue": 3010, "_Color": "#FF8000", "_Rim": 0.5, "_MainTex": "grass" }</c>
    /// </summary>
    private static Material ReadMaterial(AssetFile file, Assets assets) =>
        assets.ReadJson(
            file,
            json =>
            {
                var reader = new DataReader(assets.FindForData);
                // Found before the loop, because the shader's declarations give the other values
                // their types. So "shader" may stand anywhere in the file. If it is absent or not
                // a string, reading stops.
                Shader shader =
                    json.TryGetProperty("shader", out JsonElement name) && name.ValueKind == JsonValueKind.String
                        ? assets.Find<Shader>(name.GetString()!)!
                        : throw new DataException("a material needs a \"shader\"");
                var material = new Material(shader, file.Name);
                foreach (JsonProperty property in json.EnumerateObject())
                    Set(material, property, reader);
                return material;
            }
        );

    /// <summary>
    /// Sorts the names into three cases: "queue" sets the drawing order, "shader" is skipped
    /// because it was handled before, and the rest become shader values. In the example above, 3010
    /// goes to RenderQueue and 0.5 to _Rim.
    /// </summary>
    private static void Set(Material material, JsonProperty property, DataReader reader)
    {
        try
        {
            if (property.Name == "queue")
                material.RenderQueue = reader.Read<int>(property.Value);
            else if (property.Name != "shader")
                material.Values.Set(property.Name, ReadValue(material.Shader, property, reader));
        }
        catch (DataException exception)
        {
            // Adds the property's name and rethrows the same exception, so that the report tells
            // which entry was wrong.
            exception.AddField(property.Name);
            throw;
        }
    }

    private static ShaderValue ReadValue(Shader shader, JsonProperty property, DataReader reader)
    {
        // Comes before the lookup: names with this suffix are read as four numbers without having
        // to be declared by the shader.
        if (property.Name.EndsWith(Shader.AreaSuffix))
            return new(reader.Read<Vector4>(property.Value));
        // A misspelt name fails here instead of being ignored.
        if (!shader.Properties.TryGetValue(property.Name, out ShaderProperty? declared))
            throw new DataException($"the shader {shader} has no such property");
        // The declared kind decides, not the look of the JSON value. Keywords are stored as
        // numbers, true as 1 and false as 0; kinds not listed are read as a single number.
        return declared.Kind switch
        {
            ShaderPropertyKind.Texture => new(ForSurface(reader.Read<Texture?>(property.Value), shader)),
            ShaderPropertyKind.Color => new(reader.Read<Color>(property.Value)),
            ShaderPropertyKind.Vector => new(reader.Read<Vector4>(property.Value)),
            ShaderPropertyKind.Keyword => new(reader.Read<bool>(property.Value) ? 1f : 0f),
            _ => new(reader.Read<float>(property.Value)),
        };
    }

    /// <summary>Surfaces of the world repeat their textures and need mipmaps; widgets and particles don't.</summary>
    private static Texture? ForSurface(Texture? texture, Shader shader)
    {
        // Sets this on the texture itself, so other materials that use the same object get it too.
        // Null stays null.
        if (texture != null && shader.Kind == ShaderKind.Surface)
            (texture.Wrap, texture.HasMipmaps) = (TextureWrap.Repeat, true);
        return texture;
    }

    private static Texture MakeMissingTexture()
    {
        var texture = new Texture("Missing", 2, 2) { Filter = TextureFilter.Point, Wrap = TextureWrap.Repeat };
        // Four pixels of four bytes each. Equal ones lie diagonally, so the repeated texture forms
        // a checkerboard, and point filtering keeps its edges sharp.
        texture.SetPixels([255, 0, 153, 255, 40, 40, 40, 255, 40, 40, 40, 255, 255, 0, 153, 255]);
        return texture;
    }

    /// <summary>A double pyramid.</summary>
    private static Mesh MakeMissingMesh()
    {
        // Corners 0 to 3 form a ring at height 0.5, 4 is the tip at height 1 and 5 the one at 0,
        // so the shape stands on its origin.
        Vector3[] corners =
        [
            new(0.5f, 0.5f, 0f),
            new(0f, 0.5f, -0.5f),
            new(-0.5f, 0.5f, 0f),
            new(0f, 0.5f, 0.5f),
            new(0f, 1f, 0f),
            new(0f, 0f, 0f),
        ];
        // Eight triangles make 24 indices, the count that the submesh must state. The lower four
        // run along the ring's edges in reverse, as in 0, 1, 4 against 1, 0, 5, so that all face
        // outwards alike.
        var mesh = new Mesh("Missing")
        {
            VertexCount = corners.Length,
            Positions = corners,
            Indices = [0, 1, 4, 1, 2, 4, 2, 3, 4, 3, 0, 4, 1, 0, 5, 2, 1, 5, 3, 2, 5, 0, 3, 5],
            SubMeshes = [new(0, 24)],
        };
        // Needs the positions, so it comes after they are set.
        mesh.FindBounds();
        return mesh;
    }
}
