/*
 * Connects the room to the messages about dialogues, deaths, revivals, cloaks and the hunted
 * player. RegisterEvents and UnregisterEvents must list the same handlers with the same type
 * arguments, and a new listener belongs in both. Dialogue messages end in Pause and Resume, so
 * they have to come in pairs.
 */
using Engine;

// The room's event listeners.
public partial class Room
{
    /// <summary>
    /// Stays 0 until the first ON_DEVILS_CHANGED. IsDevils therefore demands a positive playerID;
    /// otherwise a player with ID 0 would count as hunted from the start.
    /// </summary>
    private int devilsID;

    /// <summary>Whether this is the player hunted by all others, in stages of that kind.</summary>
    public bool IsDevils(Player? player) => player.IsAlive() && player.playerID > 0 && player.playerID == devilsID;

    public override void RegisterEvents()
    {
        base.RegisterEvents();
        Messenger.AddListener<string>(MessengerEvents.ON_START_DIALOGUE, OnStartDialogue);
        Messenger.AddListener<string>(MessengerEvents.ON_FINISH_DIALOGUE, OnFinishDialogue);
        Messenger.AddListener<string>(MessengerEvents.ON_DEVILS_CHANGED, OnDevilsChanged);
        Messenger.AddListener<Player>(MessengerEvents.ON_PLAYER_DEAD, OnPlayerDead);
        Messenger.AddListener<int>(MessengerEvents.ON_PLAYER_RELIVE, OnPlayerRelive);
        Messenger.AddListener<FightableCharacter, bool>(MessengerEvents.ON_PLAY_CLOAK, OnPlayCloak);
        Messenger.AddListener<MonsterSpawner?, FightableCharacter?, MonsterSpawnInfo?>(
            MessengerEvents.ON_MONSTER_DEAD,
            OnMonsterDead
        );
    }

    /// <summary>
    /// A listener left out here would still be called after the room has unregistered.
    /// </summary>
    public override void UnregisterEvents()
    {
        base.UnregisterEvents();
        Messenger.RemoveListener<string>(MessengerEvents.ON_START_DIALOGUE, OnStartDialogue);
        Messenger.RemoveListener<string>(MessengerEvents.ON_FINISH_DIALOGUE, OnFinishDialogue);
        Messenger.RemoveListener<string>(MessengerEvents.ON_DEVILS_CHANGED, OnDevilsChanged);
        Messenger.RemoveListener<Player>(MessengerEvents.ON_PLAYER_DEAD, OnPlayerDead);
        Messenger.RemoveListener<int>(MessengerEvents.ON_PLAYER_RELIVE, OnPlayerRelive);
        Messenger.RemoveListener<FightableCharacter, bool>(MessengerEvents.ON_PLAY_CLOAK, OnPlayCloak);
        Messenger.RemoveListener<MonsterSpawner?, FightableCharacter?, MonsterSpawnInfo?>(
            MessengerEvents.ON_MONSTER_DEAD,
            OnMonsterDead
        );
    }

    /// <summary>
    /// The indicator comes last, after the base class has finished its own work.
    /// </summary>
    public override void OnLoadingTasksAllDone()
    {
        base.OnLoadingTasksAllDone();
        ShowIndicator();
    }

    private void OnDevilsChanged(string playerID) => devilsID = Cells.ToInt(playerID);

    /// <summary>
    /// Only the info matters here. SetTotalBossValue adds, so monsters worth 30 and 20 bring a
    /// total of 0 to 50. Without info or a matching config for ID and level, the total stays as it
    /// is.
    /// </summary>
    private void OnMonsterDead(MonsterSpawner? spawner, FightableCharacter? attacker, MonsterSpawnInfo? info)
    {
        if (info != null && MonsterDataManager.GetMonsterData(info.monsterID, info.level) is { } data)
            SetTotalBossValue(data.bossValue);
    }
}
