using Engine;
using KvPackSystem;
using Lua;
using Tarvex;

namespace Korvane;

/// <summary>Creates the panels that scripts ask for, which own them from then on.</summary>
public class PanelManager : Component
{
    /// <summary>Creates a panel with the script module of the same name.</summary>
    /// <param name="func">Gets the panel.</param>
    /// <returns>The panel's resource, which is to be released with the panel.</returns>
    public Resource? CreatePanel(string name, FunctionHandle func)
    {
        Log.Info($"CreatePanel::>> {name}");
        return ResourceManager.Instance.LoadUI(
            name,
            panel =>
            {
                if (panel == null) // The log says why.
                    return;
                if (LuaManager.Instance?.Has(SceneObjects.RemoveClonePostfix(panel.Name)) == false)
                    Log.Error(
                        $"The panel {name} does nothing: no script has a global table of that name. Load its script first: require \"{name}\""
                    );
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
    /// <param name="func">Gets the panel's resource and the panel.</param>
    public Resource? PreloadPanel(string name, FunctionHandle? func) =>
        ResourceManager.Instance.PreloadUI(name, (resource, panel) => func?.Call(resource, panel));
}
