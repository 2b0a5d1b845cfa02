using Engine;
using KvPackSystem;

/// <summary>Shows effects by name. They are for the eye alone: nothing in the simulation depends on them.</summary>
public partial class FXManager
{
    private const string PoolName = "FX";
    private const int DEFAULT_POOL_SIZE = 16;

    private static FXManager? instance;

    private readonly World world;

    /// <summary>The effects that follow something, in the order of their start.</summary>
    private readonly List<FXPlayContext> fxPlayContexts = [];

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
        Korvane.ObjectPool<FXInfo>.Warmup(DEFAULT_POOL_SIZE);
        Korvane.ObjectPool<FXPlayContext>.Warmup(DEFAULT_POOL_SIZE * 2);
    }

    /// <summary>The manager of the current world.</summary>
    public static FXManager Instance =>
        instance?.world == World.Current ? instance : instance = new FXManager(World.Current);

    /// <summary>Brings the template of an effect, at once or later; null when there is none.</summary>
    public Action<string, Action<SceneObject?>> LoadEffect { get; set; }

    /// <summary>A description to be filled. Once its effect follows something, it belongs to the manager.</summary>
    public FXInfo ClaimFXInfo() => Korvane.ObjectPool<FXInfo>.Claim();

    /// <summary>The callback gets the effect as soon as it is there, which may be before this call returns.</summary>
    public void Play(FXInfo fxInfo, Action<SceneObject>? callback = null)
    {
        if (!GameSettings.playFX || !fxInfo.IsValid())
            return;
        ResourceOwner? owner = fxInfo.GetOwner();
        int? life = fxInfo.root?.SceneObject.Life;
        LoadEffect(
            fxInfo.name,
            template =>
            {
                // It may arrive when whom it should follow has gone, or lives another life.
                bool isLate = fxInfo.root is { } root && (!root.IsAlive() || root.SceneObject.Life != life);
                if (isLate)
                    Korvane.ObjectPool<FXInfo>.Release(fxInfo);
                else if (template.IsAlive())
                    Show(template, fxInfo, owner, callback);
            }
        );
    }

    /// <summary>Stopping it once more changes nothing.</summary>
    public void Stop(SceneObject? fxInstance)
    {
        if (!fxInstance.IsAlive() || fxInstance.IsResting)
            return;
        if (FindContext(fxInstance) is { } context)
        {
            context.Owner.OrNone()?.RemoveFX(fxInstance);
            context.instance = null; // The next update takes it out: this one may be under way.
        }
        fxInstance.GetComponent<EffectSequencer>()?.DestroyReal();
        if (world.Pools.Find(PoolName) is not { } pool || !pool.Despawn(fxInstance))
            fxInstance.Destroy();
    }

    /// <summary>How an effect follows its root; null for one that follows nothing.</summary>
    public FXInfo? GetFxPlayFXInfo(SceneObject? fxInstance) => FindContext(fxInstance)?.info;

    /// <summary>After all per-frame work, when everybody stands where the picture shows them.</summary>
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
        Quaternion turn = Quaternion.Euler(info.rotation);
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
