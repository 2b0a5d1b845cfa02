using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>A square cell on one level of the grid. Cells at index 0 extend to both sides of zero.</summary>
/// <param name="z">The level.</param>
public readonly record struct Cell(int x, int y, int z)
{
    /// <summary>Spreads neighbouring cells.</summary>
    public override int GetHashCode() => (int)((uint)x * 0x8DA6B343 + (uint)y * 0xD8163841 + (uint)z * 0xCB1AB31F);
}

/// <summary>
/// Finds overlapping circles in the x-y plane. Larger circles are in a level with larger cells, so that only a few
/// cells around each must be searched.
/// </summary>
public class HierachyGrid
{
    public const int ETriggerEnter = 0;
    public const int ETriggerExit = 1;
    public const int ETriggerStay = 2;

    public const int NUM_BUCKETS = 1024;
    public const int HGRID_MAX_LEVELS = 5;
    private const int LayerCount = 32;

    /// <summary>The largest diameter of a circle, relative to its cell. The last level also takes larger ones.</summary>
    public static readonly LFloat SPHERE_TO_CELL_RATIO = LFloat.one / 4;

    /// <summary>How much larger the cells of the next level are.</summary>
    public static readonly LFloat CELL_TO_CELL_RATIO = 2;

    /// <summary>The size of the cells of level 0.</summary>
    public readonly LFloat MIN_CELL_SIZE = 4;

    private readonly LFloat[] levelSize = new LFloat[HGRID_MAX_LEVELS];
    private readonly CObject?[] buckets = new CObject?[NUM_BUCKETS];
    private readonly int[] objectsAtLevel = new int[HGRID_MAX_LEVELS];
    private readonly SortedList<int, CObject> objects = [];
    private LFloat largestRadius;

    // Reused by each check of all objects.
    private readonly List<CObject> queue = [];
    private readonly List<CObject> near = [];
    private readonly HashSet<long> seen = [];
    private ContactList contacts = new();
    private ContactList lastContacts = new();

    public HierachyGrid()
    {
        Array.Fill(targetMasks, uint.MaxValue);
        levelSize[0] = MIN_CELL_SIZE;
        for (int level = 1; level < HGRID_MAX_LEVELS; level++)
            levelSize[level] = levelSize[level - 1] * CELL_TO_CELL_RATIO;
    }

    /// <summary>For each layer index, the masks of the layers whose objects it collides with; at first all.</summary>
    public uint[] targetMasks { get; } = new uint[LayerCount];

    public void AddObject(CObject obj)
    {
        objects.Add(obj.ID, obj);
        obj.Grid = this;
        Cell cell = ComputeCellPos(obj);
        Link(obj, ComputeHashBucketIndex(cell), cell);
    }

    public void RemoveObject(CObject obj)
    {
        if (obj.Grid != this)
            return;
        objects.Remove(obj.ID);
        obj.Grid = null;
        Unlink(obj);
    }

    /// <summary>Call this after an object has moved.</summary>
    public void OnObjectMoved(CObject obj) => Move(obj, FindCell(obj, obj.level));

    /// <summary>Call this after an object has moved.</summary>
    /// <param name="newPos">Not used: the object has its new position already.</param>
    public void OnObjectMoved(CObject obj, LVector3 newPos) => OnObjectMoved(obj);

    /// <summary>Call this after an object has moved and changed its radius.</summary>
    public void OnObjectMovedAndSizeChanged(CObject obj) => Move(obj, ComputeCellPos(obj));

    /// <summary>Moves an object of this grid to a cell, whose bucket is <paramref name="newBucket"/>.</summary>
    public void ChangeObjectCell(CObject obj, Cell newCell, int newBucket)
    {
        if (obj.Grid != this)
            return;
        Unlink(obj);
        Link(obj, newBucket, newCell);
    }

    /// <summary>The size of a level's cells.</summary>
    public LFloat LevelToSize(int level) => levelSize[level];

    /// <summary>The cell in which an object of such a size and position belongs.</summary>
    public Cell ComputeCellPos(CObject obj)
    {
        int level = 0;
        while (level < HGRID_MAX_LEVELS - 1 && LevelToSize(level) * SPHERE_TO_CELL_RATIO < obj.radius * 2)
            level++;
        return FindCell(obj, level);
    }

    /// <summary>The bucket with a cell's objects, and those of some others.</summary>
    public static int ComputeHashBucketIndex(Cell cellPos) => (int)((uint)cellPos.GetHashCode() % NUM_BUCKETS);

    /// <summary>A key for two objects, the same in either order.</summary>
    public static long ComputeColisionPairKey(CObject a, CObject b) =>
        new Contact(LMath.Max(a.ID, b.ID), LMath.Min(a.ID, b.ID)).Key;

    /// <summary>Checks each overlapping pair once. Objects that a callback removes are skipped.</summary>
    /// <param name="pCallbackFunc">Whether the objects behind two such circles collide.</param>
    /// <param name="collitionResultCallBack">Called for pairs that collide, or that did in the last check.</param>
    public void CheckAllCollision(
        Func<CObject, CObject, bool> pCallbackFunc,
        Action<CObject, CObject, int> collitionResultCallBack
    )
    {
        (lastContacts, contacts) = (contacts, lastContacts);
        contacts.Clear();
        seen.Clear();
        queue.Clear();
        queue.AddRange(objects.Values);
        foreach (CObject obj in queue)
        {
            FindNear(obj);
            foreach (CObject other in near)
            {
                bool isNew = obj.Grid == this && other.Grid == this && seen.Add(ComputeColisionPairKey(obj, other));
                if (!isNew || !Overlap(obj, other) || !pCallbackFunc(obj, other))
                    continue;
                var contact = new Contact(other.ID, obj.ID);
                contacts.Add(contact);
                collitionResultCallBack(other, obj, lastContacts.Contains(contact) ? ETriggerStay : ETriggerEnter);
            }
        }
        lastContacts.Remove(contacts);
        for (int i = 0; i < lastContacts.Count; i++)
        {
            (int a, int b) = lastContacts[i];
            if (objects.TryGetValue(a, out CObject? other) && objects.TryGetValue(b, out CObject? obj))
                collitionResultCallBack(other, obj, ETriggerExit);
        }
    }

    private static bool Overlap(CObject a, CObject b) =>
        LMath.Sqr(a.pos.x - b.pos.x) + LMath.Sqr(a.pos.y - b.pos.y) <= LMath.Sqr(a.radius + b.radius + LFloat.EPSILON);

    private void FindNear(CObject obj)
    {
        near.Clear();
        for (int level = 0; level < HGRID_MAX_LEVELS; level++)
        {
            if (objectsAtLevel[level] == 0)
                continue;
            LFloat size = LevelToSize(level);
            LFloat room = level < HGRID_MAX_LEVELS - 1 ? size * SPHERE_TO_CELL_RATIO : largestRadius;
            LFloat reach = obj.radius + room + LFloat.EPSILON;
            int right = ((obj.pos.x + reach) / size).Ceil();
            int top = ((obj.pos.y + reach) / size).Ceil();
            for (int x = ((obj.pos.x - reach) / size).Floor(); x <= right; x++)
            for (int y = ((obj.pos.y - reach) / size).Floor(); y <= top; y++)
                FindIn(new(x, y, level), obj);
        }
    }

    private void FindIn(Cell cell, CObject obj)
    {
        uint mask = targetMasks[obj.layerMaskIdx];
        for (CObject? other = buckets[ComputeHashBucketIndex(cell)]; other != null; other = other.Next)
        {
            if (other != obj && (mask & other.LayerMask) != 0 && other.cellPos == cell)
                near.Add(other);
        }
    }

    private Cell FindCell(CObject obj, int level)
    {
        LFloat size = LevelToSize(level);
        return new((obj.pos.x / size).ToInt(), (obj.pos.y / size).ToInt(), level);
    }

    private void Move(CObject obj, Cell cell)
    {
        largestRadius = LMath.Max(largestRadius, obj.radius);
        if (obj.cellPos != cell)
            ChangeObjectCell(obj, cell, ComputeHashBucketIndex(cell));
    }

    private void Link(CObject obj, int bucket, Cell cell)
    {
        largestRadius = LMath.Max(largestRadius, obj.radius);
        objectsAtLevel[cell.z]++;
        (obj.bucket, obj.cellPos) = (bucket, cell);
        ref CObject? first = ref buckets[bucket];
        (obj.Previous, obj.Next) = (null, first);
        first?.Previous = obj;
        first = obj;
    }

    private void Unlink(CObject obj)
    {
        objectsAtLevel[obj.level]--;
        obj.Next?.Previous = obj.Previous;
        if (obj.Previous == null)
            buckets[obj.bucket] = obj.Next;
        else
            obj.Previous.Next = obj.Next;
    }
}
