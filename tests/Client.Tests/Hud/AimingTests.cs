/*
 * Checks the meshes and lines that preview a skill, both drawn directly through DrawMeshManager
 * and through the joysticks of the controls. The base class receives the data of a thrown skill,
 * which the joystick tests use with its range of 10. Direct drawings start from a separate hero,
 * whose transform the tests can move freely.
 */
using Engine;
using Lockstep.Math;

/// <summary>The shapes that show where a skill will hit.</summary>
public class AimingTests : ControlTest
{
    private const string Shapes = """
        "attackScopeType": "Parabola",
        "parabolaInfo": { "moveRange": 10, "totalMoveTime": 1, "skillCircle": 2 }
        """;

    private readonly Transform place;

    public AimingTests()
        : base(Shapes) => place = new SceneObject("Hero").Transform;

    private static Mesh MeshOf(SceneObject shape) => shape.GetComponent<MeshRenderer>()!.Mesh!;

    /// <summary>
    /// Built anew on each access, so it takes the position that the hero has at that moment.
    /// </summary>
    private MeshDrawData Ahead => new(Vector3.Forward, place.Position, place);

    [Fact]
    public void A_sector_opens_to_both_sides_of_the_aim()
    {
        SceneObject shape = DrawMeshManager.Instance.DrawSectorSolid(Ahead, new(60f, 5f, ""));
        Mesh mesh = MeshOf(shape);
        // One centre and 50 corners on the arc make 51 vertices. Neighbouring corners span 49
        // triangles with three indices each, hence 147.
        Assert.Equal((51, 147), (mesh.VertexCount, mesh.Indices.Length));
        Assert.Equal(-30f, AngleOf(mesh.Positions[1]), 3);
        Assert.Equal(30f, AngleOf(mesh.Positions[50]), 3);
        Assert.All(mesh.Positions[1..], corner => Assert.Equal(5f, corner.Magnitude, 3));

        // Measured from straight ahead, z, towards the right, x, so the left edge is negative.
        static float AngleOf(Vector3 corner) => MathF.Atan2(corner.x, corner.z) * 180f / MathF.PI;
    }

    [Fact]
    public void A_strip_begins_at_the_player_and_turns_with_the_aim()
    {
        SceneObject shape = DrawMeshManager.Instance.DrawRectangleSolid2D(Ahead, new() { width = 2f, distance = 5f });
        Vector3[] corners = [new(-1f, 0f, 0f), new(-1f, 0f, 5f), new(1f, 0f, 5f), new(1f, 0f, 0f)];
        Assert.All(corners.Zip(MeshOf(shape).Positions), pair => Assert.True(pair.First == pair.Second));
        place.Position = new(3f, 0f, 0f);
        DrawMeshManager.Instance.RotateMeshs(Vector3.Forward, Vector3.Right, place);
        // Turned from forward to right, the corner (1, 0, 5) becomes (5, 0, -1). The hero's new
        // position adds 3 to x.
        Assert.True(shape.Transform.TransformPoint(corners[2]) == new Vector3(8f, 0f, -1f));
    }

    [Fact]
    public void A_throw_comes_down_where_the_aim_is_drawn_to()
    {
        Hold(Skill, Vector2.Right, 0.4f);
        var line = Player.GetComponent<LineRenderer>()!;
        SceneObject landing = Player.SceneObject.FindDescendant("AttackScope")!;
        Assert.Equal(20, line.Points.Length);
        // A full lean throws over the whole range of 10, and the last point is back on the ground.
        Assert.Equal(10f, line.Points[19].x, 2);
        Assert.Equal(0f, line.Points[19].y, 2);
        Assert.True(line.Points[10].y > 1f);
        // Half a lean gives half the range, so the landing circle moves to 5 along the new
        // direction.
        Hold(Skill, new(0f, 0.5f), 0.1f);
        Assert.Equal(5f, landing.Transform.Position.z, 2);
        Assert.True(line.Enabled && landing.ActiveSelf);
        Skill.Lean(null);
        // Letting go has to hide both the line and the circle, since either one left visible fails
        // the check.
        Assert.False(line.Enabled || landing.ActiveSelf);
    }

    /// <summary>
    /// The line renderer sits on the hero itself and can come back from the pool with it, so
    /// drawing must also work in the second life.
    /// </summary>
    [Fact]
    public void A_throw_is_shown_in_each_life_of_a_pooled_hero()
    {
        SpawnPool pool = new SceneObject("HeroPool").AddComponent<SpawnPool>();
        var throwInfo = new ParabolaInfo
        {
            moveRange = 10,
            totalMoveTime = 1,
            skillCircle = 2,
        };
        for (int life = 0; life < 2; life++)
        {
            SceneObject hero = pool.Spawn(place.SceneObject, default, Quaternion.Identity)!;
            var aim = new MeshDrawData(Vector3.Forward, default, hero.Transform);
            Assert.NotNull(DrawMeshManager.Instance.DrawParabola(aim, throwInfo));
            Assert.Equal(20, hero.GetComponent<LineRenderer>()!.Points.Length);
            pool.Despawn(hero);
        }
    }

    /// <summary>The simulation moves the player 20 times per second, the display in each frame.</summary>
    [Fact]
    public void The_shape_goes_with_the_players_picture()
    {
        Hold(Skill, Vector2.Right, 0.4f);
        var line = Player.GetComponent<LineRenderer>()!;
        // The jump and the turn happen in the simulation. The line has to start at the displayed
        // position in every frame, and its far end stays 10 to the right because the aim does not
        // depend on where the player faces.
        Player.moveAgent!.TeleportSimple(new(2, 0, 3));
        Player.moveAgent.LookTo(LVector3.back);
        for (int frame = 0; frame < 6; frame++)
        {
            World.Step();
            Assert.Equal(Player.Transform.Position, line.Points[0]);
            Assert.Equal(10f, line.Points[19].x - line.Points[0].x, 2);
        }
    }

    [Fact]
    public void Who_lets_go_of_one_of_two_aims_sees_the_other_one_again()
    {
        UIJoystickSkill first = Skill;
        // The copy needs the player assigned before it can aim.
        var second = first.SceneObject.Copy(Controls.Transform).GetComponent<UIJoystickSkill>()!;
        second.ResetPlayerSkill(Player);
        Hold(first, Vector2.Right, 0.4f);
        Hold(second, Vector2.Up, 0.4f);
        Assert.Same(second, Controls.curSkillJoystick);
        second.Lean(null);
        World.Step();
        Assert.Same(first, Controls.curSkillJoystick);
        // The landing circle has to be back at the first aim, 10 to the right. Had it stayed with
        // the released one, it would lie straight ahead with x near 0.
        Assert.True(Player.SceneObject.FindDescendant("AttackScope")!.Transform.Position.x > 9f);
    }
}
