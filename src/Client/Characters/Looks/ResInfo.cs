using Engine;

/// <summary>One part of a character's appearance.</summary>
public class ResInfo
{
    public string? resName;

    /// <summary>The loaded template.</summary>
    public SceneObject? prefab;
    public SceneObject? resObj;

    /// <summary>Whether the part of that name is on the character already.</summary>
    public bool IsSame(string? name) => resName == name && resObj.IsAlive();
}
