using Engine;

public partial class BattleUI
{
    /// <summary>Texts at objects of the scene, such as guide boards.</summary>
    private sealed class TipTexts
    {
        private readonly record struct TipTextInfo(SceneObject instance, UIFollowTarget followTarget, Label? lable);

        private readonly BattleUI hud;
        private readonly Dictionary<SceneObject, TipTextInfo> tipTextMap = [];

        public TipTexts(BattleUI hud)
        {
            this.hud = hud;
            hud.Listen<SceneObject, Transform>(MessengerEvents.ON_ADD_TIP_TEXT, Add);
            hud.Listen<SceneObject>(MessengerEvents.ON_REMOVE_TIP_TEXT, Remove);
            hud.Listen<SceneObject, bool, string>(MessengerEvents.ON_SHOW_TIP_TEXT, Show);
        }

        private void Add(SceneObject source, Transform anchor)
        {
            if (!source.IsAlive() || !anchor.IsAlive() || tipTextMap.ContainsKey(source))
                return;
            if (hud.AddHUDChild(hud.tipTextPrefab) is not { } tip)
                return;
            var follower = tip.AddComponent<UIFollowTarget>();
            follower.target = anchor;
            tipTextMap.Add(source, new(tip, follower, tip.GetComponentInChildren<Label>(includeInactive: true)));
            tip.SetActive(false);
        }

        private void Show(SceneObject source, bool display, string text)
        {
            if (!tipTextMap.TryGetValue(source, out TipTextInfo tip) || !tip.instance.IsAlive())
                return;
            if (display)
            {
                tip.lable?.Key = text;
                tip.followTarget.UpdateOnce(true);
            }
            tip.instance.SetActive(display);
        }

        private void Remove(SceneObject source)
        {
            if (tipTextMap.Remove(source, out TipTextInfo tip))
                tip.instance.Destroy();
        }
    }
}
