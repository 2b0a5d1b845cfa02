using Engine;

/// <summary>How an arrow may point at where monsters come from. <see cref="MapIndicator"/> needs none of it.</summary>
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
