using Lua;

namespace EventHandler;

/// <summary>
/// Holds if the player on this machine had a certain guild quest when the object was first switched on. At the start of
/// the scene there is no player yet, so the object has to be switched on later.
/// </summary>
public class GuildQuestCondition : BaseCondition
{
    private bool hasGuildQuest;

    public int guildQuestID;

    public override void Init() { }

    public override bool Evaluate() => hasGuildQuest;

    protected override void OnCreated() =>
        hasGuildQuest =
            RoomStatic.GetSelfPlayer()?.playerData.luaData?["guildQuests"] is TableHandle quests
            && quests.GetArrayEnumerator<TableHandle>().Any(IsStarted);

    private bool IsStarted(TableHandle quest) =>
        quest.GetIntLoosely("questID") == guildQuestID && quest.GetIntLoosely("questState") == (int)QuestState.Started;
}
