using Engine;
using Lua;

// Finding panels and their parts by name. The scripts that load panels supply the list of them.
public static partial class UIUtils
{
    /// <param name="root">The panel's name, without the suffix of copies.</param>
    /// <param name="ignoreInactive">Skips inactive panels.</param>
    public static SceneObject? FindRootUI(string root, bool ignoreInactive = false, bool logErrorOnMiss = true)
    {
        SceneObject? found = string.IsNullOrEmpty(root)
            ? null
            : LoadedPanels().FirstOrDefault(panel => IsNamed(panel, root, ignoreInactive));
        return found ?? Miss(root, logErrorOnMiss);
    }

    /// <param name="root">The panel's name; empty for any panel.</param>
    /// <param name="path">Names below the panel, such as "Frame/Close".</param>
    /// <param name="ignoreInactive">Skips inactive panels.</param>
    public static SceneObject? FindUIObject(
        string root,
        string path,
        bool ignoreInactive = false,
        bool logErrorOnMiss = true
    )
    {
        if (string.IsNullOrEmpty(path))
            return null;
        foreach (SceneObject panel in LoadedPanels())
        {
            if (IsNamed(panel, root, ignoreInactive) && panel.FindChild(path) is { } found)
                return found;
        }
        return Miss(path, logErrorOnMiss);
    }

    private static IEnumerable<SceneObject> LoadedPanels()
    {
        if (LuaFunctionHelper.GetLoadedUIObjects is not { } ask)
            return World.Current.Ui.Roots.Select(static root => root.SceneObject);
        var panels = Guard.Ask(ask, (TableHandle?)null, static (ask, _) => ask() as TableHandle);
        return panels?.GetArrayEnumerator<object?>().OfType<SceneObject>().Where(static panel => panel.IsAlive()) ?? [];
    }

    private static bool IsNamed(SceneObject panel, string root, bool ignoreInactive) =>
        (!ignoreInactive || panel.ActiveInHierarchy)
        && (string.IsNullOrEmpty(root) || SceneObjects.RemoveClonePostfix(panel.Name) == root);

    private static SceneObject? Miss(string name, bool logs)
    {
        if (logs)
            Log.Warning($"[UI] Cannot find ui: {name}");
        return null;
    }
}
