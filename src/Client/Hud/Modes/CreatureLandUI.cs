using Engine;
using Lua;

/// <summary>Tips at the creatures of the player's land.</summary>
public class CreatureLandUI : Component
{
    public static CreatureLandUI? Instance => Living<CreatureLandUI>.Instance;

    public SceneObject? tipPrefab;

    /// <summary>The land shows its tips by itself; creatures call this all the same.</summary>
    public void InitCreatureTipsUI(
        int treeID,
        int creatureID,
        Transform? levelUptipTarget,
        Transform? hangUptipTarget,
        Transform? followTarget
    ) { }

    /// <summary>Hands a creature's tip to the function, if there is one.</summary>
    public void GetTipUIRoot(int treeID, int creatureID, FunctionHandle? cb) { }

    protected override void OnCreated() => Living<CreatureLandUI>.Instance = this;
}
