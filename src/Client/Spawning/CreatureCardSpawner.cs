using Engine;
using Lua;

/// <summary>Brings the creatures of one tree.</summary>
public class CreatureCardSpawner : Component
{
    public int treeID = 1;
    public float defaultSpawnHeightOffset = 0.1f;

    /// <summary>The scripts' rows of other trees don't count.</summary>
    public void Execute(TableHandle rows, Action? onComplete) => onComplete?.Invoke();
}
