using System.Collections;
using Engine;

/// <summary>Lets a character light up when it is hit.</summary>
public sealed class DamageGlow(FightableCharacter character)
{
    private const string GlowColor = "_GlowColor";

    private readonly List<Color> ownColors = [];
    private List<Material>? materials;

    /// <summary>Those that can glow. Who was never hit shares its materials with others and needs none of its own.</summary>
    public List<Material> Materials => materials ??= FindMaterials();

    /// <summary>Lets the character glow, unless something else is done to its looks.</summary>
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

    /// <summary>Looks for the materials anew when they are needed next.</summary>
    public void Forget()
    {
        Reset();
        ownColors.Clear();
        materials = null;
    }

    /// <summary>Of several the first one ends the light of all.</summary>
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
            if (Array.Exists(renderer.SharedMaterials, CanGlow))
                found.AddRange(renderer.Materials.Where(CanGlow)!);
        }
        ownColors.AddRange(found.Select(static material => material.GetColor(GlowColor)));
        return found;
    }

    private static bool CanGlow(Material? material) => material?.HasProperty(GlowColor) == true;
}
