/*
 * Checks what gives a scene its look: global shader colours, fog, painted light, the sky and the
 * colour filter of the lowest quality. The tests switch components on and off and read the outcome
 * from World.RenderSettings or from the camera. Red reads a global shader value by name.
 * AddController prepares a ShaderController while its object is inactive, so that it is complete
 * when it starts.
 */
using Engine;

public class MoodTests : WorldTest
{
    private ShaderValues Values => World.RenderSettings.GlobalValues;

    [Fact]
    public void Colours_fade_in_few_steps_and_turn_back_on_the_way()
    {
        AddController();
        World.Step(0.01f);
        ShaderController.SetColor(ShaderController.ColorMode.Ground);
        var seen = new HashSet<Color>();
        for (int i = 0; i < 200; i++)
        {
            World.Step(0.01f);
            if (Values.TryGet("_GroundColor", out ShaderValue value))
                seen.Add(value.Color);
        }
        // The loop makes 200 steps, but the fade may show at most 41 different colours, so it must
        // not set a new one in each frame.
        Assert.InRange(seen.Count, 30, 41);
        float red = Red("_GroundColor");
        Assert.InRange(red, 0.646f, 0.67f); // The fade ends just short of the target colour.
        // Fading the ground leaves the water untouched.
        Assert.Equal(1f, Red("_WaterColor"));

        ShaderController.SetColor(ShaderController.ColorMode.Normal);
        World.Step(0.01f);
        World.Step(0.75f);
        // After 0.76 seconds the colour is on its way back to 1 but not there yet: turning back
        // fades too, from the colour reached.
        Assert.InRange(Red("_GroundColor"), red + 0.1f, 0.9f);
    }

    [Fact]
    public void The_sky_and_other_colours_fade_with_the_same_steps()
    {
        ShaderController controller = AddController();
        Color white = Color.White;
        var lamps = new ShaderController.GlobalColorSetting(white, white, white, white, 0f, 0f, "_LampColor");
        ShaderController.SetSkyBox(ShaderController.SkyBoxMode.Dusky);
        for (int i = 0; i < 75; i++)
        {
            World.Step(0.01f);
            // The setting is passed by reference and keeps its current colour in curCol, from
            // which the next call goes on.
            controller.ColorUpdate(ref lamps, Color.Black);
        }
        // After 75 steps of 0.01 seconds both fades are about halfway, so white on its way to
        // black gives roughly 0.5.
        Assert.InRange(Red("_SkyBoxRate"), 0.45f, 0.55f);
        Assert.InRange(Red("_LampColor"), 0.45f, 0.55f);
        Assert.Equal(Red("_LampColor"), lamps.curCol.r);
    }

    [Fact]
    public void Characters_darken_at_once_and_all_is_bright_again_without_the_controller()
    {
        ShaderController controller = AddController();
        ShaderController.SetLowerBright(true);
        World.Step();
        // One step is enough for the full change to 0.6, so this value does not fade.
        Assert.Equal(0.6f, Red("_BrightForColorMask"));
        controller.Enabled = false;
        // Disabling the controller sets the brightness back without a further step and clears the
        // static flag, which would otherwise outlast it.
        Assert.Equal(1f, Red("_BrightForColorMask"));
        Assert.False(ShaderController.isCharactBrightnessLower);
    }

    [Fact]
    public void Fog_can_be_kept_and_brought_back()
    {
        RenderSettings air = World.RenderSettings;
        (air.FogColor, air.FogStart, air.FogEnd, air.FogMode) = (Color.Red, 5f, 50f, FogMode.Exponential);
        ShaderController controller = AddController();
        controller.FogStoreSetting();
        (air.FogColor, air.FogStart, air.FogEnd, air.FogMode) = (Color.White, 1f, 2f, FogMode.Linear);
        controller.FogResetSetting();
        Assert.Equal((Color.Red, 5f, 50f, FogMode.Exponential), (air.FogColor, air.FogStart, air.FogEnd, air.FogMode));
    }

    [Fact]
    public void A_scene_keeps_its_colours_at_the_lowest_quality()
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        ColorAdjustment filter = camera.SceneObject.AddComponent<ColorAdjustment>();
        // The filter starts disabled; the scene's setting must switch it on at low quality, copy
        // its red value, and switch it off again when disabled.
        filter.Enabled = false;
        GameMainCamera.Instance.SetGameMainCamera(camera);
        GameSettings.SetQuality(GameQuality.Low);
        CameraColorSetting setting = new SceneObject("Evening").AddComponent<CameraColorSetting>();
        setting.red = 0.5f;
        World.Step();
        Assert.Equal((true, 0.5f), (filter.Enabled, filter.red));
        setting.Enabled = false;
        Assert.False(filter.Enabled);
        GameSettings.SetQuality(GameQuality.High);
        GameMainCamera.Instance.SetGameMainCamera(null);
    }

    [Fact]
    public void A_scenes_fog_goes_with_it_but_not_the_next_ones()
    {
        RenderSettings air = World.RenderSettings;
        (air.FogColor, air.FogStart, air.FogMode) = (Color.Red, 5f, FogMode.Exponential);
        FogSetting first = AddFog(10f);
        World.Step();
        Assert.Equal((true, 10f, FogMode.Linear), (air.Fog, air.FogStart, air.FogMode));
        FogSetting second = AddFog(20f);
        World.Step();
        // The second fog is in force by now, so the end of the first must not touch it.
        first.SceneObject.DestroyNow();
        Assert.Equal((true, 20f), (air.Fog, air.FogStart));
        second.SceneObject.DestroyNow();
        // When the last fog goes, fog is turned off and the start returns to 10, the value that
        // the second one found when it came.
        Assert.Equal((false, 10f), (air.Fog, air.FogStart));

        static FogSetting AddFog(float start)
        {
            FogSetting setting = new SceneObject("Fog").AddComponent<FogSetting>();
            setting.fog.start = start;
            return setting;
        }
    }

    [Fact]
    public void Painted_light_comes_and_goes_with_its_scene()
    {
        Lightmap[] before = [new(new Texture("Old", 1, 1))];
        World.RenderSettings.Lightmaps = before;
        var place = new SceneObject("Light");
        // Kept inactive until all fields are filled, because the manager applies them as soon as
        // it is activated, without waiting for a step.
        place.SetActive(false);
        var manager = place.AddComponent<LightMappingManager>();
        manager.lightMappingSetting = new()
        {
            lightmaps = [new(), new()],
            lightmapsMode = LightmapsMode.Directional,
            lightProbes = [new()],
        };
        (manager.defaultLightmap, manager.restoreLightmapOnDisable) = (true, true);

        place.SetActive(true);
        Assert.Equal(2, World.RenderSettings.Lightmaps.Length);
        Assert.Single(World.RenderSettings.LightProbes);
        Assert.Equal(LightmapsMode.Directional, World.RenderSettings.LightmapsMode);
        place.SetActive(false);
        // The very same array must return, while the probes are emptied and the mode goes back to
        // non-directional.
        Assert.Same(before, World.RenderSettings.Lightmaps);
        Assert.Empty(World.RenderSettings.LightProbes);
        Assert.Equal(LightmapsMode.NonDirectional, World.RenderSettings.LightmapsMode);

        place.SetActive(true);
        World.RenderSettings.Lightmaps = before; // As the next scene does.
        place.DestroyNow();
        Assert.Same(before, World.RenderSettings.Lightmaps);
    }

    [Fact]
    public void Each_camera_of_the_battle_gets_the_scenes_sky()
    {
        var sky = new Material(new Shader("Sky"));
        var setting = new SceneObject("Sky").AddComponent<SkyBoxSetting>();
        setting.material = sky;
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        GameMainCamera.Instance.SetGameMainCamera(camera);
        // The sky is given to the camera when the view takes it over. With the setting destroyed,
        // the next camera gets none.
        Assert.Same(sky, camera.Sky);
        setting.SceneObject.DestroyNow();
        Camera next = new SceneObject("Next").AddComponent<Camera>();
        GameMainCamera.Instance.SetGameMainCamera(next);
        Assert.Null(next.Sky);
        GameMainCamera.Instance.SetGameMainCamera(null);
    }

    private static ShaderController AddController()
    {
        var place = new SceneObject("Mood");
        place.SetActive(false);
        var controller = place.AddComponent<ShaderController>();
        // Must be set before the object becomes active, since activation starts the controller.
        controller.isInit = true;
        place.SetActive(true);
        return controller;
    }

    /// <summary>
    /// Returns -1 for a value that was never set, which lies outside the range of the expected
    /// colours and so fails the comparison.
    /// </summary>
    private float Red(string name) => Values.TryGet(name, out ShaderValue value) ? value.Numbers.x : -1f;
}
