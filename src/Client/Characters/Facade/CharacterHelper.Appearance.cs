/*
 * Lets scripts change how characters look and sound and what panels show about them. Each call
 * first finds its target: by name or player number through RoomStatic, by a scene object's
 * component, or as the player on this machine. It then hands the work to that character or, for
 * gold tips, broadcasts a message. The head panel and icon calls come in two forms, by name and by
 * object, which meet in a private method that reports whether there was a fighter. Nothing is
 * stored here, so calls need no order among themselves.
 */
using Engine;
using Lua;

// Equipment, effects, sounds and panels of characters.
public static partial class CharacterHelper
{
    /// <summary>Changes a player's head, body and weapon.</summary>
    /// <param name="context">{head, body, weapons = {main}}, each the name of a resource.</param>
    /// <param name="func">Called once everything is loaded, or at once if the character isn't a player.</param>
    public static void SetupCustomizationByCharacter(SceneObject? character, TableHandle context, Action? func)
    {
        // A null character and an object without a Player component both end here; the callback
        // still runs, so a script that waits for it can go on.
        if (character.OrNone()?.GetComponent<Player>() is not { } player)
        {
            Guard.Tell(func);
            return;
        }
        // Only the first weapon counts, since script tables start at 1: {"A", "B"} gives ["A"]. If
        // the table or its first entry is missing, the list still has one element, which is null.
        var config = new CustomizationConfig
        {
            head = context.GetString("head"),
            body = context.GetString("body"),
            weapons = [(context["weapons"] as TableHandle)?[1]?.ToString()],
        };
        player.SetupComstomization(config, func);
    }

    /// <inheritdoc cref="SetupCustomizationByCharacter"/>
    public static void SetupCustomization(string characterName, TableHandle context, Action? func) =>
        SetupCustomizationByCharacter(RoomStatic.GetCharacter(characterName)?.SceneObject, context, func);

    /// <summary>Gives a fighter the panel above its head.</summary>
    /// <param name="ignoreLvFmt">The level stands there as a plain number.</param>
    public static bool SetHeadInfo(string name, Transform? headInfo, bool ignoreLvFmt) =>
        SetHeadInfo(RoomStatic.GetCharacter(name) as FightableCharacter, headInfo, ignoreLvFmt);

    /// <inheritdoc cref="SetHeadInfo"/>
    public static bool SetHeadInfoByCharacter(SceneObject? character, Transform? headInfo, bool ignoreLvFmt) =>
        SetHeadInfo(FindFighter(character), headInfo, ignoreLvFmt);

    /// <summary>
    /// False if nobody has that name or the character isn't a fighter, because the cast then gives
    /// null.
    /// </summary>
    public static bool SetHeadIcon(string name, string headIcon) =>
        SetHeadIcon(RoomStatic.GetCharacter(name) as FightableCharacter, headIcon);

    public static bool SetHeadIconByCharacter(SceneObject? character, string headIcon) =>
        SetHeadIcon(FindFighter(character), headIcon);

    /// <summary>Makes a fighter brighter or darker until the end of its life; 1 for its usual looks.</summary>
    public static void SetCharacterBrightness(SceneObject? character, float brightness) =>
        FindFighter(character)?.materials.ForEach(material => material.SetFloat(DamageGlow.Brightness, brightness));

    public static void SetShadowAvailableByCharacter(SceneObject? character, bool available) =>
        character.OrNone()?.GetComponent<Character>()?.SetShadowAvailable(available);

    /// <summary>
    /// Takes any Character, not just fighters, and leaves the object's active flag alone, unlike
    /// SetSelfPlayerActive.
    /// </summary>
    public static void EnableCharacterRenderByCharacter(SceneObject? character, bool enabled) =>
        character.OrNone()?.GetComponent<Character>()?.EnableRender(enabled);

    /// <summary>Shows or hides the player on this machine, in a battle only.</summary>
    public static void SetSelfPlayerActive(bool enabled)
    {
        if (!RoomStatic.IsInBattleRoom() || RoomStatic.GetSelfPlayer() is not { } player)
            return;
        player.EnableRender(enabled);
        player.SceneObject.SetActive(enabled);
    }

    /// <summary>
    /// The character's own short overload fills in the rest: the default bind type, no bone name,
    /// no offset or rotation, and a scale of one.
    /// </summary>
    public static void PlayFX(string chaName, string fxName, bool bindRotation) =>
        RoomStatic.GetCharacter(chaName)?.PlayFX(fxName, bindRotation);

    /// <summary>
    /// Takes plain numbers and packs them in threes into vectors, so offsets 0, 2, 0 become (0, 2,
    /// 0). Scales are passed on as given: zeros aren't replaced by one.
    /// </summary>
    public static void PlayFX(
        string chaName,
        string fxName,
        FXBindType bindType,
        string boneName,
        bool bindRotation,
        float offsetX,
        float offsetY,
        float offsetZ,
        float rotationX,
        float rotationY,
        float rotationZ,
        float scaleX,
        float scaleY,
        float scaleZ
    ) =>
        RoomStatic
            .GetCharacter(chaName)
            ?.PlayFX(
                fxName,
                bindType,
                boneName,
                bindRotation,
                new(offsetX, offsetY, offsetZ),
                new(rotationX, rotationY, rotationZ),
                new(scaleX, scaleY, scaleZ)
            );

    public static void PlaySound(string chaName, string soundName, float volume) =>
        RoomStatic.GetCharacter(chaName)?.PlaySound(soundName, volume);

    /// <summary>Lets a player say one of the game's dialogues.</summary>
    public static void OpenDialogue3D(int playerID, string dialogueID) =>
        RoomStatic.GetPlayer(playerID)?.OpenDiagloue3D(dialogueID);

    /// <summary>
    /// Takes the words themselves instead of a dialogue's ID.
    /// </summary>
    public static void OpenDialogue3DWithText(int playerID, string text, bool isRichText) =>
        RoomStatic.GetPlayer(playerID)?.OpenDialogue3DWithText(text, isRichText);

    public static void ShowSelfGoldTips(string spriteName, string goldAmount)
    {
        // The type arguments are spelled out because inference would pick Player, while
        // OnPlayerExpChanged sends this same message with a FightableCharacter.
        if (RoomStatic.GetSelfPlayer() is { } player)
            Messenger.Broadcast<FightableCharacter, string, string>(
                MessengerEvents.ON_SHOW_FLOATING_CHARGOLDTIPS,
                player,
                spriteName,
                goldAmount
            );
    }

    public static void HideSelfGoldTips()
    {
        if (RoomStatic.GetSelfPlayer() is { } player)
            Messenger.Broadcast<FightableCharacter>(MessengerEvents.ON_HIDE_FLOATING_CHARGOLDTIPS, player);
    }

    /// <summary>
    /// True means only that a fighter was found; a null panel is passed on and still gives true.
    /// </summary>
    private static bool SetHeadInfo(FightableCharacter? character, Transform? headInfo, bool ignoreLvFmt)
    {
        character?.SetHeadInfo(headInfo, ignoreLvFmt);
        return character != null;
    }

    private static bool SetHeadIcon(FightableCharacter? character, string headIcon)
    {
        character?.SetHeadIcon(headIcon);
        return character != null;
    }

    private static FightableCharacter? FindFighter(SceneObject? character) =>
        character.OrNone()?.GetComponent<FightableCharacter>();
}
