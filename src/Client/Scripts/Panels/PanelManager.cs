using Engine;
using KvPackSystem;
using Lua;
using Tarvex;

namespace Korvane;

/// <summary>Brings the panels that scripts ask for. They belong to the scripts from then on.</summary>
public class PanelManager : Component
{
    /// <summary>Makes a panel that lives with the script module of its name.</summary>
    /// <param name="func">Gets the panel.</param>
    /// <returns>What the panel is made of, to be let go of with it.</returns>
    public Resource? CreatePanel(string name, FunctionHandle func)
    {
        Log.Info($"CreatePanel::>> {name}");
        return ResourceManager.Instance.LoadUI(
            name,
            panel =>
            {
                if (panel == null) // The log says why.
                    return;
                panel.AddComponent<LuaBehaviour>();
                panel.AddComponent<UIAutoFit>();
                func.Call(panel);
            }
        );
    }

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public void CreatePanel(string name) { }

    /// <inheritdoc cref="CreatePanel(string)"/>
    public void OnRequestResource(string type, Pack? bundle, string text) { }

    /// <summary>Makes a panel without any scripts.</summary>
    /// <param name="func">Gets what <see cref="CreatePanel(string, FunctionHandle)"/> returns, and the panel.</param>
    public Resource? PreloadPanel(string name, FunctionHandle? func) =>
        ResourceManager.Instance.PreloadUI(name, (resource, panel) => func?.Call(resource, panel));
}
