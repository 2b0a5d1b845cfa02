using Engine;

/// <summary>Settings for an arrow to monster spawners. Not used by <see cref="MapIndicator"/>.</summary>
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
