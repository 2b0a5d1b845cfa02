/*
 * Times world frames with 100 animated figures and then with 40 particle effects, each both
 * without and with the camera rendering call. Clip and Figure build the test data in code, and
 * bones, tracks and mesh find each other by the names Bone0 to Bone29. Run switches between one
 * clip and a blend of two only through the speed parameter. It destroys the figures before it
 * makes the effects, so the two loads are measured apart.
 */
using Engine;

/// <summary>100 animated figures and a screen full of effects, without drawing them.</summary>
public class FiguresAndEffects : IBenchmark
{
    private const int Figures = 100;
    private const int Bones = 30;

    public void Run()
    {
        using var world = new World();
        AnimationClip run = Clip("run", 0.8f);
        AnimationClip idle = Clip("idle", 2f);
        Animator[] animators = [.. Enumerable.Range(0, Figures).Select(_ => Figure(run, idle))];
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new(0f, 0f, -20f);

        // Speed 0 sits exactly on the idle clip's blend value, so that clip plays alone.
        foreach (Animator animator in animators)
            animator.SetFloat("speed", 0f);
        Measure.Report("Frame: 100 figures of 30 bones, one clip each", 100, Frames);
        // Halfway between the blend values 0 and 1, so both clips contribute.
        foreach (Animator animator in animators)
            animator.SetFloat("speed", 0.5f);
        Measure.Report("Frame: 100 figures of 30 bones, two blended clips each", 100, Frames);
        Measure.Report("The same with bones for the drawing", 100, FramesWithPictures);
        foreach (Animator animator in animators)
            animator.SceneObject.DestroyNow();

        for (int i = 0; i < 40; i++)
        {
            // A rate of 50 with a lifetime of 1 settles at about 50 live particles per effect.
            ParticleSystem effect = new SceneObject("Effect").AddComponent<ParticleSystem>();
            effect.Rate = 50f;
            effect.StartLifetime = 1f;
            effect.SharedMaterials = [new Material(new Shader("Plain"))];
        }
        // Lets the effects fill up first, or the early rounds would measure fewer particles.
        for (int i = 0; i < 120; i++)
            world.Step();
        Measure.Report("Frame: 40 effects with 50 particles each", 100, Frames);
        Measure.Report("The same with their meshes", 100, FramesWithPictures);

        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
                world.Step();
        }

        void FramesWithPictures(int count)
        {
            for (int i = 0; i < count; i++)
            {
                world.Step();
                world.Graphics.RenderCameras();
            }
        }
    }

    private static AnimationClip Clip(string name, float length)
    {
        // The 25 keys divide the length into 24 equal parts, with the first at 0 and the last at
        // the end. In a clip of 0.8 seconds, key 12 lies at 0.4.
        float[] times = [.. Enumerable.Range(0, 25).Select(key => key * length / 24f)];
        Quaternion[] turns = [.. times.Select(time => Quaternion.Euler(MathF.Sin(time) * 40f, time * 10f, 0f))];
        // Only Bone0 has position keys, which raise it by one unit per second. All tracks share
        // the same arrays of times and turns.
        return new(name, length)
        {
            WrapMode = WrapMode.Loop,
            Tracks =
            [
                .. Enumerable
                    .Range(0, Bones)
                    .Select(bone => new BoneTrack($"Bone{bone}")
                    {
                        Positions =
                            bone == 0
                                ? new(times, [.. times.Select(time => new Vector3(0f, time, 0f))])
                                : Keys<Vector3>.None,
                        Rotations = new(times, turns),
                    }),
            ],
        };
    }

    /// <summary>A figure with five chains of six bones and a skinned mesh.</summary>
    private static Animator Figure(AnimationClip run, AnimationClip idle)
    {
        var figure = new SceneObject("Figure");
        Transform parent = figure.Transform;
        for (int i = 0; i < Bones; i++)
        {
            var bone = new SceneObject($"Bone{i}");
            // Every sixth bone starts a new chain at the figure itself: bone 6 hangs on the
            // figure, bone 7 on bone 6.
            bone.Transform.SetParent(i % 6 == 0 ? figure.Transform : parent);
            bone.Transform.LocalPosition = new(0f, 0.1f, 0f);
            parent = bone.Transform;
        }
        var body = figure.AddComponent<SkinnedMeshRenderer>();
        // Names and bind poses run in parallel, one of each per bone.
        body.Mesh = new("Body")
        {
            BoneNames = [.. Enumerable.Range(0, Bones).Select(bone => $"Bone{bone}")],
            BindPoses = [.. Enumerable.Repeat(Matrix4x4.Identity, Bones)],
            SubMeshes = [new(0, 3)],
            Bounds = new(Vector3.Zero, Vector3.One),
        };
        body.SharedMaterials = [new Material(new Shader("Plain"))];
        var animator = figure.AddComponent<Animator>();
        animator.Controller = new()
        {
            States =
            [
                new()
                {
                    // Blends by the parameter that Run sets: 0 is pure idle, 1 pure run.
                    Name = "Move",
                    BlendParameter = "speed",
                    Blend = [new() { Clip = idle, Value = 0f }, new() { Clip = run, Value = 1f }],
                },
            ],
        };
        return animator;
    }
}
