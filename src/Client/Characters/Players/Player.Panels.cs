/*
 * Shows a player to the user through a small-map mark, the texts over its head, floating tips and
 * buff icons. The mark and the head texts are changed directly, while the rest goes out as
 * Messenger broadcasts. EnterScene places the mark for a valid player, and InitUI and UnintUI add
 * and remove the gold tips.
 */
using Engine;

// What panels show of a player.
public partial class Player
{
    /// <summary>Its mark on the small map, in the colour of its side.</summary>
    public void InitMiniMapMark()
    {
        GameGlobalSettings.MiniMapOptions? options = GameGlobalSettings.Instance?.miniMapOptions;
        if (!RoomStatic.status.isMinimapEnabled || options == null || !options.characterMark.IsAlive())
            return;
        // The settings hold a shared template, so the player gets a copy, which moves with it as
        // its child.
        SceneObject mark = options.characterMark.Copy();
        mark.Transform.AttachToParent(Transform);
        if (
            mark.GetComponentInChildren<MeshRenderer>()?.Material is { } material
            && FindMarkColor(options) is { } color
        )
            material.SetColor("_Color", color);
    }

    /// <summary>Lets a click on the player choose it.</summary>
    public void ListenClick() =>
        SceneObject.GetOrAddComponent<UIClickableCollider>().onClick = () =>
            Messenger.Broadcast(MessengerEvents.ON_PICK_PLAYER, playerData.luaData);

    /// <summary>
    /// Reads the level from playerData, so the new level must be stored there before this call.
    /// </summary>
    public void OnLevelUp() => headInfo.OrNone()?.SetLevel(playerData.level);

    public override void SetHeadInfo(Transform? headInfoTR, bool ignoreLvFmt)
    {
        base.SetHeadInfo(headInfoTR, ignoreLvFmt);
        // Read only after the base call; with no live head info there is nothing to fill in.
        if (headInfo.OrNone() is not { } info)
            return;
        info.SetName(playerData.name ?? "");
        info.SetLevel(playerData.level);
        info.SetTitleName(playerData.titleName ?? "");
    }

    public override void InitUI()
    {
        base.InitUI();
        Transform pivot = GetFloatingPivot("ExpTipsPivotOffset");
        Messenger.Broadcast(MessengerEvents.ON_ADD_FLOATING_CHAR_GOLDTIPS, this, pivot);
        Messenger.Broadcast(MessengerEvents.ON_CHARACTER_MAXHP_CHANGED, this, maxHP);
    }

    public override void UnintUI()
    {
        base.UnintUI();
        Messenger.Broadcast(MessengerEvents.ON_REMOVE_FLOATING_CHAR_GOLDTIPS, this);
    }

    public override void OnBuffTagTriggered(StatusEffectShowData data) =>
        Messenger.Broadcast(MessengerEvents.ON_BUFF_TRIGGERED, playerID, data.showName, data.buffTagIcon);

    /// <summary>Null for a neutral player, whose mark keeps its own colour.</summary>
    private Color? FindMarkColor(GameGlobalSettings.MiniMapOptions options)
    {
        // Tested before the factions, so the player's own mark gets selfColor even where it would
        // also count as friendly.
        if (isSelf)
            return options.selfColor;
        // Without a player on this machine there is no side to compare with.
        if (RoomStatic.GetSelfPlayer() is not { } self)
            return null;
        if (FactionManager.Instance.IsFriendlyFaction(this, self))
            return options.friendColor;
        return FactionManager.Instance.IsAgainstFaction(this, self) ? options.opponentColor : null;
    }
}
