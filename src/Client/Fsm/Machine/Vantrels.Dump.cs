using System.Text;

// What a machine writes of its state. Clients whose simulations have diverged are compared by DumpBuffer.
public partial class Vantrels
{
    /// <summary>
    /// The last ids that were assigned. They are never reset, so clients don't agree on them: <see cref="DumpBuffer"/>
    /// leaves them out.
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
