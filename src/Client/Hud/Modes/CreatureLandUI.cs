/*
 * Keeps one copy of tipPrefab per creature and ties its tips to points on that creature.
 * InitCreatureTipsUI creates or reuses the copy, then runs the three other Init methods, which
 * find their tip by name and set what it follows. The level-up and hang-up tips start hidden and
 * broadcast an event when clicked. Scripts reach a copy through GetTipUIRoot.
 */
using Engine;
using Lua;

/// <summary>Shows tips at the creatures in the player's land.</summary>
public class CreatureLandUI : Component
{
    /// <summary>
    /// An entry can outlive its object, so check that it is alive before using it.
    /// </summary>
    private readonly Dictionary<(int TreeID, int CreatureID), SceneObject> cachedTips = [];

    public static CreatureLandUI? Instance => Living<CreatureLandUI>.Instance;

    /// <summary>The template with all tips of one creature.</summary>
    public SceneObject? tipPrefab;

    /// <summary>Creates the tips of a creature. Scripts show them when necessary.</summary>
    public void InitCreatureTipsUI(
        int treeID,
        int creatureID,
        Transform? levelUptipTarget,
        Transform? hangUptipTarget,
        Transform? followTarget
    )
    {
        // The copies become siblings of the template, so a template without a parent can't be
        // used.
        if (!tipPrefab.IsAlive() || tipPrefab.Transform.Parent?.SceneObject is not { } parent)
            return;
        // Covers both a missing entry and a destroyed object. A second call with the same IDs
        // therefore binds the existing tips to the new targets instead of adding another set.
        if (!cachedTips.GetValueOrDefault((treeID, creatureID)).IsAlive())
            cachedTips[(treeID, creatureID)] = World.Ui.AddChild(parent, tipPrefab);
        SceneObject root = cachedTips[(treeID, creatureID)];
        root.SetActive(true);
        InitCreatureCardLevelUpTip(creatureID, root, levelUptipTarget);
        InitCreatureHangUpTip(creatureID, root, hangUptipTarget);
        InitTutorialFollowUI(root, followTarget);
    }

    /// <summary>Calls the function with a creature's tips, if there are any.</summary>
    public void GetTipUIRoot(int treeID, int creatureID, FunctionHandle? cb)
    {
        // Without living tips the function isn't called at all, so a script must not wait for it.
        if (cachedTips.GetValueOrDefault((treeID, creatureID)).IsAlive())
            ScriptHelp.Tell(cb, cachedTips[(treeID, creatureID)].Transform);
    }

    /// <summary>
    /// ClickableCreature listens for this event with a string, so the number is sent as text:
    /// creature 12 sends "12".
    /// </summary>
    public void InitCreatureCardLevelUpTip(int creatureID, SceneObject root, Transform? followTarget) =>
        Place(
            root.FindDescendant("LevelUpTip"),
            "LevelUpTipBg",
            followTarget,
            _ => Messenger.Broadcast(MessengerEvents.ON_CLICK_CREATURE_LEVELUP_UI, $"{creatureID}")
        );

    public void InitCreatureHangUpTip(int creatureID, SceneObject root, Transform? followTarget) =>
        Place(
            root.FindDescendant("HangupResTip"),
            "Bg",
            followTarget,
            clicked => Messenger.Broadcast(MessengerEvents.ON_CLICK_HANGUPTIP, (object)creatureID, clicked.Transform)
        );

    /// <summary>
    /// Unlike the other two tips, this mark has no click handler and is shown at once.
    /// </summary>
    public void InitTutorialFollowUI(SceneObject root, Transform? followTarget)
    {
        if (root.FindDescendant("FollowTarget") is not { } mark)
            return;
        UIFollowTarget follower = mark.GetOrAddComponent<UIFollowTarget>();
        follower.target = followTarget;
        follower.followInitDir = false;
        mark.SetActive(true);
    }

    protected override void OnCreated()
    {
        Living<CreatureLandUI>.Instance = this;
        tipPrefab?.SetActive(false);
    }

    private static void Place(SceneObject? tip, string background, Transform? followTarget, Action<SceneObject> onClick)
    {
        if (tip == null)
            return;
        // The handler is assigned, not added, so repeated setup doesn't make one click broadcast
        // twice.
        if (tip.FindDescendant(background) is { } area)
            EventListener.Of(area).OnClick = onClick;
        UIFollowTarget follower = tip.GetOrAddComponent<UIFollowTarget>();
        follower.target = followTarget;
        follower.followInitDir = false;
        follower.disableIfInvisible = false;
        tip.SetActive(false);
    }
}
