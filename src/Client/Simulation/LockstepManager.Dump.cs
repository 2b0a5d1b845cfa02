using System.Text;

namespace Lockstep;

// Clients that parted are compared by these texts: the first line that differs shows the step and the place.
public partial class LockstepManager : IRandomDump
{
    private const int DumpChunk = 2 * 1024 * 1024;

    private readonly StringBuilder _sb = new();
    private DebugFile? objectsLogStream;
    private DebugFile? objectsRndStream;
    private FileMode dumpMode = FileMode.Create;

    /// <summary>Dumps also tell who drew each random number.</summary>
    public bool dumpRndDetails { get; set; }

    /// <summary>Writes out what is left and closes both dumps. What follows in the same stage goes on with them.</summary>
    public void CloseLogFile()
    {
        if (objectsLogStream == null)
            return;
        Move(_sb, objectsLogStream);
        Move(UtilEx._sb, objectsRndStream!);
        objectsLogStream.Dispose();
        objectsRndStream!.Dispose();
        objectsLogStream = objectsRndStream = null;
    }

    private void BeginDumpFiles()
    {
        CloseLogFile();
        dumpMode = FileMode.Create;
    }

    private void OpenDumpFiles()
    {
        objectsLogStream = new($"{World.Paths.PersistentData}/lockstep_objs_1.txt", dumpMode);
        objectsRndStream = new($"{World.Paths.PersistentData}/lockstep_rands_1.txt", dumpMode);
        dumpMode = FileMode.Append;
    }

    private void DumpObjectsToLog()
    {
        if (objectsLogStream == null)
            OpenDumpFiles();
        _sb.Append($"{frameID}:\n");
        if (dumpRndDetails)
            Move(UtilEx._sb.Append($"{frameID}:\n"), objectsRndStream!);
        _sb.Append($"rnd={UtilEx.PeekRandomValue()},cnt={UtilEx.rndCalls}\n");
        Dump("player", Room?.Fighters.OfType<Player>());
        Dump("monster", Room?.Fighters.OfType<Monster>());
        Dump("all foods", Room?.Foods);
        Dump("projectile", Room?.Projectiles);
        _sb.Append("KvPhysicsManager: ");
        KvPhysicsManager.instance.DumpBuffer(_sb);
        _sb.Append('\n');
        if (_sb.Length > DumpChunk)
            Move(_sb, objectsLogStream!);
    }

    private void Dump(string kind, IEnumerable<GameplayObject>? objects)
    {
        _sb.Append($"{kind}: \n");
        foreach (GameplayObject item in objects ?? [])
        {
            item.DumpBuffer(_sb);
            (item as Character)?.fsm?.DumpBuffer(_sb);
            _sb.Append('\n');
        }
    }

    private static void Move(StringBuilder text, DebugFile file)
    {
        file.Write(text);
        text.Clear();
    }
}
