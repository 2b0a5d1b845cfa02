using System.Collections;
using Engine;

/// <summary>Makes a character glow for a moment when it is hit.</summary>
public sealed class DamageGlow(FightableCharacter character)
{
    internal const string Brightness = "_Brightness";
    private const string GlowColor = "_GlowColor";

    private readonly List<Color> ownColors = [];
    private List<Material>? materials;

    /// <summary>
    /// The materials of its body and equipment, without lights. The first access copies them; until then the character
    /// shares them with others.
    /// </summary>
    public List<Material> Materials => materials ??= character.rendererHolder.UseOriginals(FindMaterials);

    /// <summary>Starts the glow, unless something else has changed the character's looks.</summary>
    public void Show()
    {
        if (
            !character.rendererHolder.IsChanged
            && GameGlobalSettings.Instance?.characterOptions.onDamagedSetting is { enableOnDamagedColor: true } setting
            && Materials.Count > 0
        )
            character.StartRoutine(Flash(setting));
    }

    /// <summary>Gives the materials their own colours back.</summary>
    public void Reset()
    {
        for (int i = 0; i < ownColors.Count; i++)
            Materials[i].SetColor(GlowColor, ownColors[i]);
    }

    /// <summary>Resets the colours, and looks up the materials again at the next access.</summary>
    public void Forget()
    {
        Reset();
        ownColors.Clear();
        materials = null;
    }

    /// <summary>If several run at once, the first to end resets the colours.</summary>
    private IEnumerator Flash(GameGlobalSettings.OnDamagedSetting setting)
    {
        foreach (Material material in Materials)
            material.SetColor(GlowColor, setting.damageGlowColor);
        yield return Wait.Seconds(setting.damageColorDuration.ToFloat());
        Reset();
    }

    private List<Material> FindMaterials()
    {
        var found = new List<Material>();
        foreach (Renderer renderer in character.SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            if (Array.Exists(renderer.SharedMaterials, IsOfBody))
                found.AddRange(renderer.Materials.Where(IsOfBody)!);
        }
        ownColors.AddRange(found.Select(static material => material.GetColor(GlowColor)));
        return found;
    }

    /// <summary>Stone doesn't glow, but scripts can make it brighter like all else.</summary>
    private static bool IsOfBody(Material? material) =>
        material != null
        && (
            material.HasProperty(GlowColor)
            || material is { Shader.Kind: ShaderKind.Surface } && material.HasProperty(Brightness)
        );
}
