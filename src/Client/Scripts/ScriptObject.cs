using Engine;

/// <summary>Scripts name an object by itself or by any part of it, mostly by its transform.</summary>
internal static class ScriptObject
{
    /// <summary>The object that was meant; null for one that is gone.</summary>
    public static SceneObject? Whole(this EngineObject? passed) =>
        passed.OrNone() switch
        {
            SceneObject whole => whole,
            Component part => part.SceneObject,
            _ => null,
        };

    /// <summary>A component of the object that was meant.</summary>
    public static T? Part<T>(this EngineObject? passed)
        where T : class => passed.Whole()?.GetComponent<T>();
}
