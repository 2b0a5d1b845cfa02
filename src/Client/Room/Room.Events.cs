// What the room hears of.
public partial class Room
{
    public override void RegisterEvents()
    {
        base.RegisterEvents();
        Messenger.AddListener<string>(MessengerEvents.ON_START_DIALOGUE, OnStartDialogue);
        Messenger.AddListener<string>(MessengerEvents.ON_FINISH_DIALOGUE, OnFinishDialogue);
        Messenger.AddListener<Player>(MessengerEvents.ON_PLAYER_DEAD, OnPlayerDead);
        Messenger.AddListener<int>(MessengerEvents.ON_PLAYER_RELIVE, OnPlayerRelive);
        Messenger.AddListener<MonsterSpawner?, FightableCharacter?, MonsterSpawnInfo?>(
            MessengerEvents.ON_MONSTER_DEAD,
            OnMonsterDead
        );
    }

    public override void UnregisterEvents()
    {
        base.UnregisterEvents();
        Messenger.RemoveListener<string>(MessengerEvents.ON_START_DIALOGUE, OnStartDialogue);
        Messenger.RemoveListener<string>(MessengerEvents.ON_FINISH_DIALOGUE, OnFinishDialogue);
        Messenger.RemoveListener<Player>(MessengerEvents.ON_PLAYER_DEAD, OnPlayerDead);
        Messenger.RemoveListener<int>(MessengerEvents.ON_PLAYER_RELIVE, OnPlayerRelive);
        Messenger.RemoveListener<MonsterSpawner?, FightableCharacter?, MonsterSpawnInfo?>(
            MessengerEvents.ON_MONSTER_DEAD,
            OnMonsterDead
        );
    }

    public override void OnLoadingTasksAllDone()
    {
        base.OnLoadingTasksAllDone();
        ShowIndicator();
    }

    private void OnStartDialogue(string dialogueID) => Pause();

    private void OnFinishDialogue(string dialogueID) => Resume();

    private void OnMonsterDead(MonsterSpawner? spawner, FightableCharacter? attacker, MonsterSpawnInfo? info)
    {
        if (info != null && MonsterDataManager.GetMonsterData(info.monsterID, info.level) is { } data)
            SetTotalBossValue(data.bossValue);
    }
}
