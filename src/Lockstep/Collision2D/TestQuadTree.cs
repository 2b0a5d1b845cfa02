using Engine;
using Lockstep.Collision2D;
using Lockstep.Math;

/// <summary>
/// Fills a square with shapes to try out a collision system: most are static, some move, and some of these search for
/// contacts.
/// </summary>
public class TestQuadTree : Component
{
    private const int LargestSide = 3;
    private const float Margin = 5f;

    // Moving shapes are drawn above static ones.
    private const float LayerGap = 0.1f;

    private readonly FlatDrawing drawing = new();
    private System.Random chance = null!;

    // Of the collision system.
    public Vector3 pos;
    public float worldSize = 150f;
    public float minNodeSize = 1f;
    public float loosenessval = 1.25f;
    public int[][] InterestingMasks =
    [
        [],
        [],
        [0, 1],
    ];
    public int[] allTypes = [0, 1, 2];

    public int count = 100;

    /// <summary>The share of shapes that move and search for contacts, and also of those that only move.</summary>
    public float percent = 0.1f;

    /// <summary>The same seed gives the same shapes in the same places.</summary>
    public int seed = 1;

    /// <summary>The layer type whose tree <see cref="QuadTreeLines"/> show. A click selects the next one.</summary>
    public int showTreeId;

    public Material? material;

    /// <summary>The colour for each type of layer.</summary>
    public Color[] colors = [Color.White, new(1f, 0.92f, 0.02f), new(0f, 1f, 0f)];

    public CollisionSystem collisionSystem { get; } = new();

    /// <summary>The shapes to choose from.</summary>
    public List<ColliderPrefab> prefabs { get; } = [];

    private float halfworldSize => worldSize * 0.5f - Margin;

    protected override void OnStart()
    {
        collisionSystem.pos = pos.ToLVector3();
        collisionSystem.worldSize = worldSize.ToLFloat();
        collisionSystem.minNodeSize = minNodeSize.ToLFloat();
        collisionSystem.loosenessval = loosenessval.ToLFloat();
        collisionSystem.Lines = GetComponent<QuadTreeLines>();
        collisionSystem.DoStart(InterestingMasks, allTypes);
        MakePrefabs();

        chance = new(seed);
        for (int i = 0; i < count; i++)
        {
            int layerType =
                i < percent * count ? 2
                : i < percent * count * 2f ? 1
                : 0;
            collisionSystem.AddCollider(CreateType(layerType, isStatic: layerType == 0));
        }
    }

    /// <summary>Draws the tree after all bodies have moved.</summary>
    protected override void OnLateFrame()
    {
        collisionSystem.DoUpdate(World.Clock.Delta.ToLFloat());
        if (World.Input.IsPressed(Key.Mouse0))
            showTreeId = (showTreeId + 1) % allTypes.Length;
        collisionSystem.ShowTreeId = showTreeId;
        collisionSystem.DrawGizmos();
    }

    private void MakePrefabs()
    {
        for (int w = 1; w <= LargestSide; w++)
        for (int h = 1; h <= LargestSide; h++)
        {
            var size = new LVector2(w, h);
            prefabs.Add(new(new CAABB(size)));
            prefabs.Add(new(new COBB(size, LFloat.zero)));
            prefabs.Add(new(new CCircle((w + h) * 0.5f)));
        }
    }

    private ColliderProxy CreateType(int layerType, bool isStatic)
    {
        ColliderPrefab prefab = prefabs[chance.Next(prefabs.Count)];
        var item = new SceneObject($"{prefab.collider.TypeId}");
        item.Transform.SetParent(Transform, keepWorldPose: false);
        item.Transform.LocalPosition = new(Anywhere(), 0f, Anywhere());
        AddPicture(item, prefab.collider, layerType * LayerGap);
        if (!isStatic)
        {
            var walk = item.AddComponent<RandomMove>();
            walk.Chance = chance;
            walk.halfworldSize = halfworldSize;
            if (prefab.collider is COBB box)
            {
                walk.isNeedRotate = true;
                prefab = new(new COBB(box.size, box.deg)); // Not the shared shape, since it gets rotated.
            }
        }

        var collider = new ColliderProxy { LayerType = layerType, IsStatic = isStatic };
        collider.Init(prefab, item.Transform.Position.ToLVector2XZ());
        var view = item.AddComponent<ColliderProxyComponent>();
        view.proxy = collider;
        view.rawColor = colors[layerType];
        collider.EntityObject = view;
        collider.OnTriggerEvent = view.OnTriggerEvent;
        return collider;
    }

    private float Anywhere() => (chance.NextSingle() * 2f - 1f) * halfworldSize;

    private void AddPicture(SceneObject item, CBaseShape shape, float height)
    {
        var renderer = item.AddComponent<MeshRenderer>();
        renderer.Mesh = new(item.Name);
        renderer.SharedMaterials = material.IsAlive() ? [material] : [];
        drawing.Add(shape, height);
        drawing.MoveTo(renderer.Mesh);
    }
}
