namespace Engine;

/// <summary>Which banks the game loads when it starts.</summary>
public sealed class AudioSettings
{
    /// <summary>Names of the banks. Each also has a bank of the same name with ".strings" appended.</summary>
    public string[] MasterBanks { get; set; } = ["Master"];

    public string[] Banks { get; set; } = [];

    public bool LoadsEvents { get; set; } = true;

    /// <summary>Load the samples together with their bank, not when they are first heard.</summary>
    public bool LoadsSamples { get; set; }
}
