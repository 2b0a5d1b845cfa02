using Engine;
using KvPackSystem;

/// <summary>Puts one treasure box where it stands: at its start the one that the scene names, if any.</summary>
public class TreasureBoxSpawner : Component
{
    private Action? onTreasureBoxOpened;
    private bool isSpawning;

    /// <summary>Changes with each box that is asked for; a template that comes late belongs to nobody.</summary>
    private int turn;

    public TreasureBoxInfo treasureBoxInfo = new();

    public TreasureBox? treasureBoxIns { get; private set; }

    /// <summary>Brings a treasure box. One that is already there stays.</summary>
    public void Init(TreasureBoxInfo? info, Action? onOpened)
    {
        treasureBoxInfo.CopyFrom(info ?? new());
        onTreasureBoxOpened = onOpened;
        isSpawning = false;
        treasureBoxIns = null;
        turn++;
    }

    public void Spawn()
    {
        if (!treasureBoxInfo.IsValid || isSpawning || treasureBoxIns.IsAlive())
            return;
        if (RewardManager.GetTreasureBoxData(treasureBoxInfo.treasureBoxID) is not { } data)
            return;
        isSpawning = true;
        int asked = turn;
        ResourceManager.Instance.LoadTreasureBox(
            data.prefab,
            resource =>
            {
                if (IsDestroyed || asked != turn)
                    return;
                isSpawning = false;
                if (resource.mainObject is SceneObject template)
                    Place(template);
                else
                    Log.Error($"Cannot find prefab [{data.prefab}] for treasure box [{treasureBoxInfo.treasureBoxID}]");
            }
        );
    }

    public void Release()
    {
        treasureBoxIns.OrNone()?.SceneObject.Destroy();
        treasureBoxIns = null;
    }

    protected override void OnStart() => Spawn();

    private void Place(SceneObject template)
    {
        // The simulation takes its place from where it is made.
        SceneObject item = template.Copy(Transform.Position, Transform.Rotation);
        item.Transform.AttachToParent(Transform, AttachScaleMode.KeepSelfScale);
        treasureBoxIns = item.GetComponent<TreasureBox>();
        treasureBoxIns?.Init(treasureBoxInfo, () => Guard.Tell(onTreasureBoxOpened));
    }
}
