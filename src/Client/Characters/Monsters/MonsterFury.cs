using Engine;

/// <summary>Switches a monster's fury on or off, and shows it on the body.</summary>
public sealed class MonsterFury(Monster monster)
{
    private const string CopyMark = " (Instance)";

    /// <summary>Drawn in front of the body's own materials; null for none.</summary>
    public static Material? Look => GameGlobalSettings.Instance?.monsterOptions.monsterFuryMaterial.OrNone();

    public bool IsOn => monster.ContainsStatus(CharacterStatusMask.Furious);

    public void Enable(bool enabled)
    {
        if (enabled && IsOn)
            return;
        if (enabled)
            monster.AddStatus(CharacterStatusMask.Furious);
        else
            monster.RemoveStatus(CharacterStatusMask.Furious);
        Show(enabled); // Something else may have ended the fury, which leaves the look.
    }

    /// <summary>Adds or removes the common look of fury.</summary>
    private void Show(bool shown)
    {
        if (monster.bodyMesh.OrNone() is not { } body || Look is not { } fury)
            return;
        bool isShown = body.SharedMaterials is [{ } first, ..] && first.Name.Replace(CopyMark, "") == fury.Name;
        if (shown != isShown)
            body.Materials = shown ? [fury, .. body.Materials] : body.Materials[1..];
    }
}
