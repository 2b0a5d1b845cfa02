/*
 * Sends five figures through thousands of random moves between four walls and checks after each
 * move that the one that moved is still inside. The constructor sets up figures, ground and walls.
 * Both tests pass their own kind of move to Crowd, which picks the figure, runs the move and then
 * checks the position.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Figures crowd in a small yard with thin walls, and move at random.</summary>
public sealed class WalledGroundTests : MoveAgentTest
{
    private const int HalfWidth = 3;
    private const int Moves = 3000;

    /// <summary>
    /// The seed is fixed and xUnit makes a new instance for each case, so a failing sequence of
    /// moves can be repeated.
    /// </summary>
    private readonly System.Random chance = new(5);
    private readonly KvCharacterMoveAgent[] figures;

    public WalledGroundTests()
    {
        figures = [.. Enumerable.Range(-2, 5).Select(static x => AddFigure<KvCharacterMoveAgent>(x))];
        KvColliderProxy ground = AddBody(
            "Ground",
            new(0, -4, 0),
            new() { colType = EColType.AABB, size = new(40, 3, 40) }
        );
        (ground.IsStatic, ground.SceneObject.Layer) = (true, GameLayer.ID.Ground);
        foreach (int side in (int[])[-1, 1])
        {
            // A wall's centre is 3 from the middle and it is 0.6 thick, so its inner face is at 3
            // - 0.3 = 2.7, the limit that Crowd checks. The length of 7 makes the walls overlap at
            // the corners.
            AddWall(new(side * HalfWidth, 0, 0), new(0.6f, 4, 2 * HalfWidth + 1));
            AddWall(new(0, 0, side * HalfWidth), new(2 * HalfWidth + 1, 4, 0.6f));
        }
    }

    /// <param name="step">The metres that a figure moves in a step.</param>
    [Theory]
    [InlineData(0.25f)] // A walk
    [InlineData(0.9f)] // A rush or a blow
    [InlineData(2.3f)] // A mage's blink
    [InlineData(4f)]
    public void No_move_leads_out(float step) =>
        Crowd(figure => figure.Move(LVector3.forward.RotateByUp(chance.Next(360)) * (LFloat)step));

    [Fact]
    public void Nobody_appears_behind_a_wall()
    {
        int jumps = 0;
        Crowd(figure =>
        {
            LVector3 other = figures[chance.Next(figures.Length)].controller.transform3D.position;
            // A failed search leaves the figure where it is and isn't counted, so the range below
            // demands that at least 750 of the 3000 searches succeed.
            if (!KvCharacterMoveAgent.FindRoom(other, chance.Next(1, 6), LFloat.half, out LVector3 place))
                return;
            figure.TeleportSimple(place);
            jumps++;
        });
        Assert.InRange(jumps, Moves / 4, Moves);
    }

    private void Crowd(Action<KvCharacterMoveAgent> move)
    {
        var visited = new HashSet<(int, int)>();
        for (int i = 0; i < Moves; i++)
        {
            KvCharacterMoveAgent figure = figures[chance.Next(figures.Length)];
            move(figure);
            (float x, float z) = PlaceOf(figure);
            Assert.InRange(MathF.Max(MathF.Abs(x), MathF.Abs(z)), 0f, HalfWidth - 0.3f);
            // Positions are rounded to cells of one metre. The cells from -2 to 2 on both axes
            // make 5 * 5 = 25.
            visited.Add(((int)MathF.Round(x), (int)MathF.Round(z)));
        }
        Assert.InRange(visited.Count, 10, 25); // Nobody got stuck either.
    }
}
