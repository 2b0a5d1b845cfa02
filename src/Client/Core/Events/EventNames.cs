/// <summary>Finds misspelt events of the bus. Scripts may also have events of their own, with any names.</summary>
internal static class EventNames
{
    /// <summary>How many letters of a misspelt name may be wrong, missing or too many.</summary>
    private const int MostFaults = 2;

    private static readonly string[] names =
    [
        .. typeof(MessengerEvents).GetFields().Select(static field => (string)field.GetRawConstantValue()!),
    ];

    /// <summary>The event of the game that a misspelt name most likely stands for; null for any other name.</summary>
    public static string? Correct(string name) =>
        names.Contains(name) ? null : Array.Find(names, known => CountFaults(name, known) <= MostFaults);

    /// <summary>The fewest letters to replace, insert or remove until two names are the same.</summary>
    private static int CountFaults(string a, string b)
    {
        int[] row = [.. Enumerable.Range(0, b.Length + 1)]; // For the part of "a" before the letter, and each part of "b".
        for (int i = 0; i < a.Length; i++)
        {
            int diagonal = row[0]++;
            for (int j = 0; j < b.Length; j++)
            {
                int replaced = diagonal + (a[i] == b[j] ? 0 : 1);
                diagonal = row[j + 1];
                row[j + 1] = Math.Min(replaced, Math.Min(row[j], diagonal) + 1);
            }
        }
        return row[^1];
    }
}
