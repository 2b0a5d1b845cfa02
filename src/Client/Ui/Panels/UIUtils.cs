using Engine;
using KvPackSystem;

/// <summary>Helpers for panels: finding them, their effects, and positions on the screen.</summary>
public static partial class UIUtils
{
    /// <summary>The path of an object, with at most <paramref name="limitedLayers"/> names.</summary>
    public static string GetFullPath(SceneObject go, int limitedLayers = int.MaxValue)
    {
        string path = go.Name;
        for (Transform? above = go.Transform.Parent; above != null && limitedLayers > 1; above = above.Parent)
        {
            path = $"{above.SceneObject.Name}/{path}";
            limitedLayers--;
        }
        return path;
    }

    public static CharacterHeadInfo? GetLoadedCharacterHeadInfo(SceneObject go)
    {
        var info = go.GetComponent<CharacterHeadInfo>();
        info?.Load();
        return info;
    }

    /// <summary>Lays out the children of an object that has a <see cref="Table"/> or a <see cref="Grid"/>.</summary>
    /// <param name="onReposition">Called after every layout from now on; replaces the previous callback.</param>
    /// <returns>False if the object has neither.</returns>
    public static bool Reposition(SceneObject uiObj, Action? onReposition = null, bool immediately = false)
    {
        if (LayoutOf(uiObj) is not { } layout)
            return false;
        layout.Finished = onReposition;
        if (immediately)
            layout.Reposition();
        else
            layout.RepositionLater();
        return true;
    }

    /// <summary>The component that lays out an object's children.</summary>
    internal static ChildLayout? LayoutOf(SceneObject uiObj) =>
        uiObj.GetComponent<Table>() ?? (ChildLayout?)uiObj.GetComponent<Grid>();

    /// <summary>Plays all tweens on an object and on the active ones below it from the beginning.</summary>
    public static void ReplayTween(SceneObject uiObj)
    {
        foreach (Tweener tween in uiObj.GetComponentsInChildren<Tweener>())
        {
            tween.PlayForward();
            tween.ResetToBeginning();
        }
    }

    /// <summary>A size such as "1.50KB".</summary>
    /// <param name="size">In bytes.</param>
    public static string HumanReadableSize(double size) => ResourceUtil.HumanReadableFilesize(size);
}
