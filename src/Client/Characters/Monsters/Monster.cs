using Engine;

/// <summary>A fighting character out of the monster tables.</summary>
public partial class Monster : FightableCharacter, IMonster
{
    /// <summary>The factors on a furious monster's values.</summary>
    [Data]
    public class FuryInfo
    {
        public float timeFactor = 1f;
        public float attackFactor = 1f;
        public float moveSpeedFactor = 1f;
    }

    public FuryInfo furyInfo = new();

    /// <summary>The renderer that shows the fury; by default the first one on the monster.</summary>
    public SkinnedMeshRenderer? bodyMesh;
    public bool destroyOnDead = true;

    /// <summary>The states that open a hidden head info.</summary>
    public string[] showHeadInfoStates = [];

    [Unread]
    public string monsterIcon = "";
    public float baseAttackIdleTimeFactor = 1f;

    /// <summary>Machines can't be hit by back attacks.</summary>
    public bool isMachine;

    /// <summary>The state in which a building's fragments replace its complete model.</summary>
    public string showFragmentModelStateNames = "Idle80";
    public Transform? ruin;
    public Transform? fragmentModel;
    public Transform? completeModel;

    private readonly MonsterEffects effects = new();
    private readonly MonsterRewards rewards = new();
    private readonly MonsterFury fury;
    private readonly MonsterHeadInfo headInfoDisplay;

    public Monster()
    {
        fury = new(this);
        headInfoDisplay = new(this);
        faction = (int)FactionEnum.Monster;
    }

    [NotData]
    public int monsterID { get; set; }

    [NotData]
    public int groupID { get; set; }

    [NotData]
    public int groupIndex { get; set; }

    [NotData]
    public string monsterName { get; set; } = "";

    [NotData]
    public bool isBoss { get; set; }

    [NotData]
    public string monsterHeadIcon { get; set; } = "";

    /// <summary>Scales how long it waits between attacks.</summary>
    [NotData]
    public float attackIdleTimeFactor { get; set; } = 1f;

    /// <summary>Null for a monster that no spawner made.</summary>
    public MonsterSpawner? spawner { get; private set; }

    public MonsterSpawnInfo? spawnInfo { get; private set; }

    /// <summary>The record that the monster was set up from.</summary>
    [NotData]
    public MonsterData? monsterData { get; set; }

    public FightableCharacter GetCharacter() => this;

    public int GetNetworkID() => networkID;

    public int GetMonsterID() => monsterID;

    public int GetLevel() => level;

    public override void OnSpawned(SpawnPool pool)
    {
        base.OnSpawned(pool);
        RoomStatic.AddCharacter(this);
        this.Listen(MessengerEvents.LOCK_PLAYER_AS_OPPONENT, LockPlayerAsOpponent);
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        headInfo.OrNone()?.SceneObject.SetActive(false);
        base.OnDespawned(pool);
        effects.Forget();
        fury.Enable(false);
        rewards.Reset();
        // The spawner also has to know of monsters that leave without dying.
        spawner.OrNone()?.OnMonsterDead(this);
        // Cleared, because a monster that is spawned without a record doesn't set them.
        spawner = null;
        spawnInfo = null;
        monsterData = null;
        groupID = groupIndex = 0;
        isBoss = false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        isFloatingCharInfoEnabled = true;
        if (!bodyMesh.IsAlive())
            bodyMesh = SceneObject.GetComponentInChildren<SkinnedMeshRenderer>(includeInactive: true);
    }

    private void LockPlayerAsOpponent() => lockedOpponent = RoomStatic.GetSelfPlayer();
}
