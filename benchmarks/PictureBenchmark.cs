/*
 * Draws a crowd of animated figures in a hidden window and times the frames while effects are
 * switched off one after the other. Build creates the scene from generated cubes: one mesh, one
 * material and one clip, which all figures share. The mesh, the joints and the clip's tracks fit
 * together by the names Bone0 to Bone29, so these have to change together. Run leaves everything
 * out if there is no usable display.
 */
using Desktop;
using Engine;

/// <summary>100 running figures of 30 bones with shadow, fog and glow at 1280x720. Needs a screen: run it under xvfb-run.</summary>
public sealed class PictureBenchmark : IBenchmark
{
    private const int Figures = 100;
    private const int Bones = 30;

    // The six sides of a cube, corners clockwise as seen from outside.
    private static readonly Vector3[] Sides =
    [
        Vector3.Right,
        Vector3.Left,
        Vector3.Up,
        Vector3.Down,
        Vector3.Forward,
        Vector3.Back,
    ];

    public void Run()
    {
        // Without a display the benchmark only says why and returns, which Program doesn't count
        // as a failure.
        if (Display.FindProblem() is { } problem)
        {
            Console.WriteLine("  left out: " + problem);
            return;
        }
        using var world = new World();
        world.Assets.AddPacks(world.Paths.Content);
        Build(world);
        using var window = new GameWindow(world, 1280, 720, isHidden: true);
        Report("100 skinned figures, shadow, fog, glow, smoothed edges");
        PassTimes.Report(window);
        // The settings from here on add up: each report keeps what the ones before it changed,
        // except that the samples go back to 1 before the glow is switched off.
        world.Graphics.Samples = 4;
        Report("... with 4 samples a pixel instead of smoothing");
        world.Graphics.Samples = 1;
        world.RenderSettings.Bloom = 0f;
        Report("... without glow");
        world.RenderSettings.Shadows = false;
        Report("... without glow and shadows");

        void Report(string what) =>
            Measure.Report(
                what,
                5,
                count =>
                {
                    for (int i = 0; i < count; i++)
                        window.Step(1f / 60f);
                },
                rounds: 40
            );
    }

    private static void Build(World world)
    {
        var material = new Material(world.Graphics.FindShader("Painted"));
        Mesh body = Body();
        AnimationClip run = Wriggle();
        // Ten by ten figures, 1.7 apart and centred on the origin: figure 0 stands at x = z =
        // -7.65 and figure 99 at 7.65.
        for (int i = 0; i < Figures; i++)
            AddFigure(body, material, run, new((i % 10 - 4.5f) * 1.7f, 0f, (i / 10 - 4.5f) * 1.7f));

        MeshRenderer ground = new SceneObject("Ground").AddComponent<MeshRenderer>();
        ground.Mesh = Boxes(1);
        ground.SharedMaterials = [new(material.Shader) { Color = new(0.5f, 0.75f, 0.4f) }];
        // The cube has edges of 0.2, so the scale makes it 120 wide and 8 high. With its centre at
        // -4 its top lies at 0, just where the lowest cubes of the figures end.
        ground.Transform.Position = new(0f, -4f, 0f);
        ground.Transform.LocalScale = new(600f, 40f, 600f);

        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.FieldOfView = 45f;
        camera.Transform.SetPose(new(0f, 9f, -15f), Quaternion.Euler(new(30f, 0f, 0f)));
    }

    private static void AddFigure(Mesh body, Material material, AnimationClip run, Vector3 place)
    {
        var figure = new SceneObject("Figure");
        figure.Transform.Position = place;
        SkinnedMeshRenderer renderer = figure.AddComponent<SkinnedMeshRenderer>();
        for (int bone = 0; bone < Bones; bone++)
        {
            var joint = new SceneObject($"Bone{bone}");
            joint.Transform.SetParent(figure.Transform, keepWorldPose: false);
            // Puts the joints in three columns and ten rows, from y = 0.1 up to 1.9. They are all
            // direct children of the figure, so the turn of one joint doesn't move another.
            joint.Transform.LocalPosition = new(bone % 3 * 0.25f - 0.25f, 0.1f + bone / 3 * 0.2f, 0f);
        }
        renderer.Mesh = body;
        renderer.SharedMaterials = [material];
        ClipPlayer player = figure.AddComponent<ClipPlayer>();
        player.AddClip(run, "Run");
        player.Play("Run");
    }

    private static AnimationClip Wriggle()
    {
        float[] times = [0f, 0.4f, 0.8f];
        // The last key equals the first and lies at the end of the clip, so the loop closes
        // without a jump. The tracks hold rotations only, and the joints keep the positions that
        // AddFigure gave them.
        Quaternion[] turns = [Quaternion.Identity, Quaternion.Euler(new(50f, 40f, 0f)), Quaternion.Identity];
        return new("Run", 0.8f)
        {
            WrapMode = WrapMode.Loop,
            Tracks =
            [
                .. Enumerable
                    .Range(0, Bones)
                    .Select(bone => new BoneTrack($"Bone{bone}") { Rotations = new(times, turns) }),
            ],
        };
    }

    private static Mesh Body()
    {
        Mesh mesh = Boxes(Bones);
        mesh.BoneNames = [.. Enumerable.Range(0, Bones).Select(bone => $"Bone{bone}")];
        // The cubes all lie at the origin, which makes each one's vertices already relative to its
        // bone. With identity as bind pose, a cube appears where its joint is.
        mesh.BindPoses = [.. Enumerable.Repeat(Matrix4x4.Identity, Bones)];
        // Each vertex has four bone slots, of which only the first is used. Entry 100 belongs to
        // vertex 25, the second vertex of the second cube, and so names bone 1. The highest index,
        // 29, fits into a byte.
        mesh.BoneIndices =
        [
            .. Enumerable.Range(0, mesh.VertexCount * 4).Select(i => (byte)(i % 4 == 0 ? i / 4 / 24 : 0)),
        ];
        mesh.BoneWeights = [.. Enumerable.Repeat(new Vector4(1f, 0f, 0f, 0f), mesh.VertexCount)];
        // Replaces the bounds that Boxes found, which cover only the small pile of cubes at the
        // origin and not the figure that the joints spread out.
        mesh.Bounds = new(Vector3.Up, Vector3.One);
        return mesh;
    }

    /// <summary>Cubes at the origin, 24 vertices each.</summary>
    private static Mesh Boxes(int count)
    {
        var (positions, normals, colors, indices) = (
            new List<Vector3>(),
            new List<Vector3>(),
            new List<Color>(),
            new List<int>()
        );
        for (int box = 0; box < count; box++)
            foreach (Vector3 side in Sides)
            {
                // The cross product with Up would be zero for the top and the bottom, so these two
                // take Right instead.
                Vector3 right = MathF.Abs(side.y) > 0.5f ? Vector3.Right : Vector3.Cross(side, Vector3.Up);
                Vector3 up = Vector3.Cross(right, side);
                int first = positions.Count;
                indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
                foreach (Vector3 corner in new[] { -right - up, up - right, right + up, right - up })
                {
                    // Side and corner are at right angles, so each coordinate becomes 0.1 or -0.1.
                    // The side Right begins with the corner (0.1, -0.1, -0.1). Sides don't share
                    // vertices, since each needs its own normal.
                    positions.Add((side + corner) * 0.1f);
                    normals.Add(side);
                    colors.Add(new(0.5f + box % 4 * 0.1f, 0.6f, 0.9f - box % 5 * 0.1f));
                }
            }
        var mesh = new Mesh("Boxes")
        {
            VertexCount = positions.Count,
            Positions = [.. positions],
            Normals = [.. normals],
            Colors = [.. colors],
            Indices = [.. indices],
            SubMeshes = [new(0, indices.Count)],
        };
        mesh.FindBounds();
        return mesh;
    }
}
