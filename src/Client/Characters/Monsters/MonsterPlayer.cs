using Engine;
using Lua;

/// <summary>
/// Makes a player character act as a monster. It listens to the player's events to report its death and drop rewards.
/// </summary>
public class MonsterPlayer : Component, IMonster, ISpawnListener
{
    /// <summary>The fraction of damage that the armour takes.</summary>
    private const float ArmorDamageCoefficient = 1f;

    private readonly MonsterEffects effects = new();
    private readonly MonsterRewards rewards = new();
    private MonsterSpawner? spawner;
    private MonsterSpawnInfo? spawnInfo;

    public int networkID { get; private set; }
    public int monsterID { get; private set; }
    public int level { get; private set; }
    public bool isBoss => spawnInfo?.isBoss == 1;

    public Player player { get; private set; } = null!;

    /// <summary>Names of buffs that it is immune to.</summary>
    public List<string> immuneBuffs { get; private set; } = [];

    /// <summary>Without a spawner the player stays as it is.</summary>
    public void Init(MonsterSpawner? spawner, MonsterSpawnInfo info, MonsterBonusInfo? bonusInfo)
    {
        FollowPlayer();
        if (spawner == null)
            return;
        this.spawner = spawner;
        spawnInfo = info;
        rewards.Reset();
        networkID = info.networkID;
        monsterID = info.monsterID;
        level = info.level;
        if (MonsterDataManager.GetMonsterData(monsterID, level) is not { } data)
            return;
        effects.Forget();
        effects.Play(data.baseFXs, _ => SceneObject);
        player.fxClass = data.fxClass;
        SetupPlayer(data, info.faction, info.strategyLevel);
        Messenger.Broadcast(MessengerEvents.ON_MONSTER_PLAYER_INIT, info.faction, SceneObject.Name, this);
    }

    public void InitLocally(MonsterData data, int monsterLevel, int strategyLevel)
    {
        FollowPlayer();
        monsterID = data.monsterID;
        level = monsterLevel;
        SetupPlayer(data, (int)FactionEnum.Monster, strategyLevel);
    }

    public FightableCharacter GetCharacter() => player;

    public int GetNetworkID() => networkID;

    public int GetMonsterID() => monsterID;

    public int GetLevel() => level;

    /// <summary>Does nothing: the player returns to its pool at the end of its state of death.</summary>
    public void Release() { }

    public void OnSpawned(SpawnPool pool) { }

    public void OnDespawned(SpawnPool? pool)
    {
        LeavePlayer();
        effects.Forget();
        rewards.Reset();
        // The spawner also has to know of monsters that leave without dying.
        spawner.OrNone()?.OnMonsterDead(this);
        spawner = null;
        spawnInfo = null;
        immuneBuffs = [];
        networkID = monsterID = level = 0;
    }

    protected override void OnCreated() => player = GetComponent<Player>()!;

    private void FollowPlayer()
    {
        LeavePlayer();
        player.onDead += OnDead;
        player.onDeadStateEnd += OnDeadStateEnd;
        player.onEnableBaseFXs += effects.Show;
        player.onAttacked += OnAttacked;
    }

    private void LeavePlayer()
    {
        player.onDead -= OnDead;
        player.onDeadStateEnd -= OnDeadStateEnd;
        player.onEnableBaseFXs -= effects.Show;
        player.onAttacked -= OnAttacked;
    }

    /// <summary>Passes the monster's data to the scripts, which set up the player like any other.</summary>
    private void SetupPlayer(MonsterData data, int faction, int strategyLevel)
    {
        immuneBuffs = data.immnueBuffs;
        TableHandle info = ScriptHelp.NewTable(0, 14);
        info["playerID"] = RoomStatic.GenerateNextMonsterPlayerID();
        info["name"] = data.name;
        info["level"] = level;
        info["faction"] = faction;
        info["strategyLevel"] = strategyLevel;
        info["maxHP"] = Math.Max(1, data.basicHP);
        info["attack"] = Math.Max(1, data.basicAttack);
        info["isMonster"] = true;
        info["currentHeroID"] = data.heroID;
        info["moveSpeed"] = data.heroMoveSpeed;
        info["armor"] = data.basicArmor;
        info["armorRecoveryTime"] = data.armorRecoveryTime;
        info["armorDamageCoefficient"] = ArmorDamageCoefficient;
        info["property"] = (int)CharacterProperty.None;
        MonsterDataManager.SetupMonsterPlayer(SceneObject, info);
        player.strategyLevel = strategyLevel;
        // Not earlier, since new data reset it. Not every monster has one.
        if (SceneObjects.IsValidScale(data.fxScale))
            player.fxScale = data.fxScale;
    }

    private void OnDead(FightableCharacter? attacker, FightableCharacter dead)
    {
        rewards.Drop(spawnInfo, Transform.Position);
        // A listener may return the player to its pool, which clears both fields, so they are read first.
        if (spawner.OrNone() is not { } teller || spawnInfo is not { } info)
            return;
        teller.OnMonsterDead(this);
        Messenger.Broadcast(MessengerEvents.ON_MONSTER_DEAD, teller, attacker, info);
        Messenger.Broadcast(MessengerEvents.ON_MONSTER_DEAD_WITH_FACTION, info.faction);
    }

    private void OnDeadStateEnd()
    {
        if (World.Pools.Find(PoolKey.MONSTER)?.Despawn(SceneObject) != true)
            SceneObject.Destroy();
    }

    private void OnAttacked(FightContext context)
    {
        if (RoomStatic.IsSelfPlayer(context.character as Player))
            Messenger.Broadcast(
                MessengerEvents.ON_BATTLE_UI_MONSTER_ATTACKED,
                (FightableCharacter)player,
                player.isDead
            );
    }
}
