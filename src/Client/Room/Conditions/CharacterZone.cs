using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The circle around a condition's object, in simulated coordinates.</summary>
internal sealed class CharacterZone
{
    private readonly KvTransform? center;
    private readonly LFloat sqrRadius;

    /// <param name="kind">The condition's name in the log.</param>
    public CharacterZone(RoomBehaviorCondition owner, LFloat radius, string kind)
    {
        sqrRadius = radius * radius;
        center = owner.GetComponent<KvTransform>();
        if (center == null)
            Log.Warning($"{kind} need KvTransform {owner.SceneObject.Name}");
    }

    public bool Contains(FightableCharacter character) =>
        center.IsAlive() && (character.transform3D.position - center.position).sqrMagnitude <= sqrRadius;
}
