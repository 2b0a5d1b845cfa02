/*
 * Turns clicks into the ends of a path over the navigation mesh and sends the monster along it.
 * The field `begin` decides what a click means: while it is null the click sets a start, otherwise
 * it sets the end. Begin fills it and GoTo empties it once a path is found, so successful clicks
 * alternate between the two.
 */
using Engine;
using Lockstep;
using Lockstep.Math;
using Lockstep.PathFinding;
using Lockstep.Util;

/// <summary>A room with a single monster, which walks from one clicked point to the next.</summary>
public class WayRoom : SoloRoom
{
    /// <summary>The speed, in units a second, at which the monster's clip looks right.</summary>
    private const float RecordedPace = 3.2f;

    private readonly TriangleGraphPath triangles = new();
    private readonly TrianglePointPath points = new();
    private readonly PathInterpolator length = new();
    private LVector3? begin;
    private Footwork? feet;

    public Monster? monster;
    public NavMeshView? view;
    public Camera? camera;
    public Label? caption;
    public LFloat speed = 3;

    /// <summary>The ends of the path that is shown at first.</summary>
    public LVector3 from;
    public LVector3 to;

    protected override void OnStart()
    {
        Stage.Begin(this);
        monster!.moveAgent!.DoInit();
        feet = monster.GetComponent<ClipPlayer>() is { } clips ? new(clips, RecordedPace) : null;
        // This has to come before GoTo, which reads the start that Begin stores.
        Begin(from);
        GoTo(to);
    }

    protected override void OnFrame()
    {
        feet?.Follow(World.Clock.Delta);
        if (World.Input.IsPressed(Key.Mouse0) && World.Ui.LeavesKeysTo(SceneObject))
            Click(World.Input.MousePosition);
    }

    private void Click(Vector2 pointer)
    {
        Engine.Ray sight = camera!.ScreenRay(pointer);
        // Where the ray meets the plane y = 0. With an origin at y = 10 and a direction of y =
        // -0.5 the factor is -20, so the point lies 20 directions ahead.
        Vector3 point = sight.Origin - sight.Direction * (sight.Origin.y / sight.Direction.y);
        if (begin == null)
            Begin(point.ToLVector3());
        else
            GoTo(point.ToLVector3());
    }

    private void Begin(LVector3 point)
    {
        LFloat distance = LFloat.FLT_MAX;
        // The call can move `point` by reference, and what it leaves there is used as the start. A
        // negative result means that there is no node to start from.
        if (NavMeshManager.GetClosetNode(point, ref point, ref distance) < 0)
        {
            caption!.Key = "WAY_NOBODY";
            return;
        }
        begin = point;
        monster!.moveAgent!.TeleportSimple(point);
        view!.ShowPoint(point);
        caption!.Key = "WAY_TO";
    }

    private void GoTo(LVector3 point)
    {
        // On failure `begin` stays set, so the next click tries another end from the same start.
        if (!NavMeshManager.NavMesh!.FindPath(begin!.Value, point, triangles))
        {
            caption!.Key = "WAY_NONE";
            return;
        }
        begin = null;
        points.CalculateForGraphPath(triangles, calculateCrossPoint: false);
        view!.Show(triangles, points);
        monster!.moveAgent!.MoveTo(triangles.end, speed, rotationSpeed: 360);
        length.SetPath(points.vectors);
        caption!.Show("WAY_FOUND", MathF.Round(length.remainingDistance.ToFloat()), triangles.nodes.Count + 1);
    }
}
