/*
 * Tests small components that change how scenery is drawn: waves on water, swapped materials,
 * paused particles, a camera without fog and joined meshes. Each test builds its own objects,
 * steps the world, renders where cameras matter, and reads the result from materials, meshes or
 * recorded views. Add gives things the same triangle and a material of the caller's choice.
 * Dispose resets the static quality that the wave test changes.
 */
using Engine;

public class SceneryTests : WorldTest
{
    private readonly Shader shader = new("Plain");
    private readonly Mesh triangle = new("Triangle")
    {
        VertexCount = 3,
        Positions = [default, Vector3.Right, Vector3.Up],
        Indices = [0, 1, 2],
        SubMeshes = [new(0, 3)],
    };

    public override void Dispose()
    {
        GameSettings.quality = GameQuality.Low;
        base.Dispose();
    }

    [Fact]
    public void Rings_grow_and_begin_anew_unless_the_quality_is_low()
    {
        GameSettings.quality = GameQuality.Med;
        Material water = new(shader);
        SceneObject pool = Add("Pool", water).SceneObject;
        // The pool is inactive while the component is added, so the interval is already set when
        // the wave is first enabled.
        pool.SetActive(false);
        Wave wave = pool.AddComponent<Wave>();
        wave.waveIntervalRange = 1;
        pool.SetActive(true);
        Assert.Equal(1f, water.GetFloat("_UseWave"));
        for (int i = 0; i < 4; i++)
            World.Step(0.375f);
        // Four steps of 0.375 s make 1.5 s, and a distance of 0.15 after that is 0.1 per second.
        Assert.Equal(0.15f, water.GetVector("_CurWaveDis").x, 1e-4f);
        World.Step(0.45f);
        World.Step(0.1f);
        // After 2.05 s the second distance must still be close to its start: at 0.1 per second,
        // 0.011 is what a ring covers in 0.11 s, barely more than the last step.
        Assert.InRange(water.GetVector("_CurWaveDis").y, 0f, 0.011f);
        Assert.InRange(water.GetVector("_StartPosX").z, 0.45f, 0.55f);

        GameSettings.SetQuality(GameQuality.Low);
        Assert.Equal((false, 0f), (wave.Enabled, water.GetFloat("_UseWave")));
        GameSettings.SetQuality(GameQuality.High);
        Assert.Equal((true, 1f), (wave.Enabled, water.GetFloat("_UseWave")));
    }

    [Fact]
    public void Another_look_gives_way_to_the_first_one()
    {
        (Material own, Material other) = (new(shader), new(shader));
        MeshRenderer thing = Add("Thing", own);
        var switcher = thing.SceneObject.AddComponent<MaterialSwitcher>();
        switcher.materials = [other];
        switcher.Toggle(true);
        // The repeated call must not remember the other material as the thing's own, or switching
        // off would no longer bring the first one back.
        switcher.Toggle(true);
        Assert.Same(other, thing.SharedMaterials.Single());
        switcher.Toggle(false);
        Assert.Same(own, thing.SharedMaterials.Single());
    }

    [Fact]
    public void An_effect_rests_while_nobody_sees_it()
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Clear = CameraClear.Color;
        World.Assets.Add("Particles/Additive", new Shader("Particles/Additive"));
        World.Assets.Add("Particles/Alpha", new Shader("Particles/Alpha"));
        var effect = new SceneObject("Fire").AddComponent<ParticleSystem>();
        effect.Transform.Position = new(0f, 0f, 10f);
        effect.SceneObject.AddComponent<VisibleController>();
        Draw(until: 100);
        Assert.True(effect.IsPlaying);
        camera.Transform.Rotation = Quaternion.Euler(0f, 180f, 0f);
        Draw(until: 104);
        Assert.False(effect.IsPaused);
        // Turning the camera away does not pause the effect at once: it still runs at frame 104
        // and is paused at 105. The argument is an absolute frame number, not a count of frames to
        // add.
        Draw(until: 105);
        Assert.True(effect.IsPaused);
        camera.Transform.Rotation = Quaternion.Identity;
        Draw(until: 110);
        Assert.False(effect.IsPaused);

        void Draw(int until)
        {
            while (World.Clock.FrameCount < until)
            {
                World.Step();
                World.Graphics.RenderCameras();
            }
        }
    }

    [Fact]
    public void A_camera_may_see_without_fog()
    {
        foreach (string name in new[] { "Scene", "Panel" })
            new SceneObject(name).AddComponent<Camera>().Clear = CameraClear.Color;
        World.Find("Panel")!.AddComponent<RenderToggle>();
        World.Step();
        World.Graphics.RenderCameras();
        Assert.Equal([true, false], World.Graphics.Views.Select(view => view.IsFoggy));
        // Only the Panel view goes without fog; the setting shared by the whole world has to be on
        // again after rendering.
        Assert.True(World.RenderSettings.Fog);
    }

    [Fact]
    public void Things_that_look_alike_become_one_and_get_their_shapes_back()
    {
        var wood = new Material(shader);
        var heap = new SceneObject("Heap");
        MeshRenderer[] crates = [Add("A", wood), Add("B", wood), Add("C", new(shader))];
        Mesh own = crates[0].Mesh!;
        for (int i = 0; i < crates.Length; i++)
        {
            crates[i].Transform.SetParent(heap.Transform);
            crates[i].Transform.Position = new(i * 5f, 0f, 0f);
        }
        var batch = heap.AddComponent<StaticBatching>();
        // Nothing has been combined yet, so this call must leave the crates' own mesh alive.
        batch.UnCombine();
        Assert.True(own.IsAlive());

        batch.Combine();
        Mesh both = crates[0].Mesh!;
        // Crates A and B share a material, so their triangles become one mesh with 3 + 3 vertices
        // and indices. Position 4 is the second corner of B: x = 1 moved by 5 gives 6. C has
        // another material and stays out.
        Assert.Equal((6, 6), (both.VertexCount, both.SubMeshes.Single().IndexCount));
        Assert.Equal(new Vector3(6f, 0f, 0f), both.Positions[4]);
        Assert.Null(crates[1].Mesh);
        Assert.Same(own, crates[2].Mesh);
        batch.UnCombine();
        Assert.All(crates, crate => Assert.Same(own, crate.Mesh));
        Assert.False(both.IsAlive());
    }

    private MeshRenderer Add(string name, Material material)
    {
        MeshRenderer thing = new SceneObject(name).AddComponent<MeshRenderer>();
        // The mesh is shared, so destroying it for one thing would take it from the others too.
        thing.Mesh = triangle;
        thing.SharedMaterials = [material];
        return thing;
    }
}
