using System.Globalization;
using System.Text;
using Engine;

/// <summary>What other people call themselves. It comes from their machines and stands in our texts.</summary>
internal static class PeerName
{
    private const int MaxLetters = 20;

    /// <summary>Without marks that change the text around it, and in one short line.</summary>
    public static string Clean(string name)
    {
        IEnumerable<Rune> letters = Label.Strip(name).EnumerateRunes().Where(IsLetter).Take(MaxLetters);
        string clean = string.Concat(letters);
        // What is left may form a mark again.
        for (string rest = ""; rest != clean; )
            (rest, clean) = (clean, Label.Strip(clean));
        return clean.Trim();
    }

    private static bool IsLetter(Rune rune) =>
        Rune.GetUnicodeCategory(rune)
            is not (UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);
}
