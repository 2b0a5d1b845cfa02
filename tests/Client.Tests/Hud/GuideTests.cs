/*
 * Checks the arrow that points to a distant opponent and the prompt that counts opponents beyond
 * the screen's edge. Both tests move the opponent with Put, let some time pass and read which
 * objects are active. The first is about the timing of the arrow, the second about who counts as
 * near, hidden and worth a mention.
 */
using Engine;

/// <summary>What shows the player the way to the fight. Player 2 is the only opponent, 12 units to the north.</summary>
public class GuideTests : DuelTest
{
    private readonly Player self;
    private readonly Player opponent;

    public GuideTests()
    {
        self = Add(Self);
        opponent = Add(2, z: 12f);
        Begin();
    }

    private void Put(float x, float z) => opponent.transform3D.position = new(x, 0, z);

    [Fact]
    public void The_arrow_shows_the_way_while_nobody_is_near_and_changes_at_most_every_two_seconds()
    {
        // The arrow is switched on in the room's status as well as in the player's settings. The
        // end of the test turns off only the latter, and that is enough to hide it.
        RoomStatic.status.mapIndicatorEnabled = true;
        GameSettings.mapIndicator = true;
        var arrow = new SceneObject("Arrow");
        arrow.SetActive(false);
        var guide = new SceneObject("Guide");
        arrow.Transform.SetParent(guide.Transform);
        guide.AddComponent<MapIndicator>().Setup(self);
        World.Step();
        Assert.True(arrow.ActiveSelf);
        Assert.True(guide.Transform.Forward == Vector3.Forward);
        Put(9f, 0f);
        World.Run(1.9f);
        Assert.True(arrow.ActiveSelf);
        // The direction follows the opponent without waiting, while the arrow's visibility is
        // still held back: at 9 units he is near, yet 1.9 seconds are less than two.
        Assert.True(guide.Transform.Forward == Vector3.Right);
        World.Run(0.2f);
        // Together 2.1 seconds have passed since the arrow appeared, so the change may show.
        Assert.False(arrow.ActiveSelf);
        Put(12f, 0f);
        World.Run(2.1f);
        Assert.True(arrow.ActiveSelf);
        GameSettings.mapIndicator = false;
        World.Run(2.1f);
        Assert.False(arrow.ActiveSelf);
    }

    [Fact]
    public void The_prompt_counts_who_is_near_but_out_of_sight()
    {
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        // The camera looks down at the origin at 45 degrees, so the middle is in sight and places
        // about 9 units to the left are not.
        camera.Transform.SetPose(new(0f, 5f, -5f), Quaternion.Euler(45f, 0f, 0f));
        GameMainCamera.Instance.SetGameMainCamera(camera);
        SceneObject prompt = Template
            .Read(
                World,
                """
                { "components": { "UIBattlePrompt": {} }, "children": [{ "name": "Frame", "children": [
                    { "name": "Left", "children": [{ "name": "Amount", "components": { "Label": {} } }] },
                    { "name": "Right", "children": [{ "name": "Amount", "components": { "Label": {} } }] }
                ] }] }
                """,
                "Prompt"
            )
            .Copy();
        SceneObject left = prompt.FindChild("Frame/Left")!;
        SceneObject right = prompt.FindChild("Frame/Right")!;
        SceneObject amount = left.FindChild("Amount")!;

        Put(-9f, 0f);
        World.Run(0.2f);
        // For a single opponent the side lights up without a number.
        Assert.Equal((true, false, false), (left.ActiveSelf, right.ActiveSelf, amount.ActiveSelf));
        Add(3, x: -8.5f);
        // At 40 units this one is too far away to count, so the number below is 2 and not 3.
        Add(4, x: -40f);
        World.Run(0.2f);
        Assert.Equal((true, "x2"), (amount.ActiveSelf, amount.GetComponent<Label>()!.Text));
        Monster building = new SceneObject("Building").AddComponent<Monster>();
        building.transform3D.position = new(-9, 0, 1);
        RoomStatic.AddCharacter(building);
        World.Run(0.2f);
        Assert.Equal("x3", amount.GetComponent<Label>()!.Text);
        // A machine isn't counted, which takes the number from 3 back to 2.
        building.isMachine = true;
        World.Run(0.2f);
        Assert.Equal("x2", amount.GetComponent<Label>()!.Text);
        Put(0f, 0f);
        World.Run(0.2f);
        // The opponent now stands in sight, and player 3 alone is left on that side, so the number
        // disappears but the side stays lit.
        Assert.Equal((true, false), (left.ActiveSelf, amount.ActiveSelf));
        // The shared instance would otherwise keep this test's camera.
        GameMainCamera.Instance.SetGameMainCamera(null);
    }
}
