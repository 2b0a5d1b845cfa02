using Engine;

/// <summary>One part of a character's appearance.</summary>
[Data]
public class ResInfo
{
    public string? resName;

    /// <summary>The template, once it is loaded.</summary>
    public SceneObject? prefab;
    public SceneObject? resObj;

    /// <summary>The resource is loading, and the character still has the former one.</summary>
    internal bool IsLoading { get; set; }

    /// <summary>Whether the part of that name is on the character already.</summary>
    public bool IsSame(string? name) => resName == name && resObj.IsAlive() && !IsLoading;
}
