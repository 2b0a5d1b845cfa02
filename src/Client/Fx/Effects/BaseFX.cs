using Engine;

/// <summary>An effect as authored: which one, and how it is bound to whoever plays it.</summary>
[Data]
public class BaseFX
{
    public string stateFXName = "";
    public FXBindType bindType;

    /// <summary>The effect turns with what it follows.</summary>
    public bool bindRotation;

    /// <summary>The bone to follow where no name is given.</summary>
    public Transform? bindBone;

    /// <summary>The bone's path below the owner, and a second one where the first leads nowhere.</summary>
    public string bindBoneName = "";
    public string bindBoneName2 = "";

    public Vector3 translate;
    public Vector3 rotation;
    public Vector3 scale = Vector3.One;

    // A request that is answered after its turn mustn't touch the next one.
    private int turn;

    private SceneObject? shown;
    private int life;

    /// <summary>The effect on display, once it is there. One that has ended by itself may belong to somebody else by now.</summary>
    [NotData]
    public SceneObject? fxInstance
    {
        get => shown.IsAlive() && shown.Life == life ? shown : null;
        set => (shown, life) = (value, value?.Life ?? 0);
    }

    /// <summary>True from the request on, until a reset.</summary>
    public bool isPlaying { get; private set; }

    public bool IsValid() => !string.IsNullOrEmpty(stateFXName);

    /// <summary>Plays the effect on an object and keeps its instance. One that arrives too late ends at once, or goes on by itself.</summary>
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

    /// <summary>Plays the effect, if there is one, and leaves it to itself. Should it fail, the caller goes on.</summary>
    public void PlayOnce(SceneObject owner)
    {
        if (IsValid())
            Guard.Run(owner, this, static (owner, fx) => FXManager.Instance.Play(fx.ExportFXInfo(owner)));
    }

    /// <summary>Forgets the effect, which goes on if nobody has stopped it.</summary>
    public void Reset()
    {
        isPlaying = false;
        fxInstance = null;
        turn++;
    }

    /// <summary>The effect as one object plays it.</summary>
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

    /// <summary>What the effect follows; null for one that stays where it began.</summary>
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
