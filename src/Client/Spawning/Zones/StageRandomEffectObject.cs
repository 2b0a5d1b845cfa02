/*
 * Offers effects at random levels to a player who enters the zone. Init draws the levels and
 * builds the text that the selection script receives on entry; the index chosen there comes back
 * through the base class to Give, which starts a StageRandomEffectLogic on the player.
 */
using System.Text;
using Engine;
using StatusEffectNameSpace;

/// <summary>A zone that offers some status effects, of which the player may choose one.</summary>
public class StageRandomEffectObject : StageRandomEventObject
{
    private const int HighestLevel = 5;

    private List<StatusEffectEx> randomEffects = [];

    /// <summary>Each effect with its level, as in "Haste-3;Rage-1;".</summary>
    private string effectDataForLua = "";

    /// <param name="spawnDatas">The effects.</param>
    public override void Init(StageRandomEventSpawner? spawner, RandomEventType eventType, object? spawnDatas)
    {
        base.Init(spawner, eventType, spawnDatas);
        // Anything but a list of effects gives an empty offer with 0 choices.
        randomEffects = spawnDatas as List<StatusEffectEx> ?? [];
        effectDataForLua = DrawLevels();
        Offer(randomEffects.Count);
        isWatching = true;
    }

    public override void OnPlayerEnterZone(Player player)
    {
        if (eventType != RandomEventType.Effect || !RoomStatic.GetFightableCharacters().Contains(player))
            return;
        // Set before the script is told, since OnTrigged ignores a choice while there is no
        // current zone.
        currentObj = this;
        Guard.Tell(
            LuaFunctionHelper.OpenStageRandomEffectSelect,
            effectDataForLua,
            static (offer, data) => offer(data)
        );
    }

    public override void OnPlayerExitZone(Player player) => currentObj = null;

    protected override void Give(int index)
    {
        if (RoomStatic.GetSelfPlayer() is { } player)
            player.SceneObject.AddComponent<StageRandomEffectLogic>().Init(player, randomEffects[index]);
    }

    private string DrawLevels()
    {
        var offer = new StringBuilder();
        foreach (StatusEffectEx effect in randomEffects)
        {
            // The upper end is exclusive, so this gives 1 to 5.
            int level = SimulationRandom.Range(1, HighestLevel + 1);
            effect.effectData = StatusEffectDataManager.GetStatusEffectData(effect.name, level);
            // Kept on the effect itself, where StageRandomEffectLogic.Init reads it.
            effect.stageRandomEffectData = StatusEffectDataManager.GetStageRandomEffectData(effect.name, level);
            offer.Append($"{effect.name}-{level};");
        }
        return offer.ToString();
    }
}
