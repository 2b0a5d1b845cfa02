/*
 * Keeps one World for a whole series of battles and plays each of them from its number and the
 * client's side. The constructor loads the scripts and templates once; Play then copies the
 * templates into a new scene, feeds invented input frames to the lockstep loop and unloads the
 * scene. The number alone seeds what must be equal on both sides, while Manner also takes the side
 * and varies frame rate, delays and preloading. What a battle leaves behind in the world or in
 * static state can therefore show in a later one.
 */
using System.Reflection;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Engine;
using KvPackSystem;
using Lockstep;

namespace Battles;

/// <summary>Plays random battles in this process and reports the state at regular steps.</summary>
internal sealed class BattleClient : IDisposable
{
    private const int ShortestBattle = 20;
    private const int LongestBattle = 60;

    private readonly World world = new();
    private readonly SceneObject place;
    private readonly SceneObject screen;
    private readonly SceneObject archer;
    private readonly int side;

    /// <param name="side">0 or 1: selects everything that may differ between two clients.</param>
    public BattleClient(int side)
    {
        this.side = side;
        ClientStart.Prepare(world);
        ClientStart.OpenPacks(world);
        // This comes before the templates are read, since Place carries a RandomBattle, which is a
        // type of this assembly.
        world.Types.Add(typeof(BattleClient).Assembly);
        LuaManager.Launch().DoString(ReadResource("Script"), "Battles.lua");
        place = Template.Read(world, ReadResource("Place"), "Place");
        archer = Template.Read(world, ReadResource("Archer"), "Archer");
        screen = Template.Read(world, ReadResource("Screen"), "Screen");
    }

    public void Dispose() => world.Dispose();

    /// <param name="compare">Called with the step's number and a text of the whole state before it.</param>
    /// <param name="stepsBetween">The number of steps from one comparison to the next.</param>
    public void Play(int battle, int stepsBetween, Action<int, StringBuilder> compare)
    {
        // Drawn from the number alone, so both sides play equally long. The upper bound is
        // exclusive, which gives 20 to 59 seconds.
        int seconds = new System.Random(battle).Next(ShortestBattle, LongestBattle);
        var manner = new Manner(battle, side, seconds);
        Scene scene = world.ActiveScene = world.CreateScene($"Battle {battle}");
        RandomBattle room = place.Copy().GetComponent<RandomBattle>()!;
        room.Gather(battle, archer);
        int[] people = room.People;
        // Seat is below 1000 and wraps around: seat 7 among three people selects index 1. The list
        // can't be empty, since Gather makes the first two players human.
        BaseRoom.SetSelfPlayerID(people[manner.Seat % people.Length]);
        if (manner.HasScreen)
            screen.Copy(room.Transform);
        if (manner.Preloaded > 0)
            LuaManager.Instance!.CallFunction("Battles.preload", manner.Preloaded);
        world.Step(manner.FrameSeconds);

        LockstepManager loop = LockstepManager.Instance!;
        var text = new StringBuilder();
        // The same builder is cleared and filled again for each comparison, so compare must use
        // the text before it returns.
        room.Stepping = () =>
        {
            if (loop.frameID % stepsBetween != 0)
                return;
            StateDump.Describe(text.Clear());
            compare(loop.frameID, text);
        };
        RoomStatic.connectReplicationRoomForDebug = true;
        RoomStatic.mframeCount = manner.Buffer;
        Run(loop, manner, room, new(battle, people), seconds * LockstepManager.StepsPerSecond);
        loop.OnStageCompleted();
        world.Unload(scene);
        world.Step(manner.FrameSeconds);
    }

    /// <summary>A short name for a text.</summary>
    public static string Digest(StringBuilder text)
    {
        // Feeding the chunks one by one avoids a second copy of a long text, and where they are
        // split doesn't change the hash. Six bytes are kept, which gives 12 hex digits.
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        foreach (ReadOnlyMemory<char> chunk in text.GetChunks())
            hash.AppendData(MemoryMarshal.AsBytes(chunk.Span));
        return Convert.ToHexString(hash.GetHashAndReset(), 0, 6);
    }

    /// <summary>Runs the battle. Frames arrive in real time, whatever delays this client has.</summary>
    private void Run(LockstepManager loop, Manner manner, RandomBattle room, RandomPeople people, int steps)
    {
        int pushed = 0;
        for (float time = 0f; loop.frameID < steps; time += manner.FrameSeconds)
        {
            if (!loop.isStarted && time >= manner.StartSeconds)
                Stage.Begin(room);
            // This is simulated time, not the clock's. It goes on during a late start or a cut
            // while pushed stands still, so the loop below then hands over the whole backlog: with
            // pushed at 30 and due at 90, frames 30 to 90 follow at once.
            int due = (int)(time * LockstepManager.StepsPerSecond);
            for (; loop.isStarted && !manner.IsCut(time) && pushed < steps && pushed <= due; pushed++)
                loop.frames.Enqueue(people.MakeFrame());
            world.Step(manner.FrameSeconds);
        }
    }

    private static string ReadResource(string name)
    {
        using Stream stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(name)!;
        return new StreamReader(stream).ReadToEnd();
    }
}
