using Engine;

/// <summary>An attack controller that remembers what its boxes touched.</summary>
public class CollisionAttackController : CharacterAttackController
{
    /// <summary>Kinds of things, by the layers of the same names.</summary>
    [Flags]
    public enum CollisionMask
    {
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

    [NotData]
    public CollisionMask collisionMask { get; set; }

    public override void Reset()
    {
        base.Reset();
        collisionMask = 0;
    }
}
