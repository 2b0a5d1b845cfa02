/*
 * Counts on a timer the opponents within detectDistance that the camera doesn't show, and puts the
 * two sums on markers found by name below this object. OnCreated looks up the markers and hides
 * them, OnFrame runs the timer in battle rooms, and UpdateTips sorts the opponents by side.
 * Without a camera or a living own player, the markers keep their last state.
 */
using Engine;

/// <summary>
/// Shows how many nearby opponents are outside the camera's view, to the left and to the right. Buildings don't count,
/// since they don't come any closer.
/// </summary>
public class UIBattlePrompt : Component
{
    public float detectDistance = 10f;

    /// <summary>Seconds between two counts.</summary>
    public float updateInterval = 0.1f;

    private readonly List<FightableCharacter> opponents = [];
    private SceneObject? left;
    private SceneObject? right;
    private Label? leftLabel;
    private Label? rightLabel;
    private float sqrDetectDistance;
    private float updateRemainTime;

    protected override void OnCreated()
    {
        // Squared once here, so changing detectDistance later has no effect on the count.
        sqrDetectDistance = detectDistance * detectDistance;
        left = SceneObject.FindChild("Frame/Left");
        right = SceneObject.FindChild("Frame/Right");
        leftLabel = left?.FindChild("Amount")?.GetComponent<Label>();
        rightLabel = right?.FindChild("Amount")?.GetComponent<Label>();
        left?.SetActive(false);
        right?.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (!RoomStatic.IsInBattleRoom())
            return;
        updateRemainTime -= World.Clock.Delta;
        if (updateRemainTime > 0f)
            return;
        updateRemainTime = updateInterval;
        UpdateTips();
    }

    private void UpdateTips()
    {
        if (
            GameMainCamera.Instance.camera is not { } camera
            || RoomStatic.GetSelfPlayer() is not { isDead: false } self
        )
            return;
        int onLeft = 0;
        int onRight = 0;
        FactionManager.Instance.GetOpponents(self, opponents, alwaysGetAll: true);
        foreach (FightableCharacter opponent in opponents)
        {
            Vector3 place = opponent.Transform.Position;
            if (
                opponent is Monster { isMachine: true }
                || IsVisible(camera, opponent)
                || (place - self.Transform.Position).SqrMagnitude > sqrDetectDistance
            )
                continue;
            // The sign of the offset along the camera's right axis gives the side, which also
            // works for opponents behind the camera. With the camera at x = 0 and its right axis
            // along x, an opponent at x = -3 gives -3 and counts as left; exactly 0 counts as
            // right.
            if (Vector3.Dot(camera.Transform.Right, place - camera.Transform.Position) < 0f)
                onLeft++;
            else
                onRight++;
        }
        // The list is reused for each count and emptied here, so it holds no opponents in between.
        opponents.Clear();
        UpdateTip(left, leftLabel, onLeft);
        UpdateTip(right, rightLabel, onRight);
    }

    private static bool IsVisible(Camera camera, FightableCharacter opponent) =>
        camera.WorldToViewport(opponent.Transform.Position) is { x: >= 0f and <= 1f, y: >= 0f and <= 1f };

    /// <summary>Shows a number only for more than one opponent.</summary>
    private static void UpdateTip(SceneObject? root, Label? label, int count)
    {
        root?.SetActive(count > 0);
        label?.SceneObject.SetActive(count > 1);
        if (count > 1)
            label?.Text = Texts.Times(count);
    }
}
