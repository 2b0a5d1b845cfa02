/*
 * Copies random templates into a jittered grid at the start, then highlights the body under the
 * pointer in each frame. OnStart records the collider that owns each shape and builds the tree
 * from those same shapes, so a shape found by OnFrame leads back to its body. Pick swaps the
 * materials when the body under the pointer changes.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Fills a space with bodies and finds the one under the pointer with a ray through the tree of their shapes.</summary>
public class RayPicker : Component
{
    private readonly BVH hierarchy = new();
    private readonly Dictionary<BaseShape, KvColliderProxy> owners = [];
    private KvColliderProxy? picked;
    private Material?[] pickedMaterials = [];

    /// <summary>Templates with a body each, to choose from.</summary>
    public SceneObject[] bodies = [];

    /// <summary>The number of bodies along each axis.</summary>
    public Vector3Int count = new(12, 5, 5);
    public float distance = 1.2f;

    public Camera? camera;
    public Material? highlight;
    public Label? answer;

    protected override void OnStart()
    {
        // The fixed seed repeats the same layout for the same settings; adding or reordering draws
        // below changes it.
        var chance = new System.Random(1);
        for (int x = 0; x < count.x; x++)
        for (int y = 0; y < count.y; y++)
        for (int z = 0; z < count.z; z++)
        {
            var jitter = new Vector3(chance.NextSingle(), chance.NextSingle(), chance.NextSingle());
            // The grid is centred on x and z but grows upwards from y = 0: 12 bodies along x run
            // from -5.5 to 5.5. The jitter adds up to 0.4 of a cell before the spacing is applied.
            Vector3 place = new Vector3(x - (count.x - 1) / 2f, y, z - (count.z - 1) / 2f) + jitter * 0.4f;
            SceneObject body = bodies[chance.Next(bodies.Length)]
                .Copy(Transform.Position + place * distance, Quaternion.Euler(0f, chance.Next(360), 0f));
            var collider = body.GetComponent<KvColliderProxy>()!;
            // The shapes are read right after this, so the collider must be set up first.
            collider.DoInit();
            foreach (BaseShape shape in collider.allCollider)
                owners.Add(shape, collider);
        }
        hierarchy.InitBVHAccel(owners.Keys);
    }

    protected override void OnFrame()
    {
        if (camera == null)
            return;
        Vector2 pointer = World.Input.MousePosition;
        if (pointer == Vector2.Zero)
            pointer = new(World.Screen.Width / 2f, World.Screen.Height / 2f); // The mouse hasn't moved yet.
        Engine.Ray sight = camera.ScreenRay(pointer);
        // With a direction of length one, the way along the ray is a distance in world units.
        var ray = new Lockstep.Collision.Ray(sight.Origin.ToLVector3(), sight.Direction.ToLVector3().normalized);
        BaseShape? shape = hierarchy.FindNearest(ray, out LFloat way);
        Pick(shape == null ? null : owners[shape]);
        if (shape == null)
            answer?.Key = "PICKER_NOTHING";
        else
            answer?.Show("PICKER_FOUND", way.ToFloat(), owners.Count);
    }

    private void Pick(KvColliderProxy? collider)
    {
        // While the pointer stays on one body, its materials are left alone.
        if (collider == picked)
            return;
        if (picked?.GetComponent<Renderer>() is { } old)
            old.SharedMaterials = pickedMaterials;
        picked = collider;
        if (collider?.GetComponent<Renderer>() is not { } renderer || highlight == null)
            return;
        pickedMaterials = renderer.SharedMaterials;
        renderer.SharedMaterials = [highlight];
    }
}
