using Engine;

/// <summary>Options for the start-up, set in the first scene.</summary>
[Data]
public class MainSettings
{
    /// <summary>Starts without the launcher and without panels.</summary>
    public bool testScene;

    /// <summary>Looks for a newer version first.</summary>
    public bool showLauncher = true;
    public bool runLua = true;
    public bool isServer;
}
