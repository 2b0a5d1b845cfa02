using Engine;

/// <summary>An effect's settings: its name and how it is attached to its owner.</summary>
[Data]
public class BaseFX
{
    public string stateFXName = "";
    public FXBindType bindType;

    /// <summary>The effect rotates with the object that it follows.</summary>
    public bool bindRotation;

    /// <summary>The bone to follow where no name is given.</summary>
    public Transform? bindBone;

    /// <summary>The bone's path below the owner, and a second path that is tried if there is no such bone.</summary>
    public string bindBoneName = "";
    public string bindBoneName2 = "";

    public Vector3 translate;
    public Vector3 rotation;
    public Vector3 scale = Vector3.One;

    // Counts resets, so that an effect that loads after a reset isn't taken for the next one.
    private int turn;

    private Remembered<SceneObject> shown;

    /// <summary>The playing effect; null until it has loaded, and after it has returned to its pool.</summary>
    [NotData]
    public SceneObject? fxInstance
    {
        get => shown.OrNone();
        set => shown = value;
    }

    /// <summary>True from <see cref="Play"/> until <see cref="Reset"/>.</summary>
    public bool isPlaying { get; private set; }

    public bool IsValid() => !string.IsNullOrEmpty(stateFXName);

    /// <summary>
    /// Plays the effect and stores its instance. One that loads after a reset is stopped unless it may outlast.
    /// </summary>
    public void Play(SceneObject owner, bool mayOutlast = false)
    {
        isPlaying = true;
        int requested = turn;
        FXManager.Instance.Play(
            ExportFXInfo(owner),
            instance =>
            {
                if (turn == requested)
                {
                    fxInstance = instance;
                    instance.SetActive(owner.ActiveInHierarchy);
                }
                else if (!mayOutlast)
                {
                    FXManager.Instance.Stop(instance);
                }
            }
        );
    }

    /// <summary>Plays the effect, if there is one, without storing its instance. Only logs exceptions.</summary>
    public void PlayOnce(SceneObject owner)
    {
        if (IsValid())
            Guard.Run(owner, this, static (owner, fx) => FXManager.Instance.Play(fx.ExportFXInfo(owner)));
    }

    /// <summary>Clears the reference to the effect without stopping it.</summary>
    public void Reset()
    {
        isPlaying = false;
        fxInstance = null;
        turn++;
    }

    /// <summary>Creates the description with which <see cref="FXManager"/> plays the effect on an object.</summary>
    public FXInfo ExportFXInfo(SceneObject owner)
    {
        FXInfo info = FXManager.Instance.ClaimFXInfo();
        info.name = stateFXName;
        info.root = GetRoot(owner);
        info.position = translate;
        info.rotation = rotation;
        info.scale =
            owner.GetComponent<Character>() is { } character && SceneObjects.IsValidScale(character.fxScale)
                ? Vector3.Scale(scale, character.fxScale)
                : scale;
        bool keepsPlace = bindType is FXBindType.ActorOnce or FXBindType.BoneOnce;
        bool keepsRotation = keepsPlace || bindType is FXBindType.ActorRotateOnce or FXBindType.BoneRotateOnce;
        info.posMode = keepsPlace ? FXInfo.FollowMode.Once : FXInfo.FollowMode.Awalys;
        info.rotMode =
            !bindRotation ? FXInfo.FollowMode.None
            : keepsRotation ? FXInfo.FollowMode.Once
            : FXInfo.FollowMode.Awalys;
        return info;
    }

    /// <summary>The object or bone to follow; null if the effect stays where it started.</summary>
    public Transform? GetRoot(SceneObject owner)
    {
        if (bindType is FXBindType.Actor or FXBindType.ActorOnce or FXBindType.ActorRotateOnce)
            return owner.Transform;
        if (bindBoneName == "")
            return bindBone;
        Transform? bone = owner.Transform.Find(bindBoneName);
        if (bone == null && bindBoneName2 != "")
            bone = owner.Transform.Find(bindBoneName2);
        if (bone == null)
        {
            Log.Warning(
                $"Cannot find bone [{bindBoneName}] and [{bindBoneName2}] in game object [{owner.Name}] stateFXName {stateFXName}"
            );
        }
        return bone;
    }
}
