/*
 * Checks the camera clip that the room behaviour "Entrance" plays through its child "Eye": who is
 * hidden and who stands still during the film, and what its end brings back. The film tests go
 * through BeginFilm, which supplies the fades and the clip, begins the room and activates the
 * behaviour. They then let time pass and read whether the eye is active, whether the characters'
 * AI is locked and which renderers are on. One test uses a StateCamera instead. The fades are
 * static, so Dispose has to clear them.
 */
using Engine;
using Lockstep.Math;

/// <summary>A scene with a camera of its own; the clip is a second long.</summary>
public class CutSceneTests()
    : RoomTest(
        """
        { "name": "Entrance", "components": { "RoomPlayMonsterEnterCameraBehavoir": { "cameraAnimName": "Enter" } },
          "children": [{ "name": "Eye", "components": { "RoomCamera": {}, "Camera": {}, "ClipPlayer": {} } }] }
        """
    )
{
    public override void Dispose()
    {
        // Static delegates outlive the test instance; left set, they would run in whatever test
        // comes next, including the one that fails on a fade.
        LuaFunctionHelper.FadeInBlackScreen = LuaFunctionHelper.FadeOutBlackScreen = null;
        base.Dispose();
    }

    [Fact]
    public void Nobody_thinks_until_the_clip_is_over()
    {
        // The eye is still inactive at this point, so the search has to include inactive objects.
        SceneObject eye = Room.FindSceneObject("Eye", activeOnly: false)!;
        MeshRenderer meat = AddMeat();
        MeshRenderer coin = AddCoin(isPicked: false);
        MeshRenderer pickedCoin = AddCoin(isPicked: true);
        RoomBehavior entrance = BeginFilm(eye);
        // Added while the film is running: things that arrive late have to be hidden like those
        // that were there at its start.
        MeshRenderer newMeat = AddMeat();
        World.Run(seconds: 0.9f);
        // They may lie right before the camera.
        Assert.Equal((false, false, false), (meat.Enabled, newMeat.Enabled, coin.Enabled));
        Loop.ExecuteOneDefaultFrame();
        Assert.Equal(
            (true, true, true),
            (eye.ActiveInHierarchy, entrance.isRunning, RoomStatic.IsLockingCharactersAI())
        );
        // 0.9 and 0.3 seconds make 1.2, just past the end of the one second clip.
        World.Run(seconds: 0.3f);
        Loop.ExecuteOneDefaultFrame();
        Assert.Equal(
            (false, false, false),
            (eye.ActiveInHierarchy, entrance.isRunning, RoomStatic.IsLockingCharactersAI())
        );
        // The picked coin had its renderer off before the film. The end may only give back what
        // the film itself took away, so this one stays dark.
        Assert.Equal((true, true, true, false), (meat.Enabled, newMeat.Enabled, coin.Enabled, pickedCoin.Enabled));
    }

    /// <summary>
    /// Without a delay the film has already begun when it is cut off; with 0.8 seconds it is cut
    /// off while still waiting. Both have to release the lock, whether the behaviour is deactivated
    /// or its object is destroyed.
    /// </summary>
    [Theory]
    [InlineData(false, 0f)]
    [InlineData(true, 0f)]
    [InlineData(false, 0.8f)]
    [InlineData(true, 0.8f)]
    public void Everybody_goes_on_when_another_part_ends_or_destroys_it_before(bool isDestroyed, float delay)
    {
        MeshRenderer meat = AddMeat();
        RoomBehavior entrance = BeginFilm(Room.FindSceneObject("Eye", activeOnly: false)!, delay);
        Assert.True(RoomStatic.IsLockingCharactersAI());
        if (isDestroyed)
            entrance.SceneObject.Destroy();
        else
            entrance.SetActivated(false);
        World.Run(seconds: 1.3f);
        Loop.ExecuteOneDefaultFrame();
        Assert.False(RoomStatic.IsLockingCharactersAI());
        Assert.True(meat.Enabled);
    }

    [Theory]
    [InlineData("Enter", true)]
    [InlineData("", false)] // Without a clip the film never comes.
    public void Everybody_waits_during_its_delay(string clip, bool isShown)
    {
        SceneObject eye = Room.FindSceneObject("Eye", activeOnly: false)!;
        // The name has to be changed before BeginFilm, because that activates the behaviour.
        Find<RoomPlayMonsterEnterCameraBehavoir>("Entrance").cameraAnimName = clip;
        BeginFilm(eye, delay: 0.8f);
        Step(15);
        Assert.Equal((false, true), (eye.ActiveInHierarchy, RoomStatic.IsLockingCharactersAI()));
        Step(2);
        // The delay of 0.8 seconds runs out after step 15 and by step 17. Without a clip the lock
        // goes at that moment too, or the characters would stand still for good.
        Assert.Equal((isShown, isShown), (eye.ActiveInHierarchy, RoomStatic.IsLockingCharactersAI()));
    }

    [Fact]
    public void Its_end_neither_darkens_the_result_nor_brings_anything_back_before_the_winner()
    {
        MeshRenderer meat = AddMeat();
        SceneObject eye = Room.FindSceneObject("Eye", activeOnly: false)!;
        BeginFilm(eye);
        RoomStatic.OnStageEnded();
        // Replaced only now, since BeginFilm installs its own fades and would overwrite it. From
        // here on a fade-in can only come from what follows the end of the stage.
        LuaFunctionHelper.FadeInBlackScreen = static _ => Assert.Fail("The screen darkens");
        World.Run(seconds: 1.3f);
        // The last value belongs to meat that is added after the film is over: even new things
        // stay hidden until the winner is shown.
        Assert.Equal((false, false, false), (eye.ActiveSelf, meat.Enabled, AddMeat().Enabled));
    }

    [Fact]
    public void A_states_camera_that_ends_after_the_victory_brings_nothing_back_either()
    {
        Begin();
        MeshRenderer meat = AddMeat();
        var camera = new StateCamera();
        // Hides the meat without any room behaviour, so the rule is checked for a second kind of
        // camera.
        camera.Show(new SceneObject("Rig"));
        Assert.False(meat.Enabled);
        RoomStatic.OnStageEnded();
        camera.End();
        World.Run(seconds: 1.5f);
        Assert.False(meat.Enabled);
    }

    private static MeshRenderer AddMeat()
    {
        // The renderer is returned because the tests look only at whether it is enabled; the food
        // itself is registered with the room here.
        MeshRenderer meat = new SceneObject("Meat").AddComponent<MeshRenderer>();
        Food food = meat.SceneObject.AddComponent<Food>();
        food.foodType = EFoodType.Food;
        RoomStatic.AddFood(food);
        return meat;
    }

    private static MeshRenderer AddCoin(bool isPicked)
    {
        MeshRenderer coin = new SceneObject("Coin").AddComponent<MeshRenderer>();
        Reward reward = coin.SceneObject.AddComponent<Reward>();
        if (isPicked)
        {
            reward.OnPicked();
            reward.EnableRender(false);
        }
        return coin;
    }

    private RoomBehavior BeginFilm(SceneObject eye, float delay = 0f)
    {
        // Both fades call back at once, so the film never waits for a screen that nobody draws.
        LuaFunctionHelper.FadeInBlackScreen = LuaFunctionHelper.FadeOutBlackScreen = static done => done?.Invoke();
        eye.GetComponent<ClipPlayer>()!.AddClip(new AnimationClip("Enter", 1f), "Enter");
        Begin();
        RoomBehavior entrance = Find<RoomBehavior>("Entrance");
        Assert.False(eye.ActiveInHierarchy);
        // The delay has to be in place before the activation that starts counting it.
        entrance.activeDelay = (LFloat)delay;
        entrance.SetActivated(true);
        return entrance;
    }
}
