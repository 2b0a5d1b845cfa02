using Engine;

/// <summary>When a bubble may open.</summary>
[Data]
public class Dialogue3DOptions
{
    /// <summary>Not again before the character's next life.</summary>
    public bool triggerOnce;
    public float probability = 1f;
}
