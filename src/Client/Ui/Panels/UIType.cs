public enum UIType
{
    None,

    /// <summary>A panel of its own.</summary>
    UI,

    /// <summary>Part of another panel.</summary>
    SecondaryUI,
}
