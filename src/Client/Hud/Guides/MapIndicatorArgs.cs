using Engine;

/// <summary>How an arrow points at the places where monsters come from.</summary>
[Data]
public class MapIndicatorArgs
{
    public SceneObject? template;
    public float visDisToSpawner = 15f;
    public float invisDisToSpawner = 2f;
    public float invisDisToOpponent = 10f;
    public float visChangeInterval = 2f;
    public bool ignoreHeight;
}
