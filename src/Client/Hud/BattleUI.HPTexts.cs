/*
 * Lets texts rise over characters, with one holder per character stored by network ID. An HP event
 * first refreshes the widget above the head, then has the HUD's configuration write the text,
 * which Show adds to the holder. For each text, FindRoom tries several horizontal offsets against
 * the texts of all living holders. Holders come from Add, and without one a text is dropped.
 */
using Engine;

public partial class BattleUI
{
    /// <summary>Rising texts over characters for changes of HP, SP and TP, and for new status effects.</summary>
    private sealed class HPTexts
    {
        /// <summary>
        /// Horizontal offsets in the order in which they are tried: the middle first, then right
        /// and left in turn, 54 further out each time.
        /// </summary>
        private static readonly float[] sides = [0f, 54f, -54f, 108f, -108f, 162f, -162f];

        private readonly BattleUI hud;
        private readonly Dictionary<int, Floatix> textsOf = [];

        public HPTexts(BattleUI hud)
        {
            this.hud = hud;
            hud.Listen<FightableCharacter, Transform>(MessengerEvents.ON_ADD_FLOATING_TEXT, Add);
            hud.Listen<FightableCharacter>(MessengerEvents.ON_REMOVE_FLOATING_TEXT, Remove);
            hud.Listen<FightableCharacter, HPChangeArgs>(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, OnChange);
            hud.Listen<FightableCharacter, HPChangeArgs>(MessengerEvents.ON_ADD_BUFF_FLOATING_TEXT, OnBuffAdded);
        }

        private void Add(FightableCharacter character, Transform anchor)
        {
            if (!character.IsAlive() || !anchor.IsAlive())
                return;
            // Reuses a living holder; a destroyed one counts as missing and is replaced.
            Floatix? texts = textsOf.GetValueOrDefault(character.networkID).OrNone() ?? MakeHolder();
            if (texts == null)
                return;
            // A reused holder already has a follower, so one is added only if needed.
            texts.followTarget = texts.SceneObject.GetOrAddComponent<UIFollowTarget>();
            texts.followTarget.target = anchor;
            // The holder moves only when Show places it for a new text.
            texts.followTarget.enableUpdate = false;
            texts.InitObjectsPool();
            textsOf[character.networkID] = texts;
        }

        private Floatix? MakeHolder()
        {
            SceneObject? holder = hud.AddHUDChild(hud.floatingTextPrefab);
            if (holder?.GetComponent<Floatix>() is { } texts)
                return texts;
            // A copy without the Floatix component is of no use here and would otherwise stay on
            // the HUD.
            holder?.Destroy();
            return null;
        }

        private void Remove(FightableCharacter character)
        {
            if (textsOf.Remove(character.networkID, out Floatix? texts))
                texts.SceneObject.Destroy();
        }

        private void OnChange(FightableCharacter character, HPChangeArgs args)
        {
            // Copied first: the scripts that format the text may cause another change, which reuses the same object.
            (HPChangeEffect effect, HPChangeValueType type, double value) = (args.effect, args.type, args.value);
            // Comes before the check for hidden players, so the bar is updated even when the text
            // is held back.
            if (type is not (HPChangeValueType.None or HPChangeValueType.PlayerTP))
                hud.charInfos.Refresh(character);
            if (effect == HPChangeEffect.Absorb && IsGone(character))
                return;
            // The pattern doesn't match null, so no text appears when Write returns null.
            if (hud.hpChangeUIConifg.Write(effect, type, value) is var (text, fontSize))
                Show(character, text, fontSize);
        }

        private void OnBuffAdded(FightableCharacter character, HPChangeArgs args)
        {
            // Without custom data there is no text to show.
            if (args.customData is { } name && !IsGone(character))
                Show(character, name.symbolCode, name.fontSize);
        }

        /// <summary>Whether it is a hidden opponent, whom texts that everybody sees would betray.</summary>
        private static bool IsGone(FightableCharacter character) => character is Player { IsGone: true };

        public void Show(FightableCharacter character, string text, int fontSize)
        {
            if (!textsOf.TryGetValue(character.networkID, out Floatix? texts) || !texts.IsAlive())
                return;
            // Has to come first, because the search for room starts at the holder's position.
            texts.followTarget!.UpdateOnce(true);
            // The offset is chosen in a callback, because it depends on the width that Floatix
            // passes in.
            texts.Add(text, null, 0f, fontSize, width => FindRoom(texts, width));
        }

        /// <summary>
        /// Finds a horizontal offset at which a text covers no other: those of its own character at the same offset make room.
        /// </summary>
        private float FindRoom(Floatix texts, float width)
        {
            // The first free offset wins: if 0 and 54 are taken, the text goes to -54. If all
            // seven are taken, it goes to the middle and may cover another.
            foreach (float aside in sides)
            {
                if (!IsTaken(texts, aside, width))
                    return aside;
            }
            return 0f;
        }

        private bool IsTaken(Floatix texts, float aside, float width)
        {
            Vector3 start = texts.Transform.LocalPosition + Vector3.Right * aside;
            float height = texts.HeightOf(aside);
            foreach (Floatix other in textsOf.Values)
            {
                // The holder's own texts are checked with the offset, others with null, so that
                // only its own texts in the same column can be treated as making room.
                if (other.IsAlive() && other.IsInTheWay(start, height, width, other == texts ? aside : null))
                    return true;
            }
            return false;
        }
    }
}
