using Engine;
using KvPackSystem;
using Lockstep.Collision;

/// <summary>Spawns a treasure box at its own position: first the one that the scene's data name, if any.</summary>
public class TreasureBoxSpawner : Component
{
    private Action? onTreasureBoxOpened;

    public TreasureBoxInfo treasureBoxInfo = new();

    public TreasureBox? treasureBoxIns { get; private set; }

    /// <summary>Sets the next box to spawn. A box that is already there stays.</summary>
    public void Init(TreasureBoxInfo? info, Action? onOpened)
    {
        treasureBoxInfo.CopyFrom(info ?? new());
        onTreasureBoxOpened = onOpened;
        treasureBoxIns = null;
    }

    public void Spawn()
    {
        if (!treasureBoxInfo.IsValid || treasureBoxIns.IsAlive())
            return;
        if (RewardManager.GetTreasureBoxData(treasureBoxInfo.treasureBoxID) is not { } data)
            Log.Warning($"{SceneObject.Path}: there is no treasure box [{treasureBoxInfo.treasureBoxID}]");
        else if (SimulationLoading.Load(data.prefab, ResourceType.TreasureBox) is { } template)
            Place(template);
        else
            Log.Error($"Cannot find prefab [{data.prefab}] for treasure box [{treasureBoxInfo.treasureBoxID}]");
    }

    public void Release()
    {
        treasureBoxIns.OrNone()?.SceneObject.Destroy();
        treasureBoxIns = null;
    }

    protected override void OnStart() => Spawn();

    private void Place(SceneObject template)
    {
        // Created at its final position, since the simulation reads that on creation.
        SceneObject item = template.Copy(Transform.Position, Transform.Rotation);
        item.Transform.AttachToParent(Transform, AttachScaleMode.KeepSelfScale);
        if (item.GetComponent<KvColliderProxy>() is { } body)
            KvPhysicsManager.instance.AddWhenActive(body);
        treasureBoxIns = item.GetComponent<TreasureBox>();
        treasureBoxIns?.Init(treasureBoxInfo, () => Guard.Tell(onTreasureBoxOpened));
    }
}
