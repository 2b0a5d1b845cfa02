/*
 * Collects the box components once on creation, then polls their isCompleted on each evaluation
 * instead of listening for an event.
 */
using Engine;

namespace EventHandler;

/// <summary>Holds when one or all of some treasure boxes were opened.</summary>
public class TreasureBoxOpenCondition : BaseCondition
{
    public enum CheckType
    {
        AnyOpened,
        AllOpened,
    }

    private TreasureBox[] boxes = [];

    public SceneObject?[] treasureBoxes = [];
    public CheckType checkType;

    public override void Init() { }

    /// <summary>
    /// Without the length check, AllOpened would hold at once with no boxes, since TrueForAll is
    /// true for an empty array.
    /// </summary>
    public override bool Evaluate() =>
        boxes.Length > 0
        && (
            checkType == CheckType.AllOpened
                ? Array.TrueForAll(boxes, static box => box.isCompleted)
                : Array.Exists(boxes, static box => box.isCompleted)
        );

    protected override void OnCreated() => boxes = treasureBoxes.GetComponents<TreasureBox>();
}
