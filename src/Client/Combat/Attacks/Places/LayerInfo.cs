using Engine;

/// <summary>The frames in which an attacker is on another layer.</summary>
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
