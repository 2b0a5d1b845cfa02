using Engine;

/// <summary>The lobby between battles, which shows the player's character at one of several places.</summary>
public class Lobby : Component
{
    private const string DefaultPoint = "Default";
    private const string AvatarPos = "AvatarPos";

    private Camera? lobbyCam;

    public static Lobby? current => Living<Lobby>.Instance;

    /// <summary>The parent of the places; each has an object "AvatarPos" where the character stands.</summary>
    public SceneObject? pointRoot;

    public AttachScaleMode avatarScaleMode = AttachScaleMode.KeepSelfScale;

    public void EnableContent(bool enabled) => SceneObject.SetActive(enabled);

    /// <summary>Whether the camera sways with the device.</summary>
    public void EnableGyro(bool enabled) => World.Input.MeasuresRotation = enabled;

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public void EnableBlur(bool enabled) { }

    /// <summary>Shows one place and hides the others. Logs an unknown name, and shows the default place.</summary>
    /// <returns>The object at whose position the character stands.</returns>
    public Transform? EnablePoint(string pointName)
    {
        Transform? point = ShowPoint(pointName);
        if (point == null)
        {
            Log.Warning($"Cannot find lobby point with name: {pointName}");
            return pointName == DefaultPoint ? null : EnablePoint(DefaultPoint);
        }
        lobbyCam = SceneObject.GetComponentInChildren<Camera>();
        lobbyCam?.SceneObject.GetOrAddComponent<CameraGyroController>();
        Transform? place = point.Find(AvatarPos);
        if (place == null)
            Log.Warning($"No '{AvatarPos}' is found under point: {pointName}");
        return place;
    }

    public void ShowAvatar(SceneObject? avatar, string pointName)
    {
        if (!avatar.IsAlive())
        {
            Log.Warning("No avatar to show");
            return;
        }
        Transform place = EnablePoint(pointName) ?? Transform;
        avatar.Transform.AttachToParent(place, avatarScaleMode);
        avatar.SetLayerIncludeChildren(place.SceneObject.Layer);
    }

    public SceneObject? GetCameraRoot() => lobbyCam.OrNone()?.SceneObject;

    protected override void OnCreated()
    {
        Living<Lobby>.Instance = this;
        EnablePoint(DefaultPoint);
    }

    /// <summary>If several places have that name, all of them are shown, and the last one is returned.</summary>
    private Transform? ShowPoint(string pointName)
    {
        Transform? found = null;
        if (!pointRoot.IsAlive())
            return null;
        foreach (Transform point in pointRoot.Transform)
        {
            bool isMeant = point.SceneObject.Name == pointName;
            point.SceneObject.SetActive(isMeant);
            found = isMeant ? point : found;
        }
        return found;
    }
}
