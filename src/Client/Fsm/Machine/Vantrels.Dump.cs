using System.Text;

// Clients that parted are compared by these.
public partial class Vantrels
{
    /// <summary>The last numbers given out. Nobody resets them: clients agree because they start machines in one order.</summary>
    public static int autoStateID;
    public static int autoTriggerID;

    /// <summary>Adds the current state's values and the number of attempts to change it.</summary>
    public void Dump(JsonObject j)
    {
        currentState?.Dump(j);
        j["VTL"] = new JsonObject { ["changeCount"] = changeCount };
    }

    /// <summary>Adds what <see cref="Dump"/> tells as text. The count of attempts begins anew.</summary>
    public void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"VTL:{changeCount} ");
        changeCount = 0;
        currentState?.DumpBuffer(sb);
    }
}
