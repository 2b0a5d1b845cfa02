using Lua;

namespace EventHandler;

/// <summary>Holds if the player on this machine had a certain guild quest when the scene began.</summary>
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
