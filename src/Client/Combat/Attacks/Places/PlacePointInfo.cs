using Engine;

/// <summary>How to choose one of several places in the scene.</summary>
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
