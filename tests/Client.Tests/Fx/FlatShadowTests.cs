/*
 * Checks two kinds of shadow: a blob that is sized and placed by the body above it, and the light
 * direction that a scene sets for flat shadows.
 */
using Engine;

public class FlatShadowTests : FsmTest
{
    /// <summary>
    /// Without a collider the base scale of 2 is kept. Growth is not proportional: from radius 0.5
    /// to 1 the blob gains about 1.1, from 1 to 2 about 6.1.
    /// </summary>
    [Theory]
    [InlineData(0f, 2f)]
    [InlineData(0.5f, 3.8889f)]
    [InlineData(1f, 5f)]
    [InlineData(2f, 11.1111f)]
    public void A_blob_grows_with_the_body(float radius, float size)
    {
        var body = new SceneObject("Monster");
        if (radius > 0f)
            body.AddComponent<SphereCollider>().Radius = radius;
        var character = body.AddComponent<FightableCharacter>();
        body.Transform.Position = Vector3.Right;
        var shadow = new SceneObject("Shadow").AddComponent<Shadow>();

        shadow.Setup(character, Vector3.Up, baseScale: 2f);
        Assert.Equal(size, shadow.Transform.LocalScale.x, 1e-3f);
        // The body's position (1, 0, 0) plus the offset (0, 1, 0).
        Assert.Equal(new Vector3(1f, 1f, 0f), shadow.Transform.Position);
        shadow.ScaleShadow(0.5f);
        Assert.Equal(size / 2f, shadow.Transform.LocalScale.z, 1e-3f);
        // Scaling changes the extent on the ground and leaves the height alone.
        Assert.Equal(1f, shadow.Transform.LocalScale.y);
    }

    [Fact]
    public void A_scene_turns_the_light_of_flat_shadows()
    {
        var old = new SceneObject("Old").AddComponent<PlanarShadowSetting>();
        var setting = new SceneObject("New").AddComponent<PlanarShadowSetting>();
        // The older setting goes after the newer one has taken over, so its end must not clear
        // current.
        old.SceneObject.DestroyNow();
        Assert.Same(setting, PlanarShadowSetting.current);

        setting.Apply();
        Assert.True(World.RenderSettings.GlobalValues.TryGet("_LightDir", out ShaderValue light));
        // The three numbers form a direction of length 1 that points down at 45 degrees.
        Assert.Equal(0.5f, light.Numbers.x, 1e-4f);
        Assert.Equal(-0.7071f, light.Numbers.y, 1e-4f);
        Assert.Equal(0.5f, light.Numbers.z, 1e-4f);
        setting.SceneObject.DestroyNow();
        Assert.Null(PlanarShadowSetting.current);
        Assert.False(World.RenderSettings.GlobalValues.TryGet("_LightDir", out _));
    }
}
