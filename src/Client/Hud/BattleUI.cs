using Engine;

/// <summary>Shows over the picture of the battle what its objects announce on the event bus.</summary>
public class BattleUI : Component
{
    private readonly record struct TipTextInfo(SceneObject Instance, UIFollowTarget FollowTarget, Label? Label);

    /// <summary>By the object that the tip belongs to.</summary>
    private readonly Dictionary<SceneObject, TipTextInfo> tipTextMap = [];

    /// <summary>A tip; its first label takes the text.</summary>
    public SceneObject? tipTextPrefab;

    protected override void OnCreated()
    {
        this.Listen<SceneObject, Transform>(MessengerEvents.ON_ADD_TIP_TEXT, OnAddTipText);
        this.Listen<SceneObject>(MessengerEvents.ON_REMOVE_TIP_TEXT, OnRemoveTipText);
        this.Listen<SceneObject, bool, string>(MessengerEvents.ON_SHOW_TIP_TEXT, OnShowTipText);
    }

    private void OnAddTipText(SceneObject source, Transform anchor)
    {
        if (!tipTextPrefab.IsAlive() || World.Ui.HudRoot is not { } root || tipTextMap.ContainsKey(source))
            return;
        SceneObject tip = World.Ui.AddChild(root, tipTextPrefab);
        var follower = tip.AddComponent<UIFollowTarget>();
        follower.target = anchor;
        tipTextMap.Add(source, new(tip, follower, tip.GetComponentInChildren<Label>(includeInactive: true)));
        tip.SetActive(false);
    }

    private void OnShowTipText(SceneObject source, bool display, string text)
    {
        if (!tipTextMap.TryGetValue(source, out TipTextInfo tip) || !tip.Instance.IsAlive())
            return;
        if (display)
        {
            tip.Label?.Text = text;
            tip.FollowTarget.UpdateOnce(true);
        }
        tip.Instance.SetActive(display);
    }

    private void OnRemoveTipText(SceneObject source)
    {
        if (tipTextMap.Remove(source, out TipTextInfo tip))
            tip.Instance.Destroy();
    }
}
