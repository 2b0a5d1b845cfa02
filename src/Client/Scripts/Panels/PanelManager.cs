using Engine;
using KvPackSystem;
using Lua;

namespace Korvane;

/// <summary>Brings the panels that scripts ask for.</summary>
public class PanelManager : Component
{
    /// <summary>The manager's name in the registry.</summary>
    public const string Name = "PanelManager";

    public Resource? CreatePanel(string name, FunctionHandle func) => null;

    public Resource? PreloadPanel(string name, FunctionHandle? func) => null;
}
