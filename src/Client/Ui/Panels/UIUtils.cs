using Engine;

/// <summary>Panels, their effects and their places on the screen.</summary>
public static class UIUtils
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

    /// <summary>Shows an effect over a widget.</summary>
    /// <param name="depth">How far from the camera.</param>
    public static void PlayUIFX(
        string fxName,
        int depth,
        SceneObject? uiObj,
        bool follow,
        Action<SceneObject?>? cb = null
    ) => PlayUIFX(fxName, new Plane(Vector3.Back, new Vector3(0f, 0f, depth)), uiObj, follow, cb);

    public static void PlayUIFX(
        string fxName,
        Plane fxPlane,
        SceneObject? uiObj,
        bool follow,
        Action<SceneObject?>? cb = null
    ) { }

    public static void StopUIFX(SceneObject? fxInstance) => FXManager.Instance.Stop(fxInstance);

    /// <summary>Where on the plane an effect shows over a widget.</summary>
    public static bool TryGetFXPos(SceneObject fxObj, Plane fxPlane, SceneObject uiObj, out Vector3 pos)
    {
        pos = Vector3.Zero;
        return false;
    }

    /// <summary>Lays out the list that a widget belongs to.</summary>
    public static bool Reposition(SceneObject uiObj, Action? onReposition = null, bool immediately = false) => false;

    public static SceneObject? FindRootUI(string root, bool ignoreInactive = false, bool logErrorOnMiss = true) => null;

    public static SceneObject? FindUIObject(
        string root,
        string path,
        bool ignoreInactive = false,
        bool logErrorOnMiss = true
    ) => null;
}
