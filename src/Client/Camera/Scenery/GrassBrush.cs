using Engine;

/// <summary>Remembers what was planted together, for those who build scenes.</summary>
public class GrassBrush : Component
{
    [Unread]
    public SceneObject?[] grasses = [];
}
