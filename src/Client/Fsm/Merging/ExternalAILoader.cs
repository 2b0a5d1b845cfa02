using Engine;

/// <summary>Names the AI templates that a character begins with, and loads more when scripts ask.</summary>
public class ExternalAILoader : Component
{
    [Flags]
    private enum SpecifiedAI
    {
        Lobby = 1,
        Dialog = 2,
    }

    public SceneObject? exclusiveAIProvider;
    public SceneObject? lobbyAIProvider;
    public SceneObject? dialogAIProvider;
    public SceneObject?[] cooperatedAIProviders = [];

    /// <summary>Of each of these the character gets one state by chance.</summary>
    public SceneObject?[] cooperatedAIRandomStateProviders = [];

    /// <summary>Loads them when the character is made.</summary>
    public bool autoLoad = true;

    private VantrelManager? manager;

    /// <summary>Loads the character's own AIs. The callback comes after the merge.</summary>
    public void Load(Action? callback)
    {
        int count = cooperatedAIProviders.Length + cooperatedAIRandomStateProviders.Length;
        if (Begin(count + (exclusiveAIProvider.IsAlive() ? 1 : 0), callback) is not { } loaded)
            return;
        if (exclusiveAIProvider.IsAlive())
            manager!.SetExclusiveAi(exclusiveAIProvider, null, loaded);
        foreach (SceneObject? provider in cooperatedAIProviders)
            manager!.AddCooperatedAi(provider, false, 0, loaded);
        foreach (SceneObject? provider in cooperatedAIRandomStateProviders)
            manager!.AddCooperatedAi(provider, true, 0, loaded);
        manager!.GoRefresh();
    }

    /// <summary>1 is the AI for the lobby, 2 the one for dialogues, 3 both.</summary>
    public void LoadSpecifiedAI(int type, Action? callback)
    {
        var wanted = (SpecifiedAI)type;
        var templates = new List<SceneObject?>();
        if (wanted.HasFlag(SpecifiedAI.Lobby))
            templates.Add(lobbyAIProvider);
        if (wanted.HasFlag(SpecifiedAI.Dialog))
            templates.Add(dialogAIProvider);
        LoadMultiCoopAI(templates, callback);
    }

    public void LoadMultiCoopAI(List<SceneObject?> templates, Action? callback)
    {
        if (Begin(templates.Count, callback) is not { } loaded)
            return;
        foreach (SceneObject? template in templates)
            manager!.AddCooperatedAi(template, false, 0, loaded);
        manager!.GoRefresh();
    }

    protected override void OnCreated()
    {
        manager = GetComponent<VantrelManager>();
        manager?.DoAwake();
        if (autoLoad)
            Load(null);
    }

    /// <summary>
    /// What each AI calls once it is merged; the last one calls back. Null when there is nothing to load: the callback
    /// has run already.
    /// </summary>
    private Action? Begin(int count, Action? callback)
    {
        if (count > 0 && manager == null)
            Log.Warning($"{typeof(VantrelManager)} is needed for {GetType()} of game object [{SceneObject.Name}]");
        if (count == 0 || manager == null)
        {
            Guard.Tell(callback);
            return null;
        }
        return () =>
        {
            if (--count == 0)
                Guard.Tell(callback);
        };
    }
}
