using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine;
using Lockstep;

/// <summary>
/// The longest frames of each stage, without drawing: waves, summoned helpers and whatever else appears at once. Goal:
/// less than 16 ms for each.
/// </summary>
public sealed class StageBenchmark : IBenchmark
{
    /// <summary>The first ones also measure the compiler.</summary>
    private const int Plays = 8;
    private const int Longest = 6;
    private const int LastStep = 3000;
    private const int ManyHP = 1_000_000;

    /// <summary>Linux's number for the time that the calling thread has used.</summary>
    private const int ThreadClock = 3;

    /// <summary>Scenes, with the objects to which the player goes when no opponent is left, and they are there.</summary>
    private static readonly (string Scene, string[] Places)[] stages =
    [
        ("Glade", ["Jar 1", "Treasure", "Jar 3"]),
        ("MoonGate", ["Gate"]),
        ("LongNight", ["West fire", "North fire", "East fire"]),
        ("Trials", ["Plate", "Herd", "Place 1", "Place 2", "Place 3", "Treasure"]),
        ("Summons", ["Jar 1"]),
    ];

    private record struct Duration(nint Seconds, nint Nanoseconds);

    private record struct Frame(double Time, int Step);

    /// <summary>The processor time of this thread in ms, which other programs don't change; elsewhere the clock's.</summary>
    private static double Now
    {
        get
        {
            if (!OperatingSystem.IsLinux() || clock_gettime(ThreadClock, out Duration used) != 0)
                return Stopwatch.GetElapsedTime(0).TotalMilliseconds;
            return used.Seconds * 1e3 + used.Nanoseconds / 1e6;
        }
    }

    public void Run()
    {
        foreach ((string scene, string[] places) in stages)
        {
            Frame[][] plays = [.. Enumerable.Range(0, Measure.IsTrial ? 1 : Plays).Select(_ => Play(scene, places))];
            IEnumerable<string> fastest = Enumerable
                .Range(0, plays.Min(static frames => frames.Length))
                .Select(rank => plays.Select(frames => frames[rank]).MinBy(static frame => frame.Time))
                .Select(static frame => $"{frame.Time, 5:F1} (step {frame.Step})");
            Console.WriteLine($"  {scene, -10} {string.Join(", ", fastest)} ms");
        }
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out Duration time);

    /// <summary>The longest frames, in descending order.</summary>
    private static Frame[] Play(string scene, string[] places)
    {
        using var world = new World();
        world.Open(scene);
        world.Run(seconds: 0.5f);
        Player self = RoomStatic.GetSelfPlayer()!;
        self.maxHP = self.curHP = ManyHP;
        LockstepManager loop = LockstepManager.Instance!;
        var player = new StagePlayer(world, Practice.Good);
        var frames = new List<Frame>();
        double start = Now;
        world.AfterFrame += () =>
        {
            frames.Add(new(Now - start, loop.frameID));
            start = Now;
        };
        int end = Measure.IsTrial ? 1 : LastStep;
        for (int decision = 0; loop.frameID < end && !RoomStatic.status.isBattleEnded; decision++)
        {
            if (decision % 8 < 6 && !IsOpposed(self))
                player.RunTo(FindPlace(places, decision / 16));
            else
                player.Fight();
        }
        BaseRoom.current?.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        return [.. frames.OrderByDescending(static frame => frame.Time).Take(Longest)];
    }

    private static bool IsOpposed(Player self) =>
        FactionManager.Instance.FindLOpponent(self, null, CharacterFindMode.Closest) != null;

    /// <summary>Where there is something to do by now: a place of the list, or food, which some stages want eaten.</summary>
    private static Vector3 FindPlace(string[] places, int turn)
    {
        SceneObject[] goals =
        [
            .. places
                .Select(static place => RoomStatic.FindSceneObject(place))
                .OfType<SceneObject>()
                .Where(static item => item.ActiveInHierarchy),
            .. World.Current.FindAll<Food>().Take(1).Select(static food => food.SceneObject),
        ];
        return goals.Length > 0 ? goals[turn % goals.Length].Transform.Position : default;
    }
}
