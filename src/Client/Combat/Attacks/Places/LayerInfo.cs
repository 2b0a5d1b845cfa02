using Engine;

/// <summary>The time for which an attacker lies on another layer.</summary>
[Data]
public class LayerInfo
{
    public enum Layer
    {
        Default,
        Float,
    }

    public Layer layer;
    public int startFrame;
    public int endFrame;
}
