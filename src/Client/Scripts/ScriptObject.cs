using Engine;

/// <summary>Scripts may pass an object itself or any component of it, mostly its transform.</summary>
internal static class ScriptObject
{
    /// <summary>The scene object that was passed, itself or by a component; null if it is destroyed.</summary>
    public static SceneObject? Whole(this EngineObject? passed) =>
        passed.OrNone() switch
        {
            SceneObject whole => whole,
            Component part => part.SceneObject,
            _ => null,
        };

    /// <summary>A component of the scene object that was passed.</summary>
    public static T? Part<T>(this EngineObject? passed)
        where T : class => passed.Whole()?.GetComponent<T>();

    /// <summary>Finds or adds a component that a script needs there. A pooled object loses it with its present life.</summary>
    public static T GivePart<T>(this SceneObject item)
        where T : Component, new() => item.GetComponent<T>() ?? item.AddComponent<T>();
}
