using System.Text;

// Dumps, by which clients are compared after their simulations have diverged.
public partial class Vantrels
{
    /// <summary>
    /// The last ids that were assigned. They are never reset: clients agree because they start machines in the same
    /// order.
    /// </summary>
    public static int autoStateID;
    public static int autoTriggerID;

    /// <summary>Adds the current state's values and the number of attempts to change it.</summary>
    public void Dump(JsonObject j)
    {
        currentState?.Dump(j);
        j["VTL"] = new JsonObject { ["changeCount"] = changeCount };
    }

    /// <summary>Adds the values of <see cref="Dump"/> as text, and resets the number of attempts.</summary>
    public void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"VTL:{changeCount} ");
        changeCount = 0;
        currentState?.DumpBuffer(sb);
    }
}
