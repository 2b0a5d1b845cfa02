/*
 * Picks name and HP colours by the character's relation to the local player and paints them on the
 * widgets that Load found. FindColors makes the choice: monsters, and everyone outside team mode,
 * get the colours for self, friend or opponent, while other characters in team mode are coloured
 * by faction. Load must have run first, since until then the widget fields are null and nothing is
 * painted.
 */
using Engine;

// Colours and marks that distinguish friends from enemies.
public partial class CharacterHeadInfo
{
    /// <summary>Applies the colours of the character's side.</summary>
    public void SetColorInfo(FightableCharacter character)
    {
        if (FindColors(character) is var (name, hp))
            SetColorInfo(name, hp, null, null);
    }

    /// <summary>Sets the colours of the parts; null keeps a part's colour.</summary>
    public void SetColorInfo(Color? name, Color? hp, Color? resilience, Color? cast)
    {
        if (name is { } nameColor && nameText != null)
        {
            // Inactive labels are coloured too, so that they are right when they are shown later.
            foreach (Label label in nameText.SceneObject.GetComponentsInChildren<Label>(includeInactive: true))
                label.Color = nameColor;
        }
        Paint(hpSprite, hp);
        Paint(hpTexture, hp);
        Paint(resilienceSprite, resilience);
        Paint(castSprite, cast);
    }

    public void SetFriendTip(FightableCharacter character) =>
        friendTip?.SetActive(IsFriend(character) && !IsSelf(character));

    /// <summary>Returns null for a team without colours of its own.</summary>
    private static (Color Name, Color HP)? FindColors(FightableCharacter character)
    {
        UIGlobalSettings.UIOptions looks = UIGlobalSettings.Looks;
        if (character is Monster || !RoomStatic.isTeamModeStage)
        {
            UIGlobalSettings.SingleModeBattleUISetting single = looks.singleModeBattleUISetting;
            return IsSelf(character) ? (single.selfNameColor, single.selfHPColor)
                : IsFriend(character) ? (single.friendNameColor, single.friendHPColor)
                : (single.oppoNameColor, single.oppoHPColor);
        }
        // Teammates are recognised by an equal faction alone, without asking FactionManager.
        if (character.faction == RoomStatic.selfTeamFaction)
        {
            UIGlobalSettings.SelfTeamBattleUISetting team = looks.selfTeamBattleUISetting;
            return IsSelf(character)
                ? (team.selfNameColor, team.selfHPColor)
                : (team.friendNameColor, team.friendHPColor);
        }
        // A faction missing from the settings gives null, and SetColorInfo then leaves the present
        // colours.
        return
            looks.teamModeBattleUISettings.GetValueOrDefault((FactionEnum)character.faction) is { uiSetting: var other }
            ? (other.nameColor, other.hPColor)
            : null;
    }

    private static bool IsSelf(FightableCharacter character) => RoomStatic.IsSelfPlayer(character as Player);

    /// <summary>
    /// Without a local player nobody counts as a friend: the tip stays hidden, and the choice for
    /// single mode passes over the friend colours.
    /// </summary>
    private static bool IsFriend(FightableCharacter character) =>
        RoomStatic.GetSelfPlayer() is { } self && FactionManager.Instance.IsFriendlyFaction(self, character);

    private static void Paint(Widget? widget, Color? color)
    {
        if (color is { } given)
            widget?.Color = given;
    }
}
