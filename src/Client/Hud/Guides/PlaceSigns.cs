using Engine;

/// <summary>Arrows to where the player has something to do.</summary>
public class PlaceSigns : EdgeSigns
{
    public SceneObject?[] places = [];

    /// <summary>An object is done with once it is active, like the flames of a fire. Otherwise that is when it begins to count.</summary>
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
