using Engine;

/// <summary>A dark spot on the ground below a character.</summary>
public class Shadow : Component
{
    /// <param name="baseScale">Its size while the character stands on the ground.</param>
    public void Setup(Character owner, Vector3 offset, float baseScale) { }
}
