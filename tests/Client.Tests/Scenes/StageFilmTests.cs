/*
 * Compares what film cameras show with the stage around them. One test looks for a sky setting
 * beneath each film camera of a scene, the other compares a view from the assets with the scene's
 * own camera.
 */
using Engine;

/// <summary>The films within a stage, which shouldn't look like another place.</summary>
public sealed class StageFilmTests : WorldTest
{
    [Theory]
    [InlineData("Glade")]
    [InlineData("MoonGate")]
    [InlineData("LongNight")]
    [InlineData("Summons")]
    public void Their_sky_is_that_of_the_fight(string scene)
    {
        World.Open(scene);
        Component[] films = [.. World.FindAll<RoomCamera>(true), .. World.FindAll<RoomWinCamera>(true)];
        // Assert.All passes on an empty list, so a scene without films has to fail here.
        Assert.NotEmpty(films);
        Assert.All(
            films,
            static film => Assert.NotNull(film.SceneObject.GetComponentInChildren<SkyBoxSettingApply>(true))
        );
    }

    [Theory]
    [InlineData("Trials", "GateEye")]
    [InlineData("Summons", "Monsters/CaptainView")]
    public void The_camera_flies_back_from_them_without_a_leap(string scene, string view)
    {
        World.Open(scene);
        Camera eye = World.Assets.Find<SceneObject>(view)!.GetComponent<Camera>()!;
        // A different field of view would make the picture jump when the scene's camera takes
        // over.
        Assert.Equal(World.Find("Room/SceneCamera")!.GetComponent<Camera>()!.FieldOfView, eye.FieldOfView);
    }
}
