using Engine;

/// <summary>
/// Loads the AIs of a character's weapons and merges them into its state machine. A new loading replaces one that is
/// under way.
/// </summary>
public sealed class WeaponAILoader(CharacterCustomization character)
{
    /// <summary>The template names of the AIs that belong to the present weapons.</summary>
    private readonly List<string> cooperated = [];

    /// <summary>The names of the AIs that are still to be loaded and merged.</summary>
    private List<string> remainAIResToLoad = [];

    public bool isLoading => remainAIResToLoad.Count > 0;

    /// <summary>Finishes the character's set-up once all AIs are merged; at once if there are none.</summary>
    public void LoadCharacterAIs()
    {
        AILoadInfo[] infos = character.aiMgr == null ? [] : FindAIs();
        // A new list, so that AIs of an earlier loading don't count for this one.
        List<string> loading = remainAIResToLoad = [.. infos.Select(static info => info.aiName)];
        if (infos.Length == 0)
        {
            character.FinishSetup();
            return;
        }
        var templates = new SceneObject?[infos.Length];
        int missing = infos.Length;
        for (int i = 0; i < infos.Length; i++)
        {
            int place = i;
            character.LoadWeaponAI(
                infos[i].aiName,
                template =>
                {
                    templates[place] = template;
                    if (--missing == 0 && loading == remainAIResToLoad && character.IsAlive())
                        TakeIn(infos, templates);
                }
            );
        }
    }

    public void Cancel() => remainAIResToLoad = [];

    /// <summary>
    /// Called at the end of the character's life, when its <see cref="VantrelManager"/> removes the AIs itself.
    /// </summary>
    public void Forget()
    {
        Cancel();
        cooperated.Clear();
    }

    private AILoadInfo[] FindAIs()
    {
        var found = new OrderedDictionary<string, AILoadInfo>();
        WeaponInfo[] weapons = character.data.weapons;
        for (int i = 0; i < weapons.Length; i++)
            weapons[i].main.OrNone()?.GetComponent<Weapon>()?.GetAILoadInfos(found, loadAsMainAI: i == 0);
        return [.. found.Values];
    }

    /// <summary>
    /// Adds all AIs at once and in a fixed order, so that the merge is the same on every client, whatever loads first.
    /// </summary>
    private void TakeIn(AILoadInfo[] infos, SceneObject?[] templates)
    {
        VantrelManager manager = character.aiMgr!;
        List<string> loading = remainAIResToLoad;
        DropFormer(infos, templates);
        for (int i = 0; i < infos.Length; i++)
        {
            AILoadInfo info = infos[i];
            SceneObject? template = templates[i];
            if (!template.IsAlive())
            {
                OnTakenIn(loading, info.aiName);
            }
            else if (info.isMainAI)
            {
                manager.SetExclusiveAi(template, info.animOverrideInfos, () => OnTakenIn(loading, info.aiName));
            }
            else
            {
                if (!manager.ContainsCooperatedAi(template.Name))
                    cooperated.Add(template.Name);
                manager.AddCooperatedAi(
                    template,
                    randomState: false,
                    info.priority,
                    () => OnTakenIn(loading, info.aiName)
                );
            }
        }
        manager.GoRefresh();
    }

    /// <summary>Removes the AIs of weapons that the character no longer has.</summary>
    private void DropFormer(AILoadInfo[] infos, SceneObject?[] templates)
    {
        foreach (string name in cooperated.ToArray())
        {
            int place = Array.FindIndex(templates, template => template?.Name == name);
            if (place >= 0 && !infos[place].isMainAI)
                continue;
            character.aiMgr!.RemoveCooperatedAi(name);
            cooperated.Remove(name);
        }
    }

    private void OnTakenIn(List<string> loading, string aiName)
    {
        if (!loading.Remove(aiName))
            Log.Warning($"Mismatched load callback of AI [{aiName}].");
        else if (loading.Count == 0 && loading == remainAIResToLoad)
            character.FinishSetup();
    }
}
