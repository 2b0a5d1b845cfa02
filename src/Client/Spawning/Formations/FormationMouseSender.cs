/*
 * Turns mouse input into selections and orders, once per frame. A left press stores one ground
 * corner and the release the other; Select then rebuilds the list of selected units from the
 * selectable ones between them. A right press goes to Command, which chooses by the layer of the
 * object that was hit: terrain hands the selection to the moving component, a local player to the
 * attacking one. Either component may be absent, and then only the indicator appears.
 */
using System.Collections;
using Engine;

/// <summary>
/// Commands groups with the mouse: the left button draws a rectangle on the ground to select units, the right one shows
/// them where to go or what to attack.
/// </summary>
public class FormationMouseSender : Component
{
    private const string SelectionMark = "SelectionCylinder";
    private const string UnitTag = "Enemy";

    // Frames that the marks of orders stay.
    private const int GoFrames = 40;
    private const int AttackFrames = 100;

    private readonly List<SceneObject> selectableUnits = [];
    private readonly List<Vantrels> selectedAIs = [];
    private AIFormationMoving? formationMovingScript;
    private AIFormationAttacking? formationAttackingScript;

    // The corners of the selection, on the ground.
    private Vector3 mouseDownPoint;
    private Vector3 mouseUpPoint;

    public string unitMovingStateName = "";
    public string unitSeekPlayerStateName = "";

    /// <summary>The mark that appears where an order was given.</summary>
    public SceneObject? groupMovingIndicator;

    /// <summary>
    /// This is the live list and not a copy, so its contents change with the next selection.
    /// </summary>
    public IReadOnlyList<Vantrels> Selected => selectedAIs;

    public bool isDragging { get; private set; }

    /// <summary>Where the drag began, in pixels from the upper left.</summary>
    public Vector2 mouseDragStart { get; private set; }

    public void AddSelectableUnit(SceneObject unit) => selectableUnits.Add(unit);

    public void RemoveSelectableUnit(SceneObject unit) => selectableUnits.Remove(unit);

    protected override void OnStart()
    {
        formationMovingScript = GetComponent<AIFormationMoving>();
        formationAttackingScript = GetComponent<AIFormationAttacking>();
        // Finds only the units present at this moment; later ones have to come in through
        // AddSelectableUnit.
        selectableUnits.AddRange(World.FindByTag(UnitTag));
    }

    protected override void OnFrame()
    {
        if (World.Ui.FindCamera(SceneObject.Layer) is not { } camera)
            return;
        Vector2 mouse = World.Input.MousePosition;
        RayHit? hit = World.Physics.Raycast(camera.ScreenRay(mouse));
        bool mayCommand = World.Ui.LeavesKeysTo(SceneObject);
        if (World.Input.IsPressed(Key.Mouse0) && mayCommand)
        {
            isDragging = true;
            // The mouse's y counts from the bottom, so it is flipped: on a screen 1080 high, 1000
            // becomes 80.
            mouseDragStart = new(mouse.x, World.Screen.Height - mouse.y);
            // A ray that hits nothing leaves the corner as it was.
            mouseDownPoint = hit?.Point ?? mouseDownPoint;
        }
        // The release doesn't ask for mayCommand, so a drag that has begun can end even if the
        // keys now belong to something else. The isDragging check ignores a release whose press
        // was refused.
        if (World.Input.IsReleased(Key.Mouse0) && isDragging)
        {
            isDragging = false;
            mouseUpPoint = hit?.Point ?? mouseUpPoint;
            Select();
        }
        if (World.Input.IsPressed(Key.Mouse1) && mayCommand && hit is { } meant)
            Command(meant);
    }

    private void Select()
    {
        // Has to run before the list is cleared, since only the list tells which marks are on.
        selectedAIs.ForEach(static unit => Mark(unit, isSelected: false));
        selectedAIs.Clear();
        foreach (SceneObject unit in selectableUnits)
        {
            if (
                unit.IsAlive()
                && IsInside(unit.Transform.Position)
                && unit.GetComponentInChildren<Vantrels>() is { } ai
            )
                selectedAIs.Add(ai);
        }
        selectedAIs.ForEach(static unit => Mark(unit, isSelected: true));
        Log.Info($"Total units: {selectableUnits.Count} - Selected: {selectedAIs.Count}");
    }

    private static void Mark(Vantrels unit, bool isSelected)
    {
        if (unit.IsAlive())
            unit.Transform.Find(SelectionMark)?.SceneObject.SetActive(isSelected);
    }

    private bool IsInside(Vector3 place) =>
        IsBetween(place.x, mouseDownPoint.x, mouseUpPoint.x) && IsBetween(place.z, mouseDownPoint.z, mouseUpPoint.z);

    /// <summary>
    /// Min and Max allow a drag in any direction. The bounds are exclusive: between 5 and 2, a
    /// value of 3 is inside but 5 is not, so a click without a drag selects nothing and only clears
    /// the selection.
    /// </summary>
    private static bool IsBetween(float value, float one, float other) =>
        value > MathF.Min(one, other) && value < MathF.Max(one, other);

    private void Command(RayHit meant)
    {
        Vantrels[] units = [.. selectedAIs];
        if (meant.SceneObject.Layer == GameLayer.ID.Terrain)
        {
            StartRoutine(ShowGoPoint(meant.Point));
            formationMovingScript?.SetAIs(units);
            formationMovingScript?.SendAIsTo(meant.Point, unitMovingStateName);
        }
        else if (meant.SceneObject.Layer == GameLayer.ID.LocalPlayer)
        {
            // The ray may hit a child of the player, so the order goes to the root of its
            // hierarchy.
            SceneObject target = meant.SceneObject.Transform.Root.SceneObject;
            StartRoutine(ShowAttackPoint(target.Transform.Position));
            formationAttackingScript?.SetAIs(units);
            formationAttackingScript?.SendAttack(target, unitSeekPlayerStateName);
        }
    }

    private IEnumerator ShowGoPoint(Vector3 point)
    {
        if (groupMovingIndicator?.Copy(point, Quaternion.Identity) is not { } mark)
            yield break;
        for (int i = 0; i < GoFrames; i++)
        {
            // Shrinks from 1.5 in the first frame to 0.525 in the last. Without the cast, the
            // integer division would give 0 each time.
            float size = 1.5f - (float)i / GoFrames;
            mark.Transform.LocalScale = new(size, 0.1f, size);
            yield return null;
        }
        mark.Destroy();
    }

    /// <summary>The mark's size pulsates.</summary>
    private IEnumerator ShowAttackPoint(Vector3 point)
    {
        if (groupMovingIndicator?.Copy(point, Quaternion.Identity) is not { } mark)
            yield break;
        float size = 7f;
        bool grows = true;
        for (int i = 0; i < AttackFrames; i++)
        {
            mark.Transform.LocalScale = new(size, 0.05f, size);
            size += grows ? 0.2f : -0.2f;
            // The direction changes only at the limits and is kept between them: about five steps
            // up from 7 to 8, then about five down.
            if (size is >= 8f or <= 7f)
                grows = size <= 7f;
            yield return null;
        }
        mark.Destroy();
    }
}
