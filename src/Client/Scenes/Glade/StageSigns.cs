/*
 * Each frame refreshes the player's health, the wave line and a head bar for each listed monster,
 * then switches between play and victory by the room's status. Bars are made on first need, kept
 * in a dictionary by fighter and reused. The late frame hides those whose fighter is gone,
 * inactive or dead.
 */
using Engine;

/// <summary>Shows how the player, the wave and each of its monsters fare.</summary>
public class StageSigns : Component
{
    private readonly Dictionary<FightableCharacter, ProgressBar> bars = [];

    public WaveBehavior? waves;
    public ProgressBar? health;
    public Label? wave;

    /// <summary>All that is seen until the last wave is beaten.</summary>
    public SceneObject? play;

    /// <summary>Seen from then on.</summary>
    public SceneObject? victory;

    /// <summary>For a monster's head.</summary>
    public SceneObject? bar;

    protected override void OnFrame()
    {
        int monsters = 0;
        foreach (FightableCharacter fighter in RoomStatic.GetFightableCharacters())
        {
            // The own player is caught here even when dead, so it never counts as an opponent
            // left.
            if (fighter is Player { isSelf: true })
                health?.Value = ShareOf(fighter);
            else if (!fighter.isDead)
                monsters++;
            if (fighter is Monster)
                Show(fighter);
        }
        wave?.Text = $"Wave {waves?.Number} of {waves?.waves.Length}      {monsters} left";
        play?.SetActive(!RoomStatic.status.isBattleEnded);
        victory?.SetActive(RoomStatic.status.isBattleEnded);
    }

    /// <summary>
    /// Show runs only for fighters the room still lists, so a bar whose monster has left the list
    /// would stay visible without this pass.
    /// </summary>
    protected override void OnLateFrame()
    {
        foreach ((FightableCharacter fighter, ProgressBar shown) in bars)
        {
            if (!fighter.IsAlive() || !fighter.SceneObject.ActiveInHierarchy || fighter.isDead)
                shown.SceneObject.SetActive(false);
        }
    }

    private void Show(FightableCharacter fighter)
    {
        if (World.Ui.HudRoot is not { } root || !bar.IsAlive())
            return;
        if (!bars.TryGetValue(fighter, out ProgressBar? shown))
        {
            SceneObject added = World.Ui.AddChild(root, bar);
            added.AddComponent<UIFollowTarget>().target = fighter.Transform.Find("HudPivot") ?? fighter.Transform;
            bars.Add(fighter, shown = added.GetComponentInChildren<ProgressBar>(includeInactive: true)!);
        }
        // Only a wounded, living monster has a visible bar: at 300 of 300 HP it is hidden, at 299
        // it shows.
        shown.SceneObject.SetActive(!fighter.isDead && fighter.curHP < fighter.maxHP);
        shown.Value = ShareOf(fighter);
    }

    /// <summary>
    /// The cast comes before the division, as whole numbers would turn 50 of 200 into 0 instead of
    /// 0.25.
    /// </summary>
    private static float ShareOf(FightableCharacter fighter) =>
        fighter.maxHP > 0 ? (float)fighter.curHP / fighter.maxHP : 0f;
}
