namespace Engine;

// The default shaders of widgets.
public sealed partial class Ui
{
    internal const string GlyphTexture = "_GlyphTex";

    // Text and pictures share a draw call: negative coordinates refer to the glyph texture.
    private const string Paint = """
        vec4 color = s.uv.x < -0.5 ? paint(_GlyphTex, vec2(-1.0 - s.uv.x, s.uv.y)) : paint(_MainTex, s.uv);
        s.albedo *= color.rgb;
        s.alpha *= color.a;
        """;

    private const string State = """
        kind widget
        queue transparent
        blend alpha
        depth none
        sides both
        texture _MainTex
        texture _GlyphTex
        """;

    /// <summary>Shows the texture in the widget's colour.</summary>
    public Shader WidgetShader { get; } =
        ShaderReader.Read("Unlit/Transparent Colored", $"{State}\n---\nvoid surface(inout Surface s) {{\n{Paint}\n}}");

    /// <summary>Also applies the panel's mask: two vectors map a world position to its texture.</summary>
    internal Shader MaskedWidgetShader { get; } =
        ShaderReader.Read(
            "Unlit/Transparent Colored Masked",
            $$"""
            {{State}}
            texture _ClipTex
            vector _ClipAcross
            vector _ClipUp
            ---
            void surface(inout Surface s) {
            {{Paint}}
                vec4 place = vec4(s.position, 1.0);
                s.alpha *= paint(_ClipTex, vec2(dot(_ClipAcross, place), dot(_ClipUp, place))).a;
            }
            """
        );
}
