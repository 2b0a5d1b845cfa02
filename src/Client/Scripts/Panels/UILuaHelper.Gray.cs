/*
 * Switches images between their usual and grey looks by name: the grey variant of a shader or
 * atlas has the usual name plus a fixed ending. The public methods collect the images, and SetGray
 * sends each to SetShader, which swaps at once, or to SetAtlas, which swaps when the resource
 * manager calls back. The table of wanted atlases decides which callback still counts, and its
 * weak keys don't keep sprites in memory.
 */
using System.Runtime.CompilerServices;
using Engine;
using KvPackSystem;

// Greying out what can't be used now.
public static partial class UILuaHelper
{
    private const string TSPostfix_Gray = " Gray";
    private const string AtlasPostfix_Gray = "Gray";

    /// <summary>The atlas that was last requested for each sprite. Results of earlier requests are ignored.</summary>
    private static readonly ConditionalWeakTable<Sprite, string> wantedAtlases = [];

    /// <summary>Greys out or restores all images on an object and below it, inactive ones included.</summary>
    public static void SetGray(EngineObject? root, bool gray)
    {
        foreach (ImageWidget picture in root.Whole()?.GetComponentsInChildren<ImageWidget>(includeInactive: true) ?? [])
            SetGray(picture, gray);
    }

    public static void SetGraySingle(EngineObject? root, bool gray)
    {
        foreach (ImageWidget picture in root.Whole()?.GetComponents<ImageWidget>() ?? [])
            SetGray(picture, gray);
    }

    private static void SetGray(ImageWidget picture, bool gray)
    {
        if (picture is TextureWidget texture)
            SetShader(texture, gray);
        else if (picture is Sprite { Atlas: not null } sprite)
            SetAtlas(sprite, gray);
    }

    /// <summary>Changes nothing if the shader has no grey variant.</summary>
    private static void SetShader(TextureWidget texture, bool gray)
    {
        if (texture.Shader is not { } shader)
            return;
        // Taking the ending off first makes repeated calls harmless: "X Gray" stays "X Gray"
        // instead of gaining a second ending.
        string usual = WithoutEnd(shader.Name, TSPostfix_Gray);
        string wanted = gray ? usual + TSPostfix_Gray : usual;
        if (wanted != shader.Name && texture.World.Graphics.HasShader(wanted))
            texture.Shader = texture.World.Graphics.FindShader(wanted);
    }

    private static void SetAtlas(Sprite sprite, bool gray)
    {
        string usual = WithoutEnd(sprite.Atlas!.Name, AtlasPostfix_Gray);
        string wanted = gray ? usual + AtlasPostfix_Gray : usual;
        // Recorded even if the sprite already shows this atlas, because that cancels an opposite
        // request still under way. It precedes the request so that Show finds it even when called
        // immediately.
        wantedAtlases.AddOrUpdate(sprite, wanted);
        if (gray)
            ResourceManager.Instance.CreateRuntimeAtlas(wanted, usual, Show);
        else
            ResourceManager.Instance.LoadAtlas(wanted, Show);

        void Show(SceneObject? found)
        {
            // If "Icons" is greyed and restored before "IconsGray" arrives, the latest name is
            // "Icons" and the grey result is dropped.
            bool isWanted = wantedAtlases.TryGetValue(sprite, out string? latest) && latest == wanted;
            if (isWanted && sprite.IsAlive() && found.OrNone()?.GetComponent<Atlas>() is { } atlas)
                sprite.Atlas = atlas;
        }
    }

    private static string WithoutEnd(string name, string end) =>
        name.EndsWith(end, StringComparison.Ordinal) ? name[..^end.Length] : name;
}
