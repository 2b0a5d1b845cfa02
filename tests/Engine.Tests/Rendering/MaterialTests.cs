/*
 * Checks how shader and material files are read and how renderers come to own their materials. The
 * shader tests pass text straight to the reader; the material test registers the shader, then
 * loads materials from a pack through the world's assets. Mistakes in a shader throw, while a bad
 * material is logged and gets the missing shader.
 */
using Engine;

public class MaterialTests : PackTest
{
    /// <summary>
    /// Settings stand before the first line of dashes, surface code after it, and vertex code after
    /// the second. A # starts a comment, also behind a value.
    /// </summary>
    private const string Moss = """
        # A comment
        kind surface
        queue transparent+5
        blend alpha
        depth test
        sides both
        tag RenderType Moss
        color _Color 1 0.5 0 1
        float _Glow 0.25 # how strong
        texture _MainTex
        keyword _GRAY
        ---
        void surface(inout Surface s) { }
        --- vertex
        void vertex(inout Vertex v) { }
        """;

    [Fact]
    public void A_shader_file_says_how_to_draw_and_what_materials_can_set()
    {
        Shader shader = ShaderReader.Read("Moss", Moss);
        // The queue is transparent, 3000, plus 5. "depth test" alone means testing without
        // writing.
        Assert.Equal((ShaderKind.Surface, BlendMode.Alpha, 3005), (shader.Kind, shader.Blend, shader.RenderQueue));
        Assert.Equal((false, true, true), (shader.WritesDepth, shader.TestsDepth, shader.IsTwoSided));
        Assert.Equal("Moss", shader.Tags["RenderType"]);
        Assert.Equal(["_Color", "_Glow", "_MainTex", "_GRAY"], shader.Properties.Keys);
        Assert.Equal("void surface(inout Surface s) { }", shader.Code.Split('\n')[12]);
        Assert.Equal("void vertex(inout Vertex v) { }", shader.VertexCode.Split('\n')[14].TrimEnd());

        var material = new Material(shader);
        Assert.Equal((new Color(1f, 0.5f, 0f), 0.25f), (material.Color, material.GetFloat("_Glow")));
        Assert.False(material.HasKeyword("_GRAY"));
        material.SetKeyword("_GRAY", true);
        Assert.True(material.Copy().HasKeyword("_GRAY"));
    }

    /// <summary>
    /// The first text lacks the dashes; the others must name the line with the mistake. "kind 3"
    /// must fail although .NET's enum parsing accepts numbers.
    /// </summary>
    [Theory]
    [InlineData("kind surface", "dashes")]
    [InlineData("kind surface\nblend thick\n---", "line 2: can't understand \"blend thick\"")]
    [InlineData("float _Glow much\n---", "line 1")]
    [InlineData("color 1 1 1 1 1\n---", "line 1")]
    [InlineData("float a;b\n---", "line 1")]
    [InlineData("queue soon\n---", "line 1")]
    [InlineData("kind 3\n---", "line 1")]
    public void A_shader_file_with_a_mistake_names_the_line(string text, string problem) =>
        Assert.Contains(problem, Assert.Throws<InvalidDataException>(() => ShaderReader.Read("Bad", text)).Message);

    [Fact]
    public void A_material_file_sets_values_of_its_shader()
    {
        World.Assets.Add("Moss", ShaderReader.Read("Moss", Moss));
        AddPack(
            "common/materials",
            """material Wet: { "shader": "Moss", "queue": 2900, "_Color": "#FF0000", "_Glow": 2, "_GRAY": true, "_MainTex_ST": [2, 2, 0, 0] }""",
            """material Odd: { "shader": "Moss", "_Shine": 1 }"""
        );
        Material wet = World.Assets.Find<Material>("Wet")!;
        Assert.Equal(
            (2900, Color.Red, 2f, true),
            (wet.RenderQueue, wet.Color, wet.GetFloat("_Glow"), wet.HasKeyword("_GRAY"))
        );
        // The shader doesn't list this name, but it belongs to its texture _MainTex and is
        // accepted, unlike _Shine below.
        Assert.Equal(new Vector4(2f, 2f, 0f, 0f), wet.GetVector("_MainTex_ST"));

        Assert.Same(Shader.Missing, World.Assets.Find<Material>("Odd")!.Shader);
        Assert.Contains("Odd.material: _Shine: the shader Moss has no such property", Assert.Single(Logged).Text);
    }

    [Fact]
    public void A_renderers_own_materials_are_copies_made_when_first_asked_for()
    {
        var shared = new Material(new("Plain"), "Coat");
        MeshRenderer one = new SceneObject("One").AddComponent<MeshRenderer>();
        MeshRenderer two = new SceneObject("Two").AddComponent<MeshRenderer>();
        one.SharedMaterials = two.SharedMaterials = [shared];

        // Asking for Material makes the copy, so the red colour reaches neither the shared
        // material nor the second renderer.
        one.Material!.Color = Color.Red;
        Assert.Equal("Coat (Instance)", one.Material.Name);
        Assert.Same(one.Material, one.Materials[0]);
        Assert.Equal((Color.White, shared), (shared.Color, two.SharedMaterials[0]!));

        // They stay the same when another look replaces them for a while.
        Material?[] own = one.SharedMaterials;
        // Putting the renderer's own copies back must not lead to copies of copies.
        one.SharedMaterials = [shared];
        one.SharedMaterials = own;
        Assert.Same(own[0], one.Material);
    }
}
