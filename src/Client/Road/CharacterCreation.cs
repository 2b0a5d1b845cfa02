using Engine;

/// <summary>Moves the camera between the characters that a player can choose.</summary>
public class CharacterCreation : Component
{
    private bool isChanging;
    private float time;
    private PointInfo from;
    private PointInfo to;

    public Transform? cameraRoot;

    /// <summary>Seconds that a move takes.</summary>
    public float duration = 1f;

    // The share of the distance that the camera has covered, by the share of the time.
    public AnimationCurve positionCurve = AnimationCurve.Linear(0f, 0f, 1f, 1f);
    public AnimationCurve rotationCurve = AnimationCurve.Linear(0f, 0f, 1f, 1f);

    /// <summary>A position and a rotation.</summary>
    public readonly record struct PointInfo(Vector3 pos, Quaternion rot)
    {
        public static PointInfo From(Transform place) => new(place.Position, place.Rotation);
    }

    /// <summary>Moves the camera to the object of that name below this one, if there is one.</summary>
    public void OnCharacterCreationLookPos(string modelName)
    {
        if (!cameraRoot.IsAlive() || SceneObjects.FindChild(SceneObject, modelName) is not { } place)
            return;
        from = PointInfo.From(cameraRoot);
        to = PointInfo.From(place.Transform);
        time = 0f;
        isChanging = true;
    }

    /// <summary>Places the camera at a fraction of its move, 0 to 1.</summary>
    public void Interpolate(float t) =>
        cameraRoot?.SetPose(
            Vector3.Lerp(from.pos, to.pos, Mathf.Clamp01(positionCurve.Evaluate(t))),
            Quaternion.Lerp(from.rot, to.rot, Mathf.Clamp01(rotationCurve.Evaluate(t)))
        );

    protected override void OnCreated() =>
        this.Listen<string>(MessengerEvents.ON_CHARACTER_CREATION_LOOK_POS, OnCharacterCreationLookPos);

    protected override void OnFrame()
    {
        if (!isChanging || !cameraRoot.IsAlive())
            return;
        time += World.Clock.Delta;
        isChanging = time < duration;
        Interpolate(isChanging ? time / duration : 1f);
    }
}
