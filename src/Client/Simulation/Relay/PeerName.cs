using System.Globalization;
using System.Text;

/// <summary>Cleans the names of other players, which come from their machines and are shown in our texts.</summary>
public static class PeerName
{
    private const int MaxLetters = 20;

    /// <summary>
    /// Removes control characters, and shortens the name. Returns an empty text if nothing is left.
    /// </summary>
    public static string Clean(string name) =>
        string.Concat(name.EnumerateRunes().Where(IsLetter).Take(MaxLetters)).Trim();

    /// <summary>
    /// Whether the character is visible and doesn't affect others, as control characters for the text direction do.
    /// </summary>
    private static bool IsLetter(Rune rune) =>
        rune != Rune.ReplacementChar
        && Rune.GetUnicodeCategory(rune)
            is not (
                UnicodeCategory.Control
                or UnicodeCategory.Format
                or UnicodeCategory.LineSeparator
                or UnicodeCategory.ParagraphSeparator
            );
}
