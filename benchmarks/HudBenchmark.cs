/*
 * Measures how the cost of a frame grows as parts of the HUD are added. The constructor prepares
 * the world, the cameras and the looks; Run makes the characters and calls Report for one stage
 * after the other. The stages share the world and the frame counter and build on what the earlier
 * ones left, so their order matters. Run disposes the world at its end, so an instance can run
 * only once.
 */
using Engine;
using KvPackSystem;

/// <summary>
/// 40 HP bars, 60 floating numbers and 10 speech bubbles under a moving camera. Goal: less than 0.5 ms per frame,
/// including layout and geometry.
/// </summary>
public sealed class HudBenchmark : IBenchmark
{
    private const int Fighters = 40;
    private const int Speakers = 10;

    private readonly World world = new();
    private readonly List<FightableCharacter> fighters = [];
    private readonly Transform eye;
    private int frame;

    public HudBenchmark()
    {
        ClientStart.Prepare(world);
        world.Assets.AddPacks(world.Paths.Content);
        Camera camera = new SceneObject("Eye").AddComponent<Camera>();
        // Sets all bits but that of the UI layer, so that this camera leaves the UI out.
        camera.CullingMask = ~(1 << Layers.UI);
        eye = camera.Transform;
        eye.Rotation = Quaternion.Euler(38f, 0f, 0f);
        Add("Ui/Camera");
        Add("BattleLooks");
    }

    public void Run()
    {
        for (int i = 0; i < Fighters; i++)
            fighters.Add(MakeFighter(i));
        // The base to compare with: the characters exist, but BattleHud is added only afterwards.
        Report("40 characters without a HUD", static () => { });
        Add("BattleHud");
        foreach (FightableCharacter fighter in fighters)
            fighter.InitUI();
        Report("40 bars under a moving camera", static () => { });
        Report("The same and 60 rising numbers", Strike);
        Report(
            "The same and 10 bubbles",
            () =>
            {
                Strike();
                if (frame % 100 == 0)
                    fighters.GetRange(0, Speakers).ForEach(static fighter => fighter.OpenDialogue3DWithText("Hello!"));
            }
        );
        Report(
            "The same, and one of them goes and another one comes",
            () =>
            {
                // Goes round the fighters, one a frame: frame 85 takes away and restores the UI of
                // fighter 5.
                fighters[frame % Fighters].UnintUI();
                fighters[frame % Fighters].InitUI();
            }
        );
        Console.WriteLine(
            $"  {world.Ui.Panels.Sum(static panel => panel.Widgets.Count)} widgets in "
                + $"{world.Ui.Panels.Sum(static panel => panel.DrawCalls.Count)} draw calls"
        );
        world.Dispose();
    }

    /// <summary>Shows a new number in each frame. Each is visible for about a second.</summary>
    private void Strike() =>
        fighters[frame % Fighters]
            .BroadcasHPFloatingText(HPChangeArgs.Make(HPChangeEffect.None, HPChangeValueType.PlayerAttack, -25));

    private void Report(string what, Action act) =>
        Measure.Report(
            what,
            200,
            frames =>
            {
                // The frame counter runs on between reports, so the camera's path and the choice
                // of fighters continue without a jump.
                for (int i = 0; i < frames; i++, frame++)
                {
                    // Swings between x = -1 and 1 in about 126 frames, so the bars' places on the
                    // screen keep changing.
                    eye.Position = new(MathF.Sin(frame * 0.05f), 9f, -12f);
                    act();
                    world.Step();
                    world.Ui.Refresh();
                }
            }
        );

    private static FightableCharacter MakeFighter(int index)
    {
        var fighter = new SceneObject($"Fighter {index}").AddComponent<FightableCharacter>();
        fighter.networkID = index + 1;
        (fighter.maxHP, fighter.curHP) = (100, 60);
        fighter.isFloatingCharInfoEnabled = true;
        // Rows of 8, two units apart: index 10 stands at x = 2 * 2 - 8 = -4 and z = 1 * 2 - 5 =
        // -3.
        fighter.transform3D.position = new(index % 8 * 2 - 8, 0, index / 8 * 2 - 5);
        return fighter;
    }

    /// <summary>
    /// The template has to be in a loaded pack, so AddPacks comes before the first call.
    /// </summary>
    private void Add(string template) => world.Assets.Find<SceneObject>(template)!.Copy();
}
