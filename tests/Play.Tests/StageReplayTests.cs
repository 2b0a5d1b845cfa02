/*
 * Plays a stage once while its inputs are recorded, then replays the record in a new world and
 * demands the same dump of all objects in each step. Each test supplies the way of playing, and
 * the private Play prepares the world, runs it and returns the dump; CheckReplay does the second
 * run and the comparison. Both runs share the temporary folder, where the record waits for the
 * replay. Errors logged in either run fail the test as well.
 */
using Engine;
using Lockstep;
using Tarvex;

/// <summary>A replay of a stage must go exactly as the recorded fight.</summary>
public sealed class StageReplayTests : IDisposable
{
    /// <summary>
    /// Counted in simulated steps. It ends the play when a fight isn't won or an object isn't
    /// reached.
    /// </summary>
    private const int LongestPlay = 8000;

    /// <summary>
    /// Random clicks pick from this list by index, so a change of its order or length changes what
    /// a given seed plays.
    /// </summary>
    private static readonly Key[] keys =
    [
        .. Enum.GetValues<Key>().Where(static key => key is >= Key.A and <= Key.Z or >= Key.Digit1 and <= Key.Digit9),
        Key.Tab,
        Key.Escape,
        Key.Space,
    ];

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("replay");
    private readonly List<string> errors = [];

    public StageReplayTests() => Log.Written += Note;

    public void Dispose()
    {
        // The event belongs to the static Log and would otherwise keep this object alive and fill
        // its list with the errors of later tests.
        Log.Written -= Note;
        folder.Delete(recursive: true);
    }

    /// <param name="stage">A scene.</param>
    /// <param name="places">Objects to which the player goes when no opponent is left.</param>
    [Theory]
    [InlineData("Glade", "Jar 1", "Treasure", "Jar 3")]
    [InlineData("MoonGate", "Gate")]
    [InlineData("LongNight", "West fire", "North fire", "East fire")]
    [InlineData("Trials", "Plate", "Herd", "Place 1", "Place 2", "Place 3", "Treasure")]
    [InlineData("Summons", "Jar 1")]
    [InlineData("Duel")]
    public void What_was_recorded_plays_to_the_same_end(string stage, params string[] places)
    {
        string played = Play(
            stage,
            isReplay: false,
            (world, loop) =>
            {
                var player = new StagePlayer(world, Practice.Good);
                int decision = 0;
                Patience.Until(
                    () => RoomStatic.status.isBattleEnded || loop.frameID >= LongestPlay,
                    () =>
                    {
                        bool isAlone =
                            FactionManager.Instance.FindLOpponent(
                                RoomStatic.GetSelfPlayer()!,
                                null,
                                CharacterFindMode.Closest
                            ) == null;
                        // With no opponent left, six of eight decisions run and two strike, which
                        // can open things on the way. The goal changes every 16 decisions: 0 to 15
                        // are turn 0, 16 to 31 turn 1.
                        if (isAlone && decision % 8 < 6)
                            player.RunTo(FindPlace(places, decision / 16));
                        else
                            player.Fight();
                        decision++;
                    }
                );
                player.Rest();
                world.Run(seconds: 4f); // The winner cheers.
            }
        );
        // Splitting gives one piece more than there are marks, so at least 999 must be in the
        // dump. A fight that ended at once would prove little.
        Assert.InRange(played.Split("rnd=").Length, 1000, int.MaxValue);
        CheckReplay(stage, played);
    }

    [Fact]
    public void A_lesson_and_the_gift_of_a_shrine_belong_to_the_record()
    {
        string played = Play(
            "Glade",
            isReplay: false,
            static (world, loop) =>
            {
                Player self = RoomStatic.GetSelfPlayer()!;
                RoomStatic.HoldOthers(true);
                world.Run(seconds: 1f);
                Assert.True(RoomStatic.IsLockingCharactersAI());
                // The first K spends the skill, ReadySkills makes it ready before its time, and
                // the second K uses it again. The replay must repeat this too, as it must the
                // holding of the monsters.
                world.Tap(Key.K);
                world.Run(seconds: 1f);
                RoomStatic.ReadySkills();
                world.Run(seconds: 0.2f);
                world.Tap(Key.K);
                RoomStatic.HoldOthers(false);
                var player = new StagePlayer(world, Practice.Good);
                Vector3 shrine = RoomStatic.FindSceneObject("Shrine")!.Transform.Position;
                // Also ends at step 1000 if the shrine wasn't reached; the effect is attached by
                // hand below and doesn't depend on getting there.
                Patience.Until(
                    () => Vector3.Distance(self.Transform.Position, shrine) <= 1f || loop.frameID >= 1000,
                    () => player.RunTo(shrine)
                );
                player.Rest();
                world.Run(seconds: 0.3f);
                CharacterHelper.AttachStageRandomEffect(1);
                world.Run(seconds: 2f);
                Assert.NotNull(self.GetComponent<StageRandomEffectLogic>());
                Assert.False(RoomStatic.IsLockingCharactersAI());
            }
        );
        CheckReplay("Glade", played);
    }

    [Fact]
    public void A_key_and_a_potion_belong_to_the_record()
    {
        string played = Play(
            "Glade",
            isReplay: false,
            static (world, loop) =>
            {
                var player = new StagePlayer(world, Practice.Good);
                Player self = RoomStatic.GetSelfPlayer()!;
                SceneObject sign = RoomStatic.FindSceneObject("Key sign")!;
                // The sign tells whether the player holds the key: it appears with the key from
                // the jar and disappears when the chest takes it. The treasure then yields the
                // potion, and Q uses it up.
                Fetch("Jar 2", () => sign.ActiveSelf);
                Fetch("Locked chest", () => !sign.ActiveSelf);
                Fetch("Treasure", () => self.curPropFoodID != 0);
                world.Tap(Key.Q);
                world.Run(seconds: 1f);
                Assert.Equal(0, self.curPropFoodID);

                void Fetch(string place, Func<bool> isDone)
                {
                    Vector3 target = RoomStatic.FindSceneObject(place)!.Transform.Position;
                    Patience.Until(
                        () => isDone() || loop.frameID >= LongestPlay,
                        () =>
                        {
                            // Runs up to 1.5 from the goal and strikes from there, since jars and
                            // chests have to be opened by force.
                            if (Vector3.Distance(self.Transform.Position, target) > 1.5f)
                                player.RunTo(target);
                            else
                                player.Fight();
                        }
                    );
                    // The wait also ends when the steps run out. This tells the two cases apart
                    // and names the place that failed.
                    Assert.True(isDone(), place);
                }
            }
        );
        CheckReplay("Glade", played);
    }

    /// <summary>Monsters stop for a menu or a dialogue. A replay must stop them in the same steps.</summary>
    [Fact]
    public void A_menu_belongs_to_the_record()
    {
        string played = Play(
            "Glade",
            isReplay: false,
            static (world, loop) =>
            {
                var player = new StagePlayer(world, Practice.Good);
                for (int i = 0; i < 3; i++)
                {
                    // Pauses begin at step 100, 200 and 300 at the earliest, with fighting in
                    // between.
                    Patience.Until(() => loop.frameID >= 100 * (i + 1), player.Fight);
                    // The middle round uses the other way to pause, so the record has to cover
                    // both.
                    Action<bool> pause = i == 1 ? LuaHelper.PauseGame : LuaHelper.PauseForMenu;
                    pause(true);
                    world.Run(seconds: 1f);
                    Assert.True(RoomStatic.IsLockingCharactersAI());
                    pause(false);
                    world.Run(seconds: 0.1f);
                    Assert.False(RoomStatic.IsLockingCharactersAI());
                }
                player.Rest();
                world.Run(seconds: 3f);
            }
        );
        CheckReplay("Glade", played);
    }

    /// <summary>Presses keys and buttons at random, from the middle on also those of the developers' panel.</summary>
    [Theory]
    [InlineData("Glade")]
    [InlineData("MoonGate")]
    [InlineData("LongNight")]
    [InlineData("Trials")]
    [InlineData("Melee")]
    [InlineData("Summons")]
    [InlineData("Duel")]
    [InlineData("Wardrobe")]
    [InlineData("Wardrobe", 14)]
    [InlineData("Wardrobe", 42)]
    [InlineData("Buffs")]
    [InlineData("Range")]
    [InlineData("StateMachine")]
    public void Whatever_is_clicked_belongs_to_the_record(string scene, int seed = 1)
    {
        const int Clicks = 160;
        string played = Play(
            scene,
            isReplay: false,
            (world, _) =>
            {
                // A fixed seed makes a failure repeatable. The replay clicks nothing itself and
                // has to get it all from the record.
                var chance = new System.Random(seed);
                for (int i = 0; i < Clicks; i++)
                {
                    // Comes in at click 80 of 160. It is kept across scenes, as a click may lead
                    // elsewhere.
                    if (i == Clicks / 2)
                        world.Assets.Find<SceneObject>("DeveloperPanel")!.Copy().KeepAcrossScenes();
                    if (chance.Next(3) == 0)
                        world.Tap(keys[chance.Next(keys.Length)]);
                    else
                        ClickAnything(world, chance);
                    world.Run(seconds: chance.NextSingle() * 0.5f);
                }
            }
        );
        CheckReplay(scene, played);
    }

    private static void ClickAnything(World world, System.Random chance)
    {
        // Without areas, Next(0) gives 0 and no element is found, so nothing is clicked. The same
        // holds when no camera shows the area's layer.
        TouchArea[] areas = [.. world.FindAll<TouchArea>()];
        if (
            areas.ElementAtOrDefault(chance.Next(areas.Length)) is { } area
            && world.Ui.FindUiCamera(area.SceneObject.Layer)?.Camera is { } camera
        )
            world.Click(camera, area.Transform.Position);
    }

    private void CheckReplay(string stage, string played)
    {
        // The replay runs until no recorded frame is left. It steps by 0.04 seconds whatever the
        // pace of the recorded play, so the result must not depend on the frame rate.
        string replayed = Play(
            stage,
            isReplay: true,
            static (world, loop) => Patience.Until(() => loop.frames.Count == 0, () => world.Step(0.04f))
        );
        Assert.True(errors.Count == 0, string.Concat(errors));
        Assert.True(played == replayed, DescribeParting(played, replayed));
    }

    /// <summary>Says in which step the dumps of two fights part, and how.</summary>
    internal static string DescribeParting(string one, string other)
    {
        (string[] played, string[] replayed) = (one.Split('\n'), other.Split('\n'));
        // The number of equal lines is also the index of the first different one. For "1:", "a",
        // "2:", "b" against "1:", "a", "2:", "c" it is 3, and the last step line before it is
        // "2:". If one dump is just longer, the other's line stays blank.
        int line = played.Zip(replayed).TakeWhile(static pair => pair.First == pair.Second).Count();
        string step = played.Take(line).LastOrDefault(IsStep, "no step");
        return $"They part in {step} of {played.Count(IsStep)} and {replayed.Count(IsStep)}:\n"
            + $"{played.ElementAtOrDefault(line)}\n{replayed.ElementAtOrDefault(line)}";

        // A step begins with a line that holds its number and a colon, such as "12:".
        static bool IsStep(string text) => text.EndsWith(':') && int.TryParse(text[..^1], out _);
    }

    private static Vector3 FindPlace(string[] places, int turn)
    {
        // Food comes first on even turns; odd turns go on to the named places, so food out of
        // reach can't hold the player for good.
        if (RoomStatic.GetFoods() is [var food, ..] && turn % 2 == 0)
            return food.Transform.Position;
        // The extra 1 leaves one turn in each round without a named place. With three places, turn
        // 3 has none and turn 4 is at the first again. Where no object is found, the goal is the
        // origin.
        string name = places.ElementAtOrDefault(turn % (places.Length + 1)) ?? "";
        return RoomStatic.FindSceneObject(name)?.Transform.Position ?? default;
    }

    /// <summary>Returns the dumped state of all objects in each step.</summary>
    private string Play(string stage, bool isReplay, Action<World, LockstepManager> play)
    {
        using var world = new World { Paths = GamePaths.Usual with { Personal = folder.FullName } };
        world.Open(stage);
        LockstepManager loop = LockstepManager.Instance!;
        // Set before the first step, so that the record and the dump begin with the fight. Both
        // runs use the same path: one writes the record there and the other reads it.
        loop.replayFile = Path.Combine(folder.FullName, "replay.txt");
        loop.dumpObjs = loop.saveInputsToLog = true;
        loop.isReplay = isReplay;
        world.Run(seconds: 0.5f);
        // The melee waits for a choice of how to play; other stages have no such object and start
        // by themselves.
        world.FindFirst<MeleeStage>()?.PlayAlone();
        play(world, loop);
        // The room and the player's number are static and would pass into the next world of this
        // process, so they are cleared here. The log has to be closed before its file is read.
        BaseRoom.current!.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        loop.CloseLogFile();
        string dump = Path.Combine(world.Paths.PersistentData, "lockstep_objs_1.txt");
        string steps = File.ReadAllText(dump);
        File.Delete(dump); // Otherwise a replay that never starts would return the recorded fight's states.
        return steps;
    }

    private void Note(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error)
            errors.Add(entry.Text);
    }
}
