using Engine;

// Effects over widgets.
public static partial class UIUtils
{
    // One for all requests: an effect without a root takes nothing but its name from it.
    private static readonly FXInfo staticInfo = new();

    /// <summary>Shows an effect over a widget.</summary>
    /// <param name="depth">How far into the picture, from the middle of the world.</param>
    public static void PlayUIFX(
        string fxName,
        int depth,
        SceneObject? uiObj,
        bool follow,
        Action<SceneObject?>? cb = null
    ) => PlayUIFX(fxName, PlaneAt(depth), uiObj, follow, cb);

    /// <param name="uiPath">Finds an active object anywhere, by its name or by a path from the top.</param>
    public static void PlayUIFX(
        string fxName,
        Plane fxPlane,
        string uiPath,
        bool follow,
        Action<SceneObject?>? cb = null
    ) => PlayUIFX(fxName, fxPlane, World.Current.Find(uiPath), follow, cb);

    /// <param name="cb">Gets the effect once it plays, and nothing at once for one without a name.</param>
    public static void PlayUIFX(
        string fxName,
        Plane fxPlane,
        SceneObject? uiObj,
        bool follow,
        Action<SceneObject?>? cb = null
    )
    {
        if (string.IsNullOrEmpty(fxName))
        {
            cb?.Invoke(null);
            return;
        }
        staticInfo.name = fxName;
        FXManager.Instance.Play(
            staticInfo,
            effect =>
            {
                if (uiObj.IsAlive())
                    Place(effect, fxPlane, uiObj, follow);
                cb?.Invoke(effect);
            }
        );
    }

    public static void StopUIFX(SceneObject? fxInstance) => FXManager.Instance.Stop(fxInstance);

    /// <summary>The plane of all places that lie so deep in the picture.</summary>
    internal static Plane PlaneAt(float depth) => new(Vector3.Back, new Vector3(0f, 0f, depth));

    private static void Place(SceneObject effect, Plane plane, SceneObject uiObj, bool follow)
    {
        if (TryGetFXPos(effect, plane, uiObj, out Vector3 place))
            effect.Transform.Position = place;
        if (!follow)
            return;
        var follower = effect.GetOrAddComponent<UIFollowUIObject>();
        follower.uiObject = uiObj;
        follower.fxPlane = plane;
    }
}
