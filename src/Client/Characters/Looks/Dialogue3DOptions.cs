using Engine;

/// <summary>When a bubble may open.</summary>
[Data]
public class Dialogue3DOptions
{
    /// <summary>The bubble doesn't open again before the character's next life.</summary>
    public bool triggerOnce;
    public float probability = 1f;
}
