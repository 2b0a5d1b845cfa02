/*
 * Checks a grid that finds overlapping circles by cells whose size grows with the circles. Add
 * files an object under its position and radius, and Check runs one round over the grid and lists
 * the pairs told. A round is compared with the one before, so the same pair is told as entering,
 * staying or leaving. Whoever changes an object's position or radius has to tell the grid before
 * the next round, as objects are found by the cell they were filed under.
 */
using Lockstep.Collision;
using Lockstep.Math;

public class HashGridTests
{
    private readonly HierachyGrid grid = new();

    private CObject Add(LFloat x, LFloat radius, byte layer = 0)
    {
        // Position and radius are set before AddObject, which picks the cell by them.
        var item = new CObject(layer) { pos = new(x, 0, 0), radius = radius };
        grid.AddObject(item);
        return item;
    }

    private List<(int, int, int)> Check()
    {
        List<(int, int, int)> told = [];
        grid.CheckAllCollision((_, _) => true, (a, b, code) => told.Add((a.ID, b.ID, code)));
        return told;
    }

    [Fact]
    public void Pairs_enter_stay_and_exit()
    {
        CObject a = Add(0, 1);
        CObject b = Add(1, 1);
        // Where both look for each other, the one with the higher ID is named first.
        Assert.Equal([(b.ID, a.ID, HierachyGrid.ETriggerEnter)], Check());
        Assert.Equal([(b.ID, a.ID, HierachyGrid.ETriggerStay)], Check());
        b.pos.x = 1000;
        grid.OnObjectMoved(b);
        Assert.Equal([(b.ID, a.ID, HierachyGrid.ETriggerExit)], Check());
        Assert.Empty(Check());
    }

    [Fact]
    public void Layers_choose_whom_they_meet()
    {
        CObject a = Add(0, 1, layer: 3);
        CObject b = Add(0, 1, layer: 31);
        // One side that still looks for the other is enough for a contact, here b. It ends when
        // neither mask includes the other's layer.
        grid.targetMasks[3] = ~b.LayerMask;
        Assert.Equal([(a.ID, b.ID, HierachyGrid.ETriggerEnter)], Check());
        grid.targetMasks[31] = ~a.LayerMask;
        Assert.Equal([(a.ID, b.ID, HierachyGrid.ETriggerExit)], Check());
        Assert.Throws<ArgumentOutOfRangeException>(() => new CObject(32));
    }

    [Theory]
    [InlineData(3.9, 0.5, 0, 0)]
    [InlineData(-3.9, 0.5, 0, 0)]
    [InlineData(-4, 0.5, -1, 0)]
    [InlineData(20, 1, 2, 1)]
    [InlineData(200, 8, 3, 4)]
    [InlineData(200, 50, 3, 4)]
    public void Large_circles_lie_in_large_cells(double x, double radius, int cell, int level)
    {
        CObject item = Add(x, radius);
        // The cell is the position divided by the cell size and cut towards zero, so -3.9 and 3.9
        // share cell 0 and -4 is in cell -1. At level 1 cells are 8 wide, so 20 lies in cell 2. A
        // radius of 50 stays at level 4 although its circle is wider than the 64 of a cell.
        Assert.Equal(new Cell(cell, 0, level), item.cellPos);
        Assert.Equal(4 << level, grid.LevelToSize(item.level));
        Assert.Equal(HierachyGrid.ComputeHashBucketIndex(item.cellPos), item.bucket);
    }

    [Theory]
    [InlineData(101, 1)]
    [InlineData(0, 100)]
    public void Who_is_put_into_a_cell_by_hand_is_found_there(int x, int radius)
    {
        Add(100, 1);
        CObject item = Add(0, 1, layer: 3);
        grid.targetMasks[3] = 0; // It looks for nobody itself.
        (item.pos.x, item.radius) = (x, radius);
        // The fields were changed without telling the grid, so the overlap goes unnoticed until
        // the object is put into the cell and bucket that match its new values.
        Assert.Empty(Check());
        Cell cell = grid.ComputeCellPos(item);
        grid.ChangeObjectCell(item, cell, HierachyGrid.ComputeHashBucketIndex(cell));
        Assert.Single(Check());
    }

    [Theory]
    [InlineData(1, 60)]
    [InlineData(2, 500)]
    public void Each_overlapping_pair_is_found_once(int seed, int reach)
    {
        var chance = new System.Random(seed);
        LFloat Anywhere() => LFloat.FromRaw(chance.Next(-reach * 10000, reach * 10000));
        // About one in five gets a radius of up to 0.4 * reach, the others less than 2, so that
        // several cell levels are in use.
        LFloat AnySize() => LFloat.FromRaw(chance.Next(chance.Next(5) == 0 ? reach * 4000 : 20000));
        List<CObject> items = [.. Enumerable.Range(0, 150).Select(_ => Add(Anywhere(), AnySize()))];
        int found = 0;
        for (int step = 0; step < 40; step++)
        {
            // Copied first, since the loop removes from the list it chooses from.
            foreach (CObject item in items.Where(_ => chance.Next(3) == 0).ToArray())
            {
                item.pos = new(Anywhere(), Anywhere(), Anywhere());
                switch (chance.Next(6))
                {
                    case 0:
                        // The position has already changed here, so removal can't rely on it to
                        // find the old cell.
                        grid.RemoveObject(item);
                        items.Remove(item);
                        break;
                    case 1:
                        item.radius = AnySize();
                        grid.OnObjectMovedAndSizeChanged(item);
                        break;
                    default:
                        grid.OnObjectMoved(item);
                        break;
                }
            }
            items.Add(Add(Anywhere(), AnySize()));
            // The answer by comparing all pairs directly: the higher ID comes first, z plays no
            // part, and touching counts as overlapping.
            IEnumerable<(int, int)> expected =
                from a in items
                from b in items
                where a.ID > b.ID
                let gap = new LVector2(a.pos.x - b.pos.x, a.pos.y - b.pos.y)
                where gap.magnitude <= a.radius + b.radius
                select (a.ID, b.ID);
            var told = Check().Where(line => line.Item3 != HierachyGrid.ETriggerExit).ToArray();
            Assert.Equal(expected.Order(), told.Select(line => (line.Item1, line.Item2)).Order());
            found += told.Length;
        }
        // Makes sure that the rounds had enough contacts for the comparison to mean something.
        Assert.True(found > 500);
    }
}
