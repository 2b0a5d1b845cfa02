using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>A square cell on one level of the grid. Cells at index 0 extend to both sides of zero.</summary>
internal readonly record struct Cell(int X, int Y, int Level)
{
    /// <summary>A hash that spreads neighbouring cells.</summary>
    public uint Hash => (uint)X * 0x8DA6B343 + (uint)Y * 0xD8163841 + (uint)Level * 0xCB1AB31F;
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

    private const int LevelCount = 5;
    private const int BucketCount = 1024;
    private const int LayerCount = 32;

    /// <summary>Cells are at least this many times as large as their circles, but for the last level.</summary>
    private const int CellToCircle = 4;

    private static readonly LFloat minCellSize = 4;

    private readonly CObject?[] buckets = new CObject?[BucketCount];
    private readonly int[] objectsAtLevel = new int[LevelCount];
    private readonly SortedList<int, CObject> objects = [];
    private LFloat largestRadius;

    // Reused by each check of all objects.
    private readonly List<CObject> queue = [];
    private readonly List<CObject> near = [];
    private readonly HashSet<long> seen = [];
    private ContactList contacts = new();
    private ContactList lastContacts = new();

    public HierachyGrid() => Array.Fill(targetMasks, uint.MaxValue);

    /// <summary>For each layer index, the masks of the layers whose objects it collides with; at first all.</summary>
    public uint[] targetMasks { get; } = new uint[LayerCount];

    public void AddObject(CObject obj)
    {
        objects.Add(obj.ID, obj);
        obj.Grid = this;
        largestRadius = LMath.Max(largestRadius, obj.radius);
        Link(obj, FindCell(obj));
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
    public void OnObjectMoved(CObject obj) => Move(obj, FindCell(obj, obj.Cell.Level));

    /// <summary>Call this after an object has moved and changed its radius.</summary>
    public void OnObjectMovedAndSizeChanged(CObject obj) => Move(obj, FindCell(obj));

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
                bool isNew = obj.Grid == this && other.Grid == this && seen.Add(PairKey(obj.ID, other.ID));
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

    private static long PairKey(int a, int b) => new Contact(LMath.Max(a, b), LMath.Min(a, b)).Key;

    private static bool Overlap(CObject a, CObject b) =>
        LMath.Sqr(a.pos.x - b.pos.x) + LMath.Sqr(a.pos.y - b.pos.y) <= LMath.Sqr(a.radius + b.radius + LFloat.EPSILON);

    private void FindNear(CObject obj)
    {
        near.Clear();
        for (int level = 0; level < LevelCount; level++)
        {
            if (objectsAtLevel[level] == 0)
                continue;
            LFloat size = CellSize(level);
            LFloat room = level < LevelCount - 1 ? size / CellToCircle : largestRadius;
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
        for (CObject? other = BucketOf(cell); other != null; other = other.Next)
        {
            if (other != obj && (mask & other.LayerMask) != 0 && other.Cell == cell)
                near.Add(other);
        }
    }

    private ref CObject? BucketOf(Cell cell) => ref buckets[cell.Hash % BucketCount];

    private static LFloat CellSize(int level) => minCellSize * (1 << level);

    private static Cell FindCell(CObject obj)
    {
        int level = 0;
        while (level < LevelCount - 1 && CellSize(level) < obj.radius * 2 * CellToCircle)
            level++;
        return FindCell(obj, level);
    }

    private static Cell FindCell(CObject obj, int level)
    {
        LFloat size = CellSize(level);
        return new((obj.pos.x / size).ToInt(), (obj.pos.y / size).ToInt(), level);
    }

    private void Move(CObject obj, Cell cell)
    {
        largestRadius = LMath.Max(largestRadius, obj.radius);
        if (obj.Grid != this || obj.Cell == cell)
            return;
        Unlink(obj);
        Link(obj, cell);
    }

    private void Link(CObject obj, Cell cell)
    {
        objectsAtLevel[cell.Level]++;
        obj.Cell = cell;
        ref CObject? first = ref BucketOf(cell);
        (obj.Previous, obj.Next) = (null, first);
        first?.Previous = obj;
        first = obj;
    }

    private void Unlink(CObject obj)
    {
        objectsAtLevel[obj.Cell.Level]--;
        obj.Next?.Previous = obj.Previous;
        if (obj.Previous == null)
            BucketOf(obj.Cell) = obj.Next;
        else
            obj.Previous.Next = obj.Next;
    }
}
