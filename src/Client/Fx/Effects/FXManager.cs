using Engine;

/// <summary>Shows effects by name. They are for the eye alone: nothing in the simulation depends on them.</summary>
public class FXManager
{
    private const string PoolName = "FX";

    private static FXManager? instance;

    private readonly World world;
    private readonly List<(SceneObject Effect, FXInfo Info, ResourceOwner? Owner)> followers = [];

    private FXManager(World world)
    {
        this.world = world;
        LoadEffect = (name, loaded) => loaded(world.Assets.Find<SceneObject>(name));
        world.AfterFrame += Update;
    }

    /// <summary>The manager of the current world.</summary>
    public static FXManager Instance =>
        instance?.world == World.Current ? instance : instance = new FXManager(World.Current);

    /// <summary>Brings the template of an effect, at once or later; null when there is none.</summary>
    public Action<string, Action<SceneObject?>> LoadEffect { get; set; }

    /// <summary>The callback gets the effect as soon as it is there, which may be before this call returns.</summary>
    public void Play(FXInfo fxInfo, Action<SceneObject>? callback = null)
    {
        if (!fxInfo.IsValid())
            return;
        ResourceOwner? owner = fxInfo.GetOwner();
        int? life = owner?.SceneObject.Life;
        LoadEffect(
            fxInfo.name,
            template =>
            {
                // It may arrive when the owner has gone, or lives another life.
                if (template.IsAlive() && owner is not { IsDestroyed: true } && owner?.SceneObject.Life == life)
                    Show(template, fxInfo, owner, callback);
            }
        );
    }

    /// <summary>Stopping it once more changes nothing.</summary>
    public void Stop(SceneObject? fxInstance)
    {
        if (!fxInstance.IsAlive() || fxInstance.IsResting)
            return;
        int index = followers.FindIndex(follower => follower.Effect == fxInstance);
        if (index >= 0)
        {
            followers[index].Owner?.RemoveFX(fxInstance);
            followers.RemoveAt(index);
        }
        if (world.Pools.Find(PoolName) is not { } pool || !pool.Despawn(fxInstance))
            fxInstance.Destroy();
    }

    private void Show(SceneObject template, FXInfo info, ResourceOwner? owner, Action<SceneObject>? callback)
    {
        Quaternion turn = Quaternion.Euler(info.rotation);
        SceneObject effect =
            world.Pools.Find(PoolName)?.Spawn(template, info.position, turn) ?? template.Copy(info.position, turn);
        if (UtilEx.IsValidScale(info.scale))
            effect.Transform.LocalScale = info.scale;
        if (info.root.IsAlive())
        {
            info.Begin(effect.Transform);
            followers.Add((effect, info, owner));
            owner?.AddFX(effect);
        }
        callback?.Invoke(effect);
    }

    /// <summary>After all per-frame work, when everybody stands where the picture shows them.</summary>
    private void Update()
    {
        followers.RemoveAll(static follower =>
            !follower.Effect.IsAlive() || !follower.Info.root.IsAlive() && !follower.Owner.IsAlive()
        );
        foreach ((SceneObject effect, FXInfo info, _) in followers)
        {
            if (info.root.IsAlive())
                info.Update(effect.Transform);
        }
    }
}
