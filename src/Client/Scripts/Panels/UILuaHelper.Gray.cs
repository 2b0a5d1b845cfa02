using System.Runtime.CompilerServices;
using Engine;
using KvPackSystem;

// What can't be used now is grey.
public static partial class UILuaHelper
{
    private const string TSPostfix_Gray = " Gray";
    private const string AtlasPostfix_Gray = "Gray";

    /// <summary>The atlas that each sprite waits for: an earlier one that comes later is too late.</summary>
    private static readonly ConditionalWeakTable<Sprite, string> wantedAtlases = [];

    /// <summary>Changes all pictures of an object and below it, inactive ones too.</summary>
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

    /// <summary>A shader without a grey variant stays.</summary>
    private static void SetShader(TextureWidget texture, bool gray)
    {
        if (texture.Shader is not { } shader)
            return;
        string usual = WithoutEnd(shader.Name, TSPostfix_Gray);
        string wanted = gray ? usual + TSPostfix_Gray : usual;
        if (wanted != shader.Name && texture.World.Graphics.HasShader(wanted))
            texture.Shader = texture.World.Graphics.FindShader(wanted);
    }

    private static void SetAtlas(Sprite sprite, bool gray)
    {
        string usual = WithoutEnd(sprite.Atlas!.Name, AtlasPostfix_Gray);
        string wanted = gray ? usual + AtlasPostfix_Gray : usual;
        wantedAtlases.AddOrUpdate(sprite, wanted);
        if (gray)
            ResourceManager.Instance.CreateRuntimeAtlas(wanted, usual, Show);
        else
            ResourceManager.Instance.LoadAtlas(wanted, Show);

        void Show(SceneObject? found)
        {
            bool isWanted = wantedAtlases.TryGetValue(sprite, out string? latest) && latest == wanted;
            if (isWanted && sprite.IsAlive() && found.OrNone()?.GetComponent<Atlas>() is { } atlas)
                sprite.Atlas = atlas;
        }
    }

    private static string WithoutEnd(string name, string end) =>
        name.EndsWith(end, StringComparison.Ordinal) ? name[..^end.Length] : name;
}
