/*
 * Plays the stage "Trials" through its four seasons up to the chest, and checks some of its parts
 * alone. The long test has to keep the order of the stage: fruits, plate, shrooms, plate, shadow
 * knight, plate, trees, chest, where each step unlocks the next and Aim tells which one is due.
 * StandAt moves the hero straight to a place, and WakeSpring and Opens hold the steps of spring
 * and of the chest. Shorter tests switch on a single part through FindSceneObject or Command
 * instead of playing up to it.
 */
using Engine;
using KvPackSystem;
using Lockstep;
using Lockstep.Math;

/// <summary>The fourth stage.</summary>
public sealed class TrialsTests() : StageTest("Trials")
{
    /// <summary>
    /// The headline of the current task, which the tests use to see how far the stage has come.
    /// </summary>
    private string Aim => World.Find("Room/GUI/Play/Aim/Text")!.GetComponent<Label>()!.Text;

    private static RoomCommandHandler Command(string name) =>
        RoomStatic.FindSceneObject(name)!.GetComponent<RoomCommandHandler>()!;

    /// <summary>
    /// The effect exists only while it snows, so its presence tells winter from spring.
    /// </summary>
    private bool IsSnowing => World.Find("Room/SceneCamera/FxSnow_Root") != null;

    /// <summary>
    /// Whatever monsters are there at the moment: the shrooms in autumn, the wisps of the frost in
    /// spring.
    /// </summary>
    private static Monster[] Herd => [.. RoomStatic.GetFightableCharacters().OfType<Monster>()];

    /// <summary>
    /// The arrows are told apart by the name of their parent, such as "Ways on" or "Ways to the
    /// fruits".
    /// </summary>
    private int CountSigns(string ways) =>
        World.FindAll<Widget>().Count(arrow => arrow.Transform.Parent?.SceneObject.Name == $"Ways {ways}");

    private void StandAt(float x, float z) => Self.transform3D.position = new Vector3(x, 0f, z).ToLVector3();

    [Fact]
    public void Four_seasons_lead_to_the_chest()
    {
        // Keeps a fall on the long way from ending the stage.
        World.FindFirst<ScriptedStage>()!.lives = 9;
        World.Run(seconds: 2f);
        Patience.Until(
            static () => RoomStatic.GetFoods(EFoodType.Food).Count == 0,
            () =>
            {
                List<Food> left = RoomStatic.GetFoods(EFoodType.Food);
                // The number has to follow the fruits that are left in each round, so with three
                // left it ends in "3 left".
                Assert.Equal($"Summer: eat the star fruits! {left.Count} left", Aim);
                Self.transform3D.position = left[0].transform3D.position;
                World.Run(seconds: 0.5f);
            }
        );
        World.Run(seconds: 1f);
        Assert.Equal("Step onto the shining plate", Aim);
        // The plate lies at the origin, so this same call leads on after summer, autumn and
        // winter.
        StandAt(0f, 0f);
        World.Run(seconds: 2f);
        Assert.Equal("Autumn: lead the shrooms into the ring", Aim);
        Assert.InRange(Herd.Length, 6, 7); // Sometimes a guest is among them.

        // The shrooms follow the player into the ring.
        for (float time = 0f; Aim != "The next plate leads wherever it likes"; time += 0.5f)
        {
            Assert.InRange(time, 0f, 30f);
            // Put back in each round, since blows can push the hero out of the ring, and healed so
            // that he survives them.
            StandAt(7f, -4.5f);
            Self.curHP = Self.maxHP;
            World.Run(seconds: 0.5f);
        }
        Assert.All(Herd, static shroom => Assert.False(shroom.factionEffect!.ActiveSelf)); // The mark of an opponent.
        World.Run(seconds: 1f); // A blow may be on its way.
        int left = Self.curHP;
        World.Run(seconds: 3f);
        Assert.Equal((left, 6), (Self.curHP, Herd.Count(static shroom => !shroom.isDead)));
        // Sets the shrooms in a circle around the hero, 60 degrees apart: the first at 0, the
        // second at 60, the sixth at 300 degrees, each 0.81 away.
        foreach ((int i, Monster shroom) in Herd.Index())
        {
            Vector3 way = Quaternion.Euler(0f, 60f * i, 0f) * Vector3.Forward * 0.81f;
            shroom.transform3D.position = Self.transform3D.position + way.ToLVector3();
        }
        LVector3 midst = Self.transform3D.position;
        World.Input.Press(Key.A);
        World.Run(seconds: 1f);
        World.Input.Release(Key.A);
        Assert.True((Self.transform3D.position - midst).magnitude > 2); // They don't shut him in.
        StandAt(0f, 0f);
        World.Run(seconds: 1f);
        Assert.True(RoomStatic.FindSceneObject("Winter")!.ActiveInHierarchy);
        Assert.True(Command("Herd").isFinished);
        Assert.True(IsSnowing);

        World.Run(seconds: 7f);
        Assert.Equal("Winter: defeat the shadow knight", Aim);
        Player friend = RoomStatic.GetPlayer(2)!;
        MonsterPlayer shadow = World.FindFirst<MonsterPlayer>()!;
        Assert.Equal((Self.faction, FactionEnum.Monster), (friend.faction, (FactionEnum)shadow.player.faction));
        // The fight is played down to a quarter of the shadow's HP. The last blow is given below
        // by hand, so that the hero stands at a known place when it falls.
        Play(() => shadow.player.isDead || shadow.player.curHP < shadow.player.maxHP / 4, longest: 200f);
        StandAt(0f, 0f); // Where the plate comes back after the shadow's fall.
        shadow.player.Kill(ignoreDeadState: false);
        World.Run(seconds: 2.5f);
        Assert.StartsWith("The plate is back", Aim);
        // Leaves the plate to the friend alone, to see that his weight changes nothing.
        StandAt(0f, 6f);
        friend.transform3D.position = LVector3.zero;
        World.Run(seconds: 2.5f);
        Assert.True(IsSnowing); // Only the player's own steps lead on.
        // WakeSpring expects no visible tip once Pip has spoken, so this one must not outlast the
        // dialogue despite its 30 seconds.
        LuaFunctionHelper.OpenGameTipUI!("lantern", 30f, null);
        StandAt(0f, 0f);
        World.Run(seconds: 2f);
        Assert.False(IsSnowing);
        Assert.StartsWith("Winter is over", Aim);
        Transform chest = RoomStatic.FindSceneObject("Treasure")!.Transform;
        Assert.False(Opens(chest)); // The ice is in the way.
        // Between the two tries at the chest, because the frost has to be beaten before the ice
        // goes away.
        WakeSpring();
        StandAt(0f, -5f);
        World.Run(seconds: 2f);
        Assert.Equal(1, CountSigns("on"));
        Assert.True(Opens(chest));
        World.Run(seconds: 4f);
        Assert.False(RoomStatic.FindSceneObject("Way to the chest")!.ActiveSelf);
        Assert.True(RoomStatic.status.isBattleEnded);
        Assert.Equal("Win", Self.GetCurrentStateName());
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    /// <summary>Runs to the chest from the south, and strikes there.</summary>
    private bool Opens(Transform chest)
    {
        StandAt(0f, 11f);
        World.Input.Press(Key.W);
        World.Run(seconds: 1f);
        World.Input.Release(Key.W);
        World.Tap(Key.J);
        World.Run(seconds: 0.2f);
        // He has run at least one unit and was stopped in front of the chest, so a strike that
        // doesn't open it wasn't simply out of reach.
        Assert.InRange(Self.Transform.Position.z, 12f, chest.Position.z - 0.7f);
        return Self.GetCurrentStateName() == "Open";
    }

    [Fact]
    public void Whoever_leaves_through_a_menu_that_opened_with_the_chest_has_won()
    {
        World.Run(seconds: 2f);
        TreasureBox chest = RoomStatic.FindSceneObject("Treasure")!.GetComponent<TreasureBox>()!;
        Tarvex.LuaHelper.PauseForMenu(true);
        // Calls the end of the opening in the steps while the menu pauses the game. The event is
        // static, so the handler has to be taken off again or it would stay for later tests.
        LockstepManager.Stepped += chest.OnOpenCompleted;
        World.Run(seconds: 1f);
        LockstepManager.Stepped -= chest.OnOpenCompleted;
        LuaManager.Instance!.DoString("MessengerLuaHelper.Broadcast('ClearView', nil)", "test.lua");
        // Asks the server's own record, since the view of the stage has been cleared.
        Assert.True(
            LuaManager.Instance.DoString<bool>("return require('Server').player().won.Trials == true", "test.lua")
        );
    }

    [Fact]
    public void The_lantern_is_spoken_of_while_there_are_wisps()
    {
        World.Run(seconds: 2f);
        // Closed first, so that the text found later can only be that of the wisps.
        LuaFunctionHelper.CloseGameTipUI!(); // The welcome.
        World.Run(seconds: 0.5f);
        LuaFunctionHelper.OpenTaskAimUI!("shadow", 1f);
        RoomCommandBehavoir wisps = Command("Wisps").GetComponent<RoomCommandBehavoir>()!;
        wisps.SetActivated(true);
        World.Run(seconds: 1.5f);
        SceneObject tip = World.Find("Room/GUI/Tip")!;
        Assert.StartsWith("Wisps!", tip.FindChild("Text")!.GetComponent<Label>()!.Text);
        wisps.SetActivated(false); // As the lantern does.
        World.Run(seconds: 2.8f);
        // The tip is faded out by its alpha, so that is what tells whether it can be seen.
        Assert.Equal(0f, tip.GetComponent<Widget>()!.Alpha);
    }

    [Fact]
    public void Fruits_below_a_button_or_the_headline_have_a_sign_like_those_off_the_screen()
    {
        World.Run(seconds: 2f);
        Camera eye = GameMainCamera.Instance.camera!;
        Vector3 button = PlayerController.Instance!.curSkillJoystick!.Transform.Position;
        Camera panels = World.Ui.FindUiCamera(Layers.UI)!.Camera!;
        Vector3 covered = panels.WorldToScreen(button);
        // The same height in the middle of the screen needs no sign, so it is the button that
        // covers the fruits and not the edge.
        Assert.Equal(0, CountSignsOfFruitsAt(covered with { x = World.Ui.ScreenSize.x / 2f }));
        Assert.Equal(1, CountSignsOfFruitsAt(covered)); // One for all, since they would cover each other.
        Vector3 headline = World.Find("Room/GUI/Play/Aim/Text")!.Transform.Position;
        Assert.Equal(1, CountSignsOfFruitsAt(panels.WorldToScreen(headline)));

        int CountSignsOfFruitsAt(Vector3 pixel)
        {
            Ray ray = eye.ScreenRay((Vector2)pixel);
            // The point of the ray on the ground, where y is 0. From a height of 10 with a
            // direction of -0.5 the quotient is -20, and taking it away moves 20 along the ray: 10
            // - 10 = 0.
            Vector3 place = ray.Origin - ray.Direction * (ray.Origin.y / ray.Direction.y);
            foreach (Food fruit in RoomStatic.GetFoods(EFoodType.Food))
                fruit.transform3D.position = place.ToLVector3();
            World.Run(seconds: 0.2f);
            return CountSigns("to the fruits");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_has_won_before_finds_the_tree_of_the_guild(bool hasWon)
    {
        if (hasWon)
        {
            // The victory must be on record before the stage is opened, so the room from the
            // constructor goes first and the stage is loaded anew.
            Room.current!.SceneObject.DestroyNow();
            LuaManager.Instance!.DoString("require('Server').winStage('Trials', 0)", "test");
            World.Open("Trials");
        }
        World.Run(seconds: 2f);
        LuaFunctionHelper.CloseGameTipUI!(); // The welcome.
        // Starts the last season directly, without the three before it.
        RoomStatic.FindSceneObject("Spring")!.SetActive(true);
        World.Run(seconds: 1.5f);
        Assert.Equal(hasWon, RoomStatic.FindSceneObject("Guild tree")!.ActiveSelf);
        Assert.False(IsTreeAnnounced); // Pip speaks first, and would cover it.
        Assert.True(RoomStatic.IsLockingCharactersAI());
        ListenToPip();
        Assert.Equal(hasWon, IsTreeAnnounced);
        World.Run(seconds: 4f);
        Assert.Equal(hasWon, IsTreeAnnounced);
    }

    /// <summary>
    /// Searches all labels, so it doesn't matter which widget makes the announcement.
    /// </summary>
    private bool IsTreeAnnounced => World.FindAll<Label>().Any(static label => label.Text.StartsWith("Look, the tree"));

    /// <summary>
    /// Leads through the three lines of the dialogue, one key for each.
    /// </summary>
    private void ListenToPip()
    {
        for (int line = 0; line < 3; line++)
        {
            World.Run(seconds: 0.6f); // Before, no key leads on.
            World.Tap(Key.J);
        }
        World.Run(seconds: 0.1f);
    }

    /// <summary>Plays the last season, whose dialogue and trees are controlled by events.</summary>
    private void WakeSpring()
    {
        SceneObject ice = RoomStatic.FindSceneObject("Ice")!;
        StandAt(1.3f, -5.6f);
        World.Run(seconds: 0.5f);
        WaitUntil(RoomStatic.IsLockingCharactersAI); // Waits for Pip's dialogue.
        ListenToPip();
        World.Run(seconds: 0.4f);
        // The tip may still be active as long as it is fully transparent.
        Assert.False(World.Find("Room/GUI/Tip") is { ActiveSelf: true } tip && tip.GetComponent<Widget>()!.Alpha > 0f);
        Assert.Equal("Spring: step into the rings and wake the trees", Aim);
        for (int tree = 1; tree <= 3; tree++)
        {
            Vector3 place = RoomStatic.FindSceneObject($"Place {tree}")!.Transform.Position;
            StandAt(place.x, place.z);
            World.Run(seconds: 0.5f);
            LVector3 trunk = RoomStatic
                .FindSceneObject($"Tree {tree}")!
                .GetComponent<Lockstep.Collision.KvTransform>()!
                .position;
            // A tree that is awake takes up its place, so there is no room left at its trunk.
            Assert.False(KvCharacterMoveAgent.HasRoom(trunk, trunk, LFloat.half));
        }
        Assert.StartsWith("The last frost", Aim);
        // Kept from the start, so the count of the fallen doesn't depend on whether they stay in
        // the list.
        Monster[] frost = Herd;
        Assert.Equal(7, frost.Length);
        // Five of the seven are enough to finish the command.
        Play(() => frost.Count(static wisp => wisp.isDead) >= 5, longest: 90f);
        World.Run(seconds: 3f);
        Assert.True(Command("Frost").isFinished);
        // The ice outlasts the victory for a while: it is there after 3 seconds and gone after 5
        // more, when the characters may move again.
        Assert.True(ice.ActiveSelf);
        World.Run(seconds: 5f);
        Assert.Equal((false, false), (ice.ActiveSelf, RoomStatic.IsLockingCharactersAI()));
        Assert.StartsWith("The year has turned", Aim);
    }
}
