/*
 * Shows a short animated text with an icon when a player gains something. Add prepares one hidden
 * copy per character, stored by network ID; Show fills it, places it once and replays its tweens;
 * Hide and Remove end it. Show does nothing for a character without a prepared copy, so Add has to
 * come first.
 */
using Engine;
using Lockstep;

public partial class BattleUI
{
    /// <summary>Texts above players' heads for what they have just gained.</summary>
    private sealed class GoldTips
    {
        /// <summary>
        /// The parts are looked up once when the copy is made, so that Show needn't search for them
        /// at each gain.
        /// </summary>
        private readonly record struct GoldTip(
            SceneObject instance,
            UIFollowTarget followTarget,
            Sprite? goldSprite,
            Label? goldAmount,
            Tweener[] goldTweeners
        );

        private readonly BattleUI hud;
        private readonly Dictionary<int, GoldTip> tips = [];

        public GoldTips(BattleUI hud)
        {
            this.hud = hud;
            hud.Listen<FightableCharacter, Transform>(MessengerEvents.ON_ADD_FLOATING_CHAR_GOLDTIPS, Add);
            hud.Listen<FightableCharacter>(MessengerEvents.ON_REMOVE_FLOATING_CHAR_GOLDTIPS, Remove);
            hud.Listen<FightableCharacter, string, string>(MessengerEvents.ON_SHOW_FLOATING_CHARGOLDTIPS, Show);
            hud.Listen<FightableCharacter>(MessengerEvents.ON_HIDE_FLOATING_CHARGOLDTIPS, Hide);
        }

        private void Add(FightableCharacter character, Transform anchor)
        {
            if (!character.IsAlive() || !anchor.IsAlive())
                return;
            // A living copy is reused with a new anchor. Only a new copy gets a follower, which
            // keeps it at one per copy.
            if (Find(character) is not { } tip)
            {
                if (hud.AddBeside(hud.floatingCharGoldTipsPrefab) is not { } instance)
                    return;
                Transform? gold = instance.Transform.Find("Gold");
                // Without a "Gold" child, the sprite and label are null and the list of tweens is
                // empty, so Show can still run.
                tip = new(
                    instance,
                    instance.AddComponent<UIFollowTarget>(),
                    gold?.GetComponent<Sprite>(),
                    gold?.Find("Amount")?.GetComponent<Label>(),
                    gold == null ? [] : [.. gold.SceneObject.Components.OfType<Tweener>()]
                );
                tips[character.networkID] = tip;
            }
            tip.followTarget.target = anchor;
            tip.followTarget.disableIfInvisible = false;
            // Turns off the follower's own updates; the position changes only when Show calls
            // UpdateOnce.
            tip.followTarget.enableUpdate = false;
            // AddBeside returns an active copy, and a reused one may still be visible, so both are
            // hidden until the next gain.
            tip.instance.SetActive(false);
        }

        private GoldTip? Find(FightableCharacter character) =>
            tips.TryGetValue(character.networkID, out GoldTip tip) && tip.instance.IsAlive() ? tip : null;

        /// <summary>Shows a gain above a character. The text doesn't follow the character.</summary>
        private void Show(FightableCharacter character, string? spriteName, string amount)
        {
            // Gains during catching up are dropped, not shown later.
            if (LockstepManager.IsCatchingUp || Find(character) is not { } tip)
                return;
            // Placed before it becomes visible, or it would appear where the previous gain was
            // shown.
            tip.followTarget.UpdateOnce(true);
            tip.goldAmount?.Text = amount;
            // A null or empty name selects the sprite for experience.
            tip.goldSprite?.SpriteName = string.IsNullOrEmpty(spriteName)
                ? UIGlobalSettings.Looks.commonBattleUISetting.expGainTipSprite
                : spriteName;
            tip.instance.SetActive(true);
            // The copy is reused, so its tweens have to be started again for each gain.
            foreach (Tweener tween in tip.goldTweeners)
            {
                tween.PlayForward();
                tween.ResetToBeginning();
            }
        }

        private void Hide(FightableCharacter character) => Find(character)?.instance.SetActive(false);

        private void Remove(FightableCharacter character)
        {
            if (tips.Remove(character.networkID, out GoldTip tip))
                tip.instance.Destroy();
        }
    }
}
