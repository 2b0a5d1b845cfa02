using Engine;

/// <summary>One of several places in the scene.</summary>
[Data]
public class PlacePointInfo
{
    public enum SelctionType
    {
        Closest,
        Randomly,
    }

    public SelctionType selectionType;
    public string[] pointObjectNames = [];
}
