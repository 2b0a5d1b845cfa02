using Engine;

/// <summary>A path through a stage, along the children of its object.</summary>
public class MoveLine : Component
{
    /// <summary>A place on the path, and its index from the start.</summary>
    public class Waypoint
    {
        public int index;
        public Transform transform = null!;
    }

    public int moveLineID;

    public List<Waypoint> waypoints { get; } = [];

    public void InitMoveLine()
    {
        foreach (Transform child in Transform)
            waypoints.Add(new() { index = waypoints.Count, transform = child });
    }

    /// <summary>The waypoint with that index; null if there is none.</summary>
    public Waypoint? GetWaypoint(int index) => waypoints.ElementAtOrDefault(index);

    public Waypoint? GetNext(Waypoint current, bool goForward) => GetWaypoint(current.index + (goForward ? 1 : -1));

    public Waypoint? GetEndPoint(bool goForward) => goForward ? waypoints.LastOrDefault() : waypoints.FirstOrDefault();

    protected override void OnCreated() => InitMoveLine();
}
