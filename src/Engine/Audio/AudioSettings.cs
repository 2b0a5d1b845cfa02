namespace Engine;

/// <summary>Which banks the game loads when it starts.</summary>
public sealed class AudioSettings
{
    /// <summary>Each has a companion of the same name with ".strings" behind it.</summary>
    public string[] MasterBanks { get; set; } = ["Master"];

    public string[] Banks { get; set; } = [];

    public bool LoadsEvents { get; set; } = true;

    /// <summary>Load the samples together with their bank, not when they are first heard.</summary>
    public bool LoadsSamples { get; set; }
}
