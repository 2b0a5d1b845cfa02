using Engine;
using KvPackSystem;

/// <summary>Panels, their effects and their places on the screen.</summary>
public static partial class UIUtils
{
    /// <summary>The names of an object and those above it, at most so many.</summary>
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

    /// <summary>Lays out the list that a widget belongs to.</summary>
    /// <param name="onReposition">Called after each laying out from now on, in place of whatever was before.</param>
    /// <returns>False for an object that isn't laid out.</returns>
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

    /// <summary>What places the children of an object.</summary>
    internal static ChildLayout? LayoutOf(SceneObject uiObj) =>
        uiObj.GetComponent<Table>() ?? (ChildLayout?)uiObj.GetComponent<Grid>();

    /// <summary>Plays all tweens of an object and what shows below it from their beginning.</summary>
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
