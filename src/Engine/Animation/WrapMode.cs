namespace Engine;

/// <summary>What follows the end of a clip.</summary>
public enum WrapMode
{
    /// <summary>As the clip says; for a clip itself the same as <see cref="Once"/>.</summary>
    Default,

    /// <summary>The clip stops at its end.</summary>
    Once,

    /// <summary>The clip begins again.</summary>
    Loop,

    /// <summary>It keeps playing its last pose.</summary>
    Hold,
}
