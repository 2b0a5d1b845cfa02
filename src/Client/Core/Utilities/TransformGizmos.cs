using Engine;

namespace DebugScript;

/// <summary>Marks an object for an editor.</summary>
public class TransformGizmos : Component;

/// <summary>Marks an object and those below it for an editor.</summary>
public class TransformGizmosWithChildren : Component
{
    [Unread]
    public Color color = Color.Red;
}
