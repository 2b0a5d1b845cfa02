using Engine;

/// <summary>The controls of the player on this machine.</summary>
public class PlayerController : Component
{
    public static PlayerController? Instance => Living<PlayerController>.Instance;

    public static PlayerController? current => Instance;

    /// <summary>The area that turns the camera.</summary>
    public UIRotator? rotator { get; private set; }

    /// <summary>Touches have no effect.</summary>
    public bool locked { get; private set; }

    public void Lock(bool locked)
    {
        if (locked)
            Stop();
        this.locked = locked;
    }

    /// <summary>Lets go of all that is held.</summary>
    public void Stop() => rotator.OrNone()?.Stop();

    public void OnRatate(Vector2 delta)
    {
        if (!locked)
            GameMainCamera.Instance.DoManRot(delta);
    }

    public void OnSelfPlayerInitialize(Player? player, bool isInTutorial) { }

    public void OnSelfPlayerCastSkill(int skillID) { }

    protected override void OnCreated()
    {
        Living<PlayerController>.Instance = this;
        rotator = SceneObject.GetComponentInChildren<UIRotator>();
        rotator?.onRotate = OnRatate;
    }
}
