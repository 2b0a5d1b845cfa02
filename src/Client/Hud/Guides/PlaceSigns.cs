using Engine;

/// <summary>Shows arrows to places where the player has something to do.</summary>
public class PlaceSigns : EdgeSigns
{
    public SceneObject?[] places = [];

    /// <summary>
    /// Shows arrows to places until they are active, such as a fire's flames, instead of while they are.
    /// </summary>
    public bool untilActive;

    protected override void FindPlaces(List<Vector3> found)
    {
        foreach (SceneObject? place in places)
        {
            if (place.IsAlive() && place.ActiveInHierarchy != untilActive)
                found.Add(place.Transform.Position);
        }
    }
}
