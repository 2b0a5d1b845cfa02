/*
 * Gathers the kinds of things that the boxes touch into one bit mask. Contacts only add bits, so
 * the mask grows until Reset empties it, which CollisionControllerTrigger does in Init before it
 * tests the mask in Evaluate.
 */
using Engine;
using Lockstep.Collision;

/// <summary>An attack controller that remembers what its boxes touched.</summary>
public class CollisionAttackController : CharacterAttackController
{
    /// <summary>Kinds of things, by the layers of the same names.</summary>
    [Flags]
    public enum CollisionMask
    {
        /// <summary>
        /// Values must stay successive powers of two, because the bit is computed from the name's
        /// index: GPEBreakable has index 3, and 1 &lt;&lt; 3 is 8.
        /// </summary>
        Player = 1,
        Monster = 2,
        GPE = 4,
        GPEBreakable = 8,
        Ground = 16,
        Scene = 32,
        Pet = 64,
        Puppet = 128,
        Wall = 256,
    }

    /// <summary>In the order of their bits.</summary>
    private static readonly string[] collisionMaskNames = Enum.GetNames<CollisionMask>();

    [NotData]
    public CollisionMask collisionMask { get; set; }

    public override void Reset()
    {
        base.Reset();
        collisionMask = 0;
    }

    public override void OnAttackBoxTriggered(CharacterAttackBox box, KvColliderProxy other)
    {
        base.OnAttackBoxTriggered(box, other);
        // Characters that are no foes leave no mark; objects without a character go on to the
        // layer check.
        if (other.SceneObject.GetComponentInParent<FightableCharacter>() is { } touched && !IsFoe(touched))
            return;
        int layer = other.SceneObject.Layer;
        // A layer without a matching name gives -1 and adds nothing.
        int kind = Array.IndexOf(
            collisionMaskNames,
            layer == GameLayer.ID.SelfPlayer ? GameLayer.Name.Player : Layers.NameOf(layer)
        );
        if (kind >= 0)
            collisionMask |= (CollisionMask)(1 << kind);
    }

    private bool IsFoe(FightableCharacter touched) =>
        owner != null
        && !touched.ContainsStatus(CharacterStatusMask.IgnoreAttackDetection)
        && FactionManager.Instance.IsAgainstFaction(owner, touched);
}
