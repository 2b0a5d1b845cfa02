using Engine;

/// <summary>A list of grass that was planted together, for scene authors.</summary>
public class GrassBrush : Component
{
    [Unread]
    public SceneObject?[] grasses = [];
}
