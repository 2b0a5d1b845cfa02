using System.Globalization;
using System.Text;
using Engine;

/// <summary>What other people call themselves. It comes from their machines and stands in our texts.</summary>
internal static class PeerName
{
    private const int MaxLetters = 20;

    /// <summary>Without marks that change the text around it, and in one short line. Empty if no name is left.</summary>
    public static string Clean(string name)
    {
        IEnumerable<Rune> letters = Label.Strip(name).EnumerateRunes().Where(IsLetter).Take(MaxLetters);
        string clean = string.Concat(letters);
        // What is left may form a mark again.
        for (string rest = ""; rest != clean; )
            (rest, clean) = (clean, Label.Strip(clean));
        clean = clean.Trim();
        return World.Current.Localization.Has(clean) ? "" : clean; // It would show that text instead.
    }

    /// <summary>Whether it is seen and leaves the others in their places, as signs of the writing's direction don't.</summary>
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
