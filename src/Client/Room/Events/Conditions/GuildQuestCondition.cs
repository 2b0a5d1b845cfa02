using Lua;

namespace EventHandler;

/// <summary>Holds when the player on this machine was on a quest of its guild as the scene began.</summary>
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
