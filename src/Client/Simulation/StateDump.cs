using System.Text;

namespace Lockstep;

/// <summary>
/// Writes the state of all simulated objects to a file after each step. If clients went out of sync, the first line
/// that differs between their files shows the step and the object.
/// </summary>
internal sealed class StateDump
{
    private const int Chunk = 2 * 1024 * 1024;

    private readonly StringBuilder text = new();
    private DebugFile? objects;
    private DebugFile? draws;
    private FileMode mode = FileMode.Create;

    /// <summary>Starts new files for the next stage's dump.</summary>
    public void BeginStage()
    {
        Close();
        mode = FileMode.Create;
    }

    /// <summary>Writes the remaining text and closes both files. Later dumps of the same stage are appended.</summary>
    public void Close()
    {
        if (objects == null)
            return;
        Move(text, objects);
        Move(SimulationRandom.CallStacks, draws!);
        objects.Dispose();
        draws!.Dispose();
        objects = draws = null;
    }

    public void Write(int frameID, string folder, bool withDraws)
    {
        if (objects == null)
            Open(folder);
        text.Append($"{frameID}:\n");
        if (withDraws)
            Move(SimulationRandom.CallStacks.Append($"{frameID}:\n"), draws!);
        Describe(text);
        if (text.Length > Chunk)
            Move(text, objects!);
    }

    /// <summary>Adds everything that is compared between clients. Line endings are the same on all systems.</summary>
    public static void Describe(StringBuilder text)
    {
        int start = text.Length;
        text.Append($"rnd={SimulationRandom.PeekValue()},cnt={SimulationRandom.Draws}\n");
        ISimulatedRoom? room = LockstepManager.Room;
        Write(text, "player", room?.Fighters.OfType<Player>());
        Write(text, "monster", room?.Fighters.OfType<Monster>());
        Write(text, "all foods", room?.Foods);
        Write(text, "projectile", room?.Projectiles);
        text.Append("KvPhysicsManager: ");
        KvPhysicsManager.instance.DumpBuffer(text);
        text.Append('\n');
        if (Environment.NewLine != "\n")
            text.Replace(Environment.NewLine, "\n", start, text.Length - start);
    }

    private void Open(string folder)
    {
        objects = new($"{folder}/lockstep_objs_1.txt", mode);
        draws = new($"{folder}/lockstep_rands_1.txt", mode);
        mode = FileMode.Append;
    }

    private static void Write(StringBuilder text, string kind, IEnumerable<GameplayObject>? items)
    {
        text.Append($"{kind}: \n");
        foreach (GameplayObject item in items ?? [])
        {
            item.DumpBuffer(text);
            (item as Character)?.fsm?.DumpBuffer(text);
            text.Append('\n');
        }
    }

    private static void Move(StringBuilder text, DebugFile file)
    {
        file.Write(text);
        text.Clear();
    }
}
