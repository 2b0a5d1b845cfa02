namespace Engine;

/// <summary>
/// Marks text that a person has typed, such as a name. Labels, rich texts and texts with values show it letter by letter,
/// even if it looks like a key, like markup or like a symbol.
/// </summary>
public static class TypedText
{
    internal const char Begin = '\u0002';
    internal const char End = '\u0003';

    public static string Of(string typed) => $"{Begin}{typed.Replace($"{Begin}", "").Replace($"{End}", "")}{End}";
}
