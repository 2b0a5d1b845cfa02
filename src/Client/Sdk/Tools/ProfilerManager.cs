/*
 * Refreshes a label twice a second with memory figures from the process and the garbage collector.
 * OnFrame rebuilds the whole text in one reused builder, with a line from each DrawItem call,
 * while LogCurrentMemory needs no instance and logs two of the figures on demand.
 */
using System.Text;
using Engine;

/// <summary>Shows in a label how much memory the game uses.</summary>
public class ProfilerManager : Component
{
    private const double Megabyte = 1048576;
    private const float Interval = 0.5f;

    private readonly StringBuilder text = new();
    private float nextTime;

    /// <summary>If it is null, the label on the same object is used.</summary>
    public Label? label;

    private static long Reserved => Environment.WorkingSet;
    private static long Allocated => GC.GetTotalMemory(forceFullCollection: false);

    public static void LogCurrentMemory() =>
        Log.Info(
            $"[Profiler] current Memory [Total: {(long)(Reserved / Megabyte)}MB]  [Used: {(long)(Allocated / Megabyte)}MB]"
        );

    protected override void OnFrame()
    {
        // The time is checked first, so the component lookup runs only when a refresh is due.
        // Without a label, nextTime stays as it is and the search repeats each frame.
        if (World.Clock.RealTime < nextTime || (label.OrNone() ?? GetComponent<Label>()) is not { } shown)
            return;
        nextTime = World.Clock.RealTime + Interval;
        // Describes the heap as of the last collection, so the values taken from it can lag behind
        // Allocated.
        GCMemoryInfo heap = GC.GetGCMemoryInfo();
        text.Clear();
        DrawItem("Used Heap Size:", Allocated);
        DrawItem("Heap Size:", heap.TotalCommittedBytes);
        DrawItem("Total Reserved Memory:", Reserved);
        DrawItem("Total Unused Reserved Memory:", heap.FragmentedBytes);
        shown.Text = text.ToString();
    }

    /// <summary>
    /// Dividing by a double keeps the fraction: 1572864 bytes give 1.500, where LogCurrentMemory
    /// cuts the same amount to 1.
    /// </summary>
    private void DrawItem(string title, long bytes) => text.Append($"{title}  [b]{bytes / Megabyte:F3} MB[/b]\n");
}
