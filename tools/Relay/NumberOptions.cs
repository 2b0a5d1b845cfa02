using System.Globalization;

/// <summary>Reads the command lines of servers, whose options are all numbers: "--port 3010".</summary>
internal static class NumberOptions
{
    /// <summary>Replaces the usual numbers by the given ones. False if something else is written there.</summary>
    public static bool TryRead(string[] args, Dictionary<string, int> numbers)
    {
        foreach (string[] pair in args.Chunk(2))
        {
            if (
                pair is not [var name, var value]
                || !numbers.ContainsKey(name)
                || !ushort.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out ushort number)
            )
                return false;
            numbers[name] = number;
        }
        return true;
    }
}
