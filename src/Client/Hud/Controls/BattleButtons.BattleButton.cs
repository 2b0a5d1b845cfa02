/*
 * Links an on-screen button to a battle key of the player. Setup stores the player and hooks the
 * press events; after that, each Update redraws the cooldown mask while the button is active. The
 * mask is also the lock: IsAvailable reads its visibility, so a press depends on what
 * UpdateReleaseMask showed last. Subclasses supply the cooldown through GetReleaseMaskValue and
 * cdTime.
 */
using Engine;
using Lockstep;

public partial class BattleButtons
{
    /// <summary>A button for a battle key. It can't be pressed while its cooldown mask is visible.</summary>
    public class BattleButton(SceneObject? obj, BattleKeyType key)
    {
        private Sprite? releaseMask;
        private SceneObject? skillReadyFx;
        private Label? cdText;
        private Remembered<Player> owner;

        public SceneObject? obj { get; } = obj;
        public BattleKeyType battleKey { get; } = key;
        public Player? targetPlayer => owner.OrNone();

        /// <summary>The remaining cooldown in seconds.</summary>
        public float cdTime { get; protected set; }

        public void Setup(Player targetPlayer)
        {
            // Without a living object, no player is stored and no events are hooked.
            if (!obj.IsAlive())
                return;
            owner = targetPlayer;
            OnSetup();
        }

        public void Update()
        {
            if (obj.IsAlive() && obj.ActiveInHierarchy)
                OnUpdate();
        }

        public virtual void OnSetup()
        {
            releaseMask = obj!.FindDescendant("ReleaseMask")?.GetComponent<Sprite>();
            cdText = obj.FindDescendant("CDText")?.GetComponent<Label>();
            skillReadyFx = obj.FindDescendant("ReadyFX");
            skillReadyFx?.SetActive(false);
            EventListener events = EventListener.Of(obj);
            events.OnPress = OnButtonPressed;
            // Hiding a held button counts as letting go, so that the key doesn't stay down.
            events.OnDisable = go => OnButtonPressed(go, false);
        }

        public virtual void OnUpdate() => UpdateReleaseMask();

        public virtual void OnWeaponChanged(int slot) { }

        /// <summary>The remaining share of the cooldown.</summary>
        public virtual float GetReleaseMaskValue() => 0f;

        public virtual void OnCastSkill(int skillID) { }

        public virtual bool IsCastable() => true;

        public virtual void OnButtonPressed(SceneObject go, bool pressed)
        {
            // Only a press needs an available button. A release passes even if the cooldown began
            // while the button was held.
            if (targetPlayer.IsAlive() && (!pressed || IsAvailable()))
                targetPlayer.InputManager.OnBattleKey(battleKey, targetPlayer.InputManager.GetBattleKeyState(pressed));
        }

        /// <summary>
        /// A button without a mask counts as available, since null isn't true.
        /// </summary>
        public virtual bool IsAvailable() => releaseMask.OrNone()?.SceneObject.ActiveSelf != true;

        private void UpdateReleaseMask()
        {
            if (!releaseMask.IsAlive())
                return;
            float rest = GetReleaseMaskValue();
            releaseMask.SceneObject.SetActive(rest > 0f);
            if (rest <= 0f)
                return;
            releaseMask.FillAmount = rest;
            if (cdText.IsAlive())
                SkillCD.WriteSeconds(cdText, cdTime);
        }
    }
}
