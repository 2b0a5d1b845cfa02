using Engine;

/// <summary>
/// Makes the battle's camera follow the next target with each press of a key. After the last target the player moves
/// the camera, until the next press.
/// </summary>
public class NextTarget : Component
{
    private int shown;

    public Key key = Key.Space;
    public SceneObject[] targets = [];

    protected override void OnStart() => GameMainCamera.Instance.SetFollowTarget(targets[0].Transform);

    protected override void OnFrame()
    {
        if (!World.Input.IsPressed(key) || !World.Ui.LeavesKeysTo(SceneObject))
            return;
        shown = (shown + 1) % (targets.Length + 1);
        bool isFree = shown == targets.Length;
        Messenger.Broadcast(MessengerEvents.ON_ENABLE_FINGERCONTROL, isFree);
        GameMainCamera.Instance.startFollow = !isFree;
        if (!isFree)
            Follow(targets[shown].Transform);
    }

    private static void Follow(Transform target)
    {
        GameMainCamera camera = GameMainCamera.Instance;
        camera.SetFollowTarget(target);
        if (camera.camera is { } eye)
            camera.RecoverFrom(eye.Transform);
    }
}
