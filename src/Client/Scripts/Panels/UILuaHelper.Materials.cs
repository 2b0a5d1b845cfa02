using Engine;
using KvPackSystem;

// Texts, pictures and materials.
public static partial class UILuaHelper
{
    /// <summary>The link under the touch; null if there is none.</summary>
    public static string? GetLabelUrl(Label? label) => label.IsAlive() ? label.LinkUnderTouch() : "";

    public static void SetCharacterTexture(EngineObject? obj, Texture? texture) =>
        obj.Part<CharactorImageMask>()?.SetCharactorTex(texture);

    public static void SetShaderTexture(EngineObject? obj, string propName, Texture? texture) =>
        obj.Part<Renderer>()?.Material?.SetTexture(propName, texture);

    /// <param name="resName">A resource with a texture widget, whose texture is used.</param>
    /// <param name="cb">Called when the texture is set or can't be loaded.</param>
    public static void SetShaderTexture(EngineObject? obj, string propName, string resName, Action? cb)
    {
        if (obj.Part<Renderer>() is not { } renderer)
        {
            if (obj.IsAlive())
                Guard.Tell(cb);
            return;
        }
        ResourceManager.Instance.LoadUITexture(
            resName,
            loaded =>
            {
                if (renderer.IsAlive() && loaded?.GetComponent<TextureWidget>() is { } picture)
                    SetShaderTexture(renderer, propName, picture.MainTexture);
                Guard.Tell(cb);
            }
        );
    }

    /// <summary>Gives equipment the materials for what the player doesn't have yet.</summary>
    public static void SetAsBlackEquip(EngineObject? obj)
    {
        foreach (Renderer renderer in obj.Whole()?.GetComponentsInChildren<Renderer>() ?? [])
            renderer.SharedMaterials = UIGlobalSettings.Looks.blackEquipMaterials;
    }

    public static void ToggleMaterialSwitcher(EngineObject? obj, bool turnOn) =>
        obj.Part<MaterialSwitcher>()?.Toggle(turnOn);

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public static void PlayRollingMessage(EngineObject? obj, string msg, Action? onFinished) { }

    /// <inheritdoc cref="PlayRollingMessage"/>
    public static void RestartSimpleTimer(EngineObject? obj, float time, Action? onFinished) { }
}
