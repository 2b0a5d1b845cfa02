/*
 * Shows texts at scene objects, one copy per source object. Add creates a hidden copy that follows
 * an anchor, Show sets its text and switches it on or off, and Remove destroys it. Show ignores
 * sources that were never added.
 */
using Engine;

public partial class BattleUI
{
    /// <summary>Texts at objects of the scene, such as guide boards.</summary>
    private sealed class TipTexts
    {
        private readonly record struct TipText(SceneObject instance, UIFollowTarget followTarget, Label? label);

        private readonly BattleUI hud;
        /// <summary>
        /// Keyed by the source object itself, since these sources come without a network ID.
        /// </summary>
        private readonly Dictionary<SceneObject, TipText> tips = [];

        public TipTexts(BattleUI hud)
        {
            this.hud = hud;
            hud.Listen<SceneObject, Transform>(MessengerEvents.ON_ADD_TIP_TEXT, Add);
            hud.Listen<SceneObject>(MessengerEvents.ON_REMOVE_TIP_TEXT, Remove);
            hud.Listen<SceneObject, bool, string>(MessengerEvents.ON_SHOW_TIP_TEXT, Show);
        }

        private void Add(SceneObject source, Transform anchor)
        {
            // A second add for the same source is ignored, so the first anchor stays until Remove.
            if (!source.IsAlive() || !anchor.IsAlive() || tips.ContainsKey(source))
                return;
            if (hud.AddHUDChild(hud.tipTextPrefab) is not { } tip)
                return;
            var follower = tip.AddComponent<UIFollowTarget>();
            follower.target = anchor;
            // The label is searched among inactive children too, since a template may have them
            // switched off.
            tips.Add(source, new(tip, follower, tip.GetComponentInChildren<Label>(includeInactive: true)));
            tip.SetActive(false);
        }

        private void Show(SceneObject source, bool display, string text)
        {
            if (!tips.TryGetValue(source, out TipText tip) || !tip.instance.IsAlive())
                return;
            if (display)
            {
                tip.label?.Key = text;
                // Placed before it is activated, so that it doesn't appear at an old position.
                // Hiding needs neither text nor position.
                tip.followTarget.UpdateOnce(true);
            }
            tip.instance.SetActive(display);
        }

        private void Remove(SceneObject source)
        {
            if (tips.Remove(source, out TipText tip))
                tip.instance.Destroy();
        }
    }
}
