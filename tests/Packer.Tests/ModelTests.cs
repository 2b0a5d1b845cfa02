/*
 * Builds models in code and checks what is left of them after conversion or sampling. The first
 * tests write a small robot as glTF, convert it and read the mesh, clip and template back with the
 * engine's own readers, so writer, converter and readers must agree. The last test needs no file:
 * it samples the running motion of a figure and follows one foot through it.
 */
using System.Text;
using Art;
using Engine;

public class ModelTests
{
    /// <summary>Converts a glTF file into assets, by kind and name.</summary>
    private static Dictionary<(string Kind, string Name), byte[]> Convert(byte[] glb) =>
        new ModelConverter()
            .Convert(new SourceFile("character/Robot.glb", "", () => glb))
            .ToDictionary(asset => (asset.Kind, asset.Name), asset => asset.Bytes);

    private static Model Robot()
    {
        Rig rig = new Rig()
            .Bone("Hips", null, 0f, 1f, 0f)
            .Bone("ArmR", "Hips", 0.5f, 1.5f, 0f)
            .Point("WeaponR", "ArmR", 0.5f, 1f, 0.25f, Engine.Quaternion.Euler(0f, 90f, 0f));
        return new Model("Robot", rig)
            .With("BodyMesh", Solid.Box(1f, 1f, 1f, 0f).Paint(new Color(0.5f, 0.25f, 1f)).Move(1f, 0f, 0f).Ride("ArmR"))
            .With(new Motion("Wave", 0.5f).Sheet("turn ArmR 0: 0 | .5: 0 30"));
    }

    [Fact]
    public void A_model_keeps_its_sides_colours_and_bones()
    {
        var assets = Convert(GlbWriter.Write(Robot()));
        Mesh mesh = Mesh.Read(new MemoryStream(assets[("mesh", "Robot/BodyMesh")]), "");
        // The box was moved to one side on purpose. If the conversion between the axes of the file
        // and the engine mirrored x, the centre would be at -1.
        Assert.Equal(new Vector3(1f, 0f, 0f), mesh.Bounds.center);
        Assert.Equal(0.25f, mesh.Colors![0].g, 0.01f);
        Assert.Equal(["ArmR"], mesh.BoneNames);
        // A bind pose leads from the model's space into that of the bone, so the place where ArmR
        // rests has to become the origin.
        Assert.Equal(new Vector3(0f, 0f, 0f), mesh.BindPoses[0].TransformPoint(new(0.5f, 1.5f, 0f)));
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            Vector3 a = mesh.Positions[mesh.Indices[i]];
            // The order of the corners decides which way a triangle faces. The box is convex, so
            // the cross product must point away from its centre at every corner.
            Vector3 facing = Vector3.Cross(
                mesh.Positions[mesh.Indices[i + 1]] - a,
                mesh.Positions[mesh.Indices[i + 2]] - a
            );
            Assert.True(Vector3.Dot(facing, a - mesh.Bounds.center) > 0f, "a triangle looks inwards");
        }

        var clip = AnimationClip.Read(new MemoryStream(assets[("clip", "Robot/Wave")]), "Wave");
        BoneTrack arm = clip.Tracks.Single(track => track.Bone == "ArmR");
        Assert.Equal(0.5f, clip.Length);
        // The motion turns the arm from 0 to 30 degrees in its half second, so the last key holds
        // the full turn.
        Assert.True(Quaternion.Angle(Quaternion.Euler(0f, 30f, 0f), arm.Rotations.Values[^1]) < 0.1f);

        using var world = new World();
        SceneObject robot = Template.Read(world, Encoding.UTF8.GetString(assets[("template", "Robot")]));
        Transform hand = robot.FindDescendant("WeaponR")!.Transform;
        Assert.True(Vector3.Distance(new(0.5f, 1f, 0.25f), hand.Position) < 1e-4f);
        // WeaponR was given a turn of 90 degrees about the y axis, which takes forward to right.
        Assert.True(Vector3.Angle(Vector3.Right, hand.Forward) < 0.1f);
    }

    [Fact]
    public void What_is_no_model_is_refused()
    {
        byte[] whole = GlbWriter.Write(Robot());
        // Half a file still begins like a proper one, so this checks the lengths inside it, while
        // the next line checks the start.
        Assert.Throws<InvalidDataException>(() => Convert(whole[..(whole.Length / 2)]));
        Assert.Throws<InvalidDataException>(() => Convert("not a model"u8.ToArray()));
    }

    [Theory]
    [InlineData(nameof(Knight))]
    [InlineData(nameof(Troll))]
    public void A_running_foot_stays_where_it_was_set_down(string figure)
    {
        Model model = figure == nameof(Knight) ? Knight.Make() : Troll.Make();
        Motion run = model.Motions.Single(motion => motion.Name == "Run");
        (float[] times, JointKeys[] joints) = Take.Of(model.Rig!, run);
        // The motion runs on the spot, so the way covered by then is added to z. At speed 2 a
        // standing foot must slide back 0.2 in 0.1 seconds for the sum to stay the same.
        float[] places = [.. times.Select((time, frame) => BallOfFoot(model.Rig!, joints, frame).z + run.Speed * time)];
        float[] heights = [.. times.Select((_, frame) => BallOfFoot(model.Rig!, joints, frame).y)];

        // Frames count as standing if the ball of the foot is nearly on the ground in the first
        // half of the loop.
        int[] standing =
        [
            .. Enumerable.Range(0, times.Length).Where(frame => heights[frame] < 0.01f && frame < times.Length / 2),
        ];
        // With one frame or none the spread below would prove nothing.
        Assert.True(standing.Length >= 3);
        Assert.True(standing.Max(frame => places[frame]) - standing.Min(frame => places[frame]) < 0.03f);
        Assert.True(Quaternion.Angle(joints[0].Turns[0], joints[0].Turns[^1]) < 0.1f, "the loop jerks");
    }

    private static Vector3 BallOfFoot(Rig rig, JointKeys[] joints, int frame)
    {
        int foot = rig["FootR"];
        float ankle = rig.Joints[foot].Rest.y;
        // Starts at the ankle and goes down by its rest height, to the ground, and a little
        // further forward: an ankle at 0.1 gives (0, -0.1, 0.11).
        var ball = new Vector3(0f, -ankle, ankle * 1.1f);
        // Climbs from the foot to the root, turning the point by each joint and then adding the
        // joint's place, which brings it into the space of the parent. A negative parent index
        // ends the climb.
        for (int i = foot; i >= 0; i = rig.Joints[i].Parent)
            ball = joints[i].Places[frame] + joints[i].Turns[frame] * ball;
        return ball;
    }
}
