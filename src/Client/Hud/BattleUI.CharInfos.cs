/*
 * Keeps one floating widget per character, stored by network ID, and passes events on to it. An
 * add event creates the widget or reuses a living one; later updates look it up with Find and do
 * nothing if it is missing or destroyed. Changes of the current HP don't arrive as events here:
 * HPTexts and ShowFloatingDetail call Refresh for them. The devils and crown marks move from head
 * to head, so the object last shown for each is remembered.
 */
using System.Globalization;
using Engine;

public partial class BattleUI
{
    /// <summary>Names, levels and bars above the characters' heads.</summary>
    private sealed class CharInfos
    {
        private readonly BattleUI hud;
        /// <summary>
        /// An entry can outlive its widget, so read it through Find, which checks that the widget
        /// is still alive.
        /// </summary>
        private readonly Dictionary<int, FloatingCharInfo> infos = [];
        private SceneObject? lastShowDevilsTip;
        private SceneObject? lastShowCrownTip;

        public CharInfos(BattleUI hud)
        {
            this.hud = hud;
            hud.Listen<FightableCharacter, Transform>(MessengerEvents.ON_ADD_FLOATING_CHAR_INFO, Add);
            hud.Listen<FightableCharacter>(MessengerEvents.ON_REMOVE_FLOATING_CHAR_INFO, Remove);
            hud.Listen<FightableCharacter, bool>(MessengerEvents.ON_ENABLE_FLOATING_CHAR_INFO, Enable);
            hud.Listen<FightableCharacter>(MessengerEvents.ON_CHARACTER_NAME_CHANGED, ShowName);
            hud.Listen<FightableCharacter>(MessengerEvents.ON_SELF_CHARACRER_RESILIENCE_CHANGED, ShowResilience);
            hud.Listen<int, int, int>(MessengerEvents.ON_PLAYER_EXP_CHANGED, ShowExp);
            hud.Listen<int>(MessengerEvents.ON_PLAYER_RELIVE, ShowRevived);
            hud.Listen<string>(MessengerEvents.ON_PLAYER_BECOME_DEVILS, MarkDevils);
            hud.Listen<double>(MessengerEvents.ON_PLAYER_BECOME_CROWN, MarkCrown);
            hud.Listen<FightableCharacter, bool>(MessengerEvents.ON_PLAY_CLOAK, ShowCloaked);
            hud.Listen<FightableCharacter, Color>(MessengerEvents.ON_SET_CHARACTER_FLOATING_NAMECOLOR, ColorName);
            hud.Listen<FightableCharacter, int, int>(MessengerEvents.ON_PLAYER_CAST, ShowCast);
            hud.Listen<FightableCharacter, int>(MessengerEvents.ON_CHARACTER_MAXHP_CHANGED, OnMaxHPChanged);
        }

        /// <summary>
        /// Also called from outside this class; a character without a living widget is ignored.
        /// </summary>
        public void Refresh(FightableCharacter character) => Find(character)?.Refresh(character);

        private FloatingCharInfo? Find(int networkID) =>
            infos.TryGetValue(networkID, out FloatingCharInfo? info) && info.instance.IsAlive() ? info : null;

        /// <summary>
        /// Checks the character before reading its ID, so null and destroyed characters give null.
        /// </summary>
        private FloatingCharInfo? Find(FightableCharacter? character) =>
            character.IsAlive() ? Find(character.networkID) : null;

        private void Add(FightableCharacter character, Transform anchor)
        {
            if (!character.IsAlive() || !anchor.IsAlive())
                return;
            // A second add for the same ID keeps the living widget and only initialises it again
            // with the new character and anchor. A destroyed widget is replaced, and its old entry
            // is overwritten.
            FloatingCharInfo? info = Find(character);
            if (info == null && hud.AddBeside(TemplateFor(character)) is { } instance)
                infos[character.networkID] = info = new(instance);
            info?.Init(character, anchor);
        }

        /// <summary>
        /// Characters that aren't players use the monster template; the own player is told apart
        /// from the others only after that.
        /// </summary>
        private SceneObject? TemplateFor(FightableCharacter character) =>
            character is not Player player ? hud.floatingMonInfoPrefab
            : RoomStatic.IsSelfPlayer(player) ? hud.floatingSelfInfoPrefab
            : hud.floatingCharInfoPrefab;

        private void Remove(FightableCharacter character)
        {
            // The entry goes first, so that no later event finds the destroyed widget. An unknown
            // ID changes nothing.
            if (infos.Remove(character.networkID, out FloatingCharInfo? info))
                info.instance.Destroy();
        }

        /// <summary>Ignores events of a player's previous object, which may still exist.</summary>
        private void Enable(FightableCharacter character, bool enabled)
        {
            if (character is not Player || RoomStatic.GetPlayer(character.networkID) == character)
                Find(character)?.instance.SetActive(enabled);
        }

        /// <summary>After a battle's end, no change of the HP follows that would fill the bar.</summary>
        private void ShowRevived(int playerID)
        {
            // Must be done here, because Refresh never activates the widget of a player, only that
            // of a wounded monster.
            Find(playerID)?.instance.SetActive(true);
            if (RoomStatic.GetPlayer(playerID) is { } player)
                Refresh(player);
        }

        private void ShowName(FightableCharacter character) => Find(character)?.ShowName(character);

        private void ShowResilience(FightableCharacter character) =>
            Find(character)?.headInfo?.SetResilience(character.resilience, character.maxResilience);

        private void ShowExp(int playerID, int current, int maximum)
        {
            // Experience for an ID that the room doesn't know as a player is dropped.
            if (RoomStatic.GetPlayer(playerID) != null)
                Find(playerID)?.headInfo?.SetExp(current, maximum);
        }

        /// <summary>Shows a cloaked player's info only while others have found them.</summary>
        private void ShowCloaked(FightableCharacter character, bool beFound) =>
            Find(character)?.instance.SetActive(beFound);

        private void ShowCast(FightableCharacter character, int currentFrame, int startFrame) =>
            Find(character)?.headInfo?.SetCast(currentFrame, startFrame);

        private void ColorName(FightableCharacter character, Color color) =>
            Find(character)?.headInfo?.SetColorInfo(color, null, null, null);

        private void OnMaxHPChanged(FightableCharacter character, int maxHP) =>
            Find(character)?.headInfo?.OnMaxHpChanged(maxHP);

        private void MarkDevils(string? playerID)
        {
            // A text that is no number gives null and leaves the current mark where it is.
            if (ParseID(playerID, MessengerEvents.ON_PLAYER_BECOME_DEVILS) is { } id)
                MoveMark(ref lastShowDevilsTip, id);
        }

        /// <summary>The ID 0 means that nobody wears the crown.</summary>
        private void MarkCrown(double playerID)
        {
            // The ID arrives as a double and loses its fraction in the cast. For 0 the old mark is
            // hidden here, since MoveMark hides nothing when it finds no widget for the ID.
            if ((int)playerID == 0)
                lastShowCrownTip.OrNone()?.SetActive(false);
            MoveMark(ref lastShowCrownTip, (int)playerID);
        }

        /// <summary>
        /// Takes the field by reference, so that the same steps serve both marks. Without a widget
        /// for the new player, the old mark stays visible; with a widget that lacks a mark, the old
        /// one is hidden and none is shown.
        /// </summary>
        private void MoveMark(ref SceneObject? last, int playerID)
        {
            if (Find(playerID) is not { } info)
                return;
            // Hiding comes before showing: if the same player is marked again, both are the same
            // object, which must end up active.
            last.OrNone()?.SetActive(false);
            if (info.headInfo?.devilsTip is not { } mark)
                return;
            mark.SetActive(true);
            last = mark;
        }
    }

    /// <summary>Parses an event's player ID: 0 for an empty text, null for anything but a number.</summary>
    internal static int? ParseID(string? text, string eventType)
    {
        if (string.IsNullOrEmpty(text))
            return 0;
        // Accepts a sign and surrounding spaces, whatever the system's language: " 12 " gives 12.
        // "1.5" and numbers beyond the range of int are logged and give null.
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int id))
            return id;
        Log.Warning($"{eventType}: \"{text}\" is no player's number");
        return null;
    }
}
