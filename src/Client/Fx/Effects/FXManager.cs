using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>Plays effects by name. Effects are only visual: the simulation doesn't depend on them.</summary>
public partial class FXManager
{
    private const string PoolName = "FX";
    private const int DefaultPoolSize = 16;

    private static FXManager? instance;

    private readonly World world;

    /// <summary>The effects that follow something, in the order of their start.</summary>
    private readonly List<FXPlayContext> fxPlayContexts = [];

    static FXManager() => World.Changed += static () => instance = null;

    private FXManager(World world)
    {
        this.world = world;
        LoadEffect = (name, loaded) =>
        {
            if (ResourceManager.isValid)
                ResourceManager.Instance.LoadEffect(name, loaded);
            else
                loaded(world.Assets.Find<SceneObject>(name));
        };
        Korvane.ObjectPool<FXInfo>.Warmup(DefaultPoolSize);
        Korvane.ObjectPool<FXPlayContext>.Warmup(DefaultPoolSize * 2);
    }

    /// <summary>The manager of the current world.</summary>
    public static FXManager Instance => instance ??= new FXManager(World.Current);

    /// <summary>Loads an effect's template, synchronously or not; gives null if there is none.</summary>
    public Action<string, Action<SceneObject?>> LoadEffect { get; set; }

    /// <summary>
    /// Takes an empty description from the pool. The manager owns it once its effect follows an object.
    /// </summary>
    public FXInfo ClaimFXInfo() => Korvane.ObjectPool<FXInfo>.Claim();

    /// <summary>Loads and shows an effect. The callback may be called before this returns.</summary>
    public void Play(FXInfo fxInfo, Action<SceneObject>? callback = null)
    {
        if (!GameSettings.playFX || !fxInfo.IsValid())
            return;
        ResourceOwner? owner = fxInfo.GetOwner();
        Remembered<Transform> root = fxInfo.root;
        LoadEffect(
            fxInfo.name,
            template =>
            {
                // By now, the root may be destroyed, or reused from its pool.
                bool isLate = fxInfo.root != null && root.OrNone() == null;
                if (isLate)
                    Korvane.ObjectPool<FXInfo>.Release(fxInfo);
                else if (template.IsAlive())
                    Show(template, fxInfo, owner, callback);
            }
        );
    }

    /// <summary>Stops an effect; does nothing if it has already stopped.</summary>
    public void Stop(SceneObject? fxInstance)
    {
        if (!fxInstance.IsAlive() || fxInstance.IsResting)
            return;
        if (FindContext(fxInstance) is { } context)
        {
            context.Owner.OrNone()?.RemoveFX(fxInstance);
            // The next update removes the context: one may be running now.
            context.instance = null;
        }
        fxInstance.GetComponent<EffectSequencer>()?.DestroyReal();
        if (world.Pools.Find(PoolName) is not { } pool || !pool.Despawn(fxInstance))
            fxInstance.Destroy();
    }

    /// <summary>The description of a playing effect; null if it follows nothing.</summary>
    public FXInfo? GetFxPlayFXInfo(SceneObject? fxInstance) => FindContext(fxInstance)?.info;

    /// <summary>Moves the effects with their roots. Called after all other per-frame updates.</summary>
    public void Update()
    {
        for (int i = 0; i < fxPlayContexts.Count; )
        {
            FXPlayContext context = fxPlayContexts[i];
            if (context.IsValid())
            {
                Guard.Run(context, static context => context.Update());
                i++;
                continue;
            }
            fxPlayContexts.RemoveAt(i);
            Korvane.ObjectPool<FXInfo>.Release(context.info!);
            Korvane.ObjectPool<FXPlayContext>.Release(context);
        }
    }

    private void Show(SceneObject template, FXInfo info, ResourceOwner? owner, Action<SceneObject>? callback)
    {
        if (LockstepManager.IsCatchingUp && template.GetComponent<EffectSequencer>() is { Lasts: false })
            return; // It is over by now.
        // One that follows an object without turning with it keeps its own turn.
        Quaternion turn = info.root.IsAlive() ? template.Transform.Rotation : Quaternion.Euler(info.rotation);
        SceneObject effect = Spawn(template, info.position, turn) ?? template.Copy(info.position, turn);
        if (SceneObjects.IsValidScale(info.scale))
            effect.Transform.LocalScale = info.scale;
        RoomStatic.AttachToScene(effect, null);
        var sequencer = effect.GetComponent<EffectSequencer>();
        if (info.root.IsAlive())
        {
            info.Begin(effect.Transform);
            FXPlayContext context = Korvane.ObjectPool<FXPlayContext>.Claim();
            context.Begin(effect, info, sequencer, owner);
            fxPlayContexts.Add(context);
            owner?.AddFX(effect);
        }
        sequencer?.Init();
        callback?.Invoke(effect);
    }

    private SceneObject? Spawn(SceneObject template, Vector3 position, Quaternion rotation) =>
        GameSettings.fxUsePool ? world.Pools.Find(PoolName)?.Spawn(template, position, rotation) : null;

    private FXPlayContext? FindContext(SceneObject? fxInstance)
    {
        foreach (FXPlayContext context in fxPlayContexts)
        {
            if (fxInstance != null && context.instance == fxInstance)
                return context;
        }
        return null;
    }
}
