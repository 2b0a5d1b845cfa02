using Engine;

// Effects over widgets.
public static partial class UIUtils
{
    // Shared by all calls: for an effect without a root, only the name is read from it.
    private static readonly FXInfo staticInfo = new();

    /// <summary>Shows an effect over a widget.</summary>
    /// <param name="depth">The z coordinate in the world at which the effect plays.</param>
    public static void PlayUIFX(
        string fxName,
        int depth,
        SceneObject? uiObj,
        bool follow,
        Action<SceneObject?>? cb = null
    ) => PlayUIFX(fxName, PlaneAt(depth), uiObj, follow, cb);

    /// <param name="uiPath">The name of an active object, or its path from the top.</param>
    public static void PlayUIFX(
        string fxName,
        Plane fxPlane,
        string uiPath,
        bool follow,
        Action<SceneObject?>? cb = null
    ) => PlayUIFX(fxName, fxPlane, World.Current.Find(uiPath), follow, cb);

    /// <param name="cb">Gets the effect when it has started, or null at once if there is no name.</param>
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
            Guard.Tell(cb, null);
            return;
        }
        staticInfo.name = fxName;
        FXManager.Instance.Play(
            staticInfo,
            effect =>
            {
                if (uiObj.IsAlive())
                    Place(effect, fxPlane, uiObj, follow);
                Guard.Tell(cb, effect);
            }
        );
    }

    public static void StopUIFX(SceneObject? fxInstance) => FXManager.Instance.Stop(fxInstance);

    /// <summary>The plane at a z coordinate of the world.</summary>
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
