/*
 * Wraps one copied widget and the parts in it that are switched on and off. CharInfos creates it
 * once per copy and calls Init, which must come before the other methods, since it sets the anchor
 * and decides whether the name may be shown. Refresh then follows the character's level and HP,
 * and ShowName its name, title and colours. Parts missing from the template are null and skipped.
 */
using Engine;

public partial class BattleUI
{
    /// <summary>The widget above one character's head.</summary>
    private sealed class FloatingCharInfo
    {
        private readonly UIFollowTarget followTarget;
        private readonly SceneObject? goName;
        private readonly SceneObject? goHP;
        private readonly SceneObject? goHPRoot;
        private readonly SceneObject? goCast;
        private readonly SceneObject? goExp;
        private AlphaTween? hpTweenAlpha;
        /// <summary>
        /// Whether the name may be shown at all. Init decides it; Refresh combines it with whether
        /// the character still stands.
        /// </summary>
        private bool showName;

        /// <summary>
        /// Adds a follower to the instance, so an instance should be wrapped only once; for reuse,
        /// call Init again.
        /// </summary>
        public FloatingCharInfo(SceneObject instance)
        {
            this.instance = instance;
            followTarget = instance.AddComponent<UIFollowTarget>();
            headInfo = UIUtils.GetLoadedCharacterHeadInfo(instance);
            goName = instance.FindDescendant("Name");
            goHP = instance.FindDescendant("HP");
            goHPRoot = instance.FindDescendant("HPRoot");
            goCast = instance.FindDescendant("Cast");
            goExp = instance.FindDescendant("Level");
        }

        public SceneObject instance { get; }

        public CharacterHeadInfo? headInfo { get; }

        /// <summary>
        /// Can run again on a used widget, so it resets what earlier calls may have switched on or
        /// off.
        /// </summary>
        public void Init(FightableCharacter character, Transform anchor)
        {
            followTarget.target = anchor;
            followTarget.disableIfInvisible = false;
            followTarget.followInitDir = false;
            followTarget.UpdateOnce(true);
            goHP?.SetActive(true);
            hpTweenAlpha = goHP?.GetComponent<AlphaTween>();
            hpTweenAlpha?.Enabled = false;
            goHPRoot?.SetActive(false);
            goCast?.SetActive(false);
            // Cleared first because InitHeadInfo sets it only if there is head info. The name
            // object is switched last, once the result is known.
            showName = false;
            if (headInfo != null)
                InitHeadInfo(headInfo, character);
            goName?.SetActive(showName);
        }

        /// <summary>Updates the character's level and HP.</summary>
        public void Refresh(FightableCharacter changed)
        {
            followTarget.UpdateOnce(true);
            headInfo?.SetLevel(changed.level);
            // Below 1 HP, name and bar are hidden and the method ends early, so the bar keeps its
            // last values.
            bool isStanding = changed.curHP >= 1;
            goName?.SetActive(isStanding && showName);
            goHP?.SetActive(isStanding);
            goHPRoot?.SetActive(false);
            if (!isStanding)
                return;
            headInfo?.SetHP(changed.curHP, changed.maxHP);
            if (hpTweenAlpha is { Enabled: true })
            {
                hpTweenAlpha.PlayForward();
                hpTweenAlpha.ResetToBeginning();
            }
            // Monsters with full HP show no bar, since a crowd of them would be hidden behind it.
            if (changed is not Player && changed.curHP < changed.maxHP)
                instance.SetActive(true);
        }

        /// <summary>Shows the name, in the colours of the character's side, and the title.</summary>
        public void ShowName(FightableCharacter shown)
        {
            headInfo?.SetColorInfo(shown);
            if (shown is not Player { playerData: var data })
                return;
            headInfo?.SetTitleName(data.titleName ?? "");
            // Depends on showName, so InitHeadInfo must set that field before it calls this
            // method.
            if (showName)
                headInfo?.SetName(data.name ?? "");
        }

        private void InitHeadInfo(CharacterHeadInfo info, FightableCharacter shown)
        {
            // An empty experience bar, until an event brings real values.
            info.SetExp(0, 1);
            info.SetFriendTip(shown);
            showName = shown is Player { playerData.disableNameOfCharInfo: false };
            ShowName(shown);
            if (shown is not Player { playerData: var data })
                return;
            info.SetLevel(data.level);
            // Players start with a full bar, whatever their current HP; the next Refresh shows the
            // real value.
            info.SetHP(shown.maxHP, shown.maxHP);
            info.SetExpSprite(data);
            // Without a positive career ID, no class is set.
            if (data.careerID > 0)
                info.SetClassType(data.careerID);
            goExp?.SetActive(!data.disableLevelOfCharInfo);
        }
    }
}
