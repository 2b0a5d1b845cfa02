using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// Finds characters nearby, and opponents to aim at. Candidates come in an order that is the same on every client; of
/// equals the later one wins. The forms with fixed-point numbers are for the simulation, the others for the picture and
/// scripts.
/// </summary>
public static class Targeting
{
    /// <summary>Stands for a missing position.</summary>
    public static readonly LVector3 Nowhere = LVector3.down * 10000;

    /// <summary>Filled only while <see cref="FindCharacter(List{FightableCharacter}, LVector3, LFloat?, CharacterFindMode)"/> runs.</summary>
    private static readonly List<FightableCharacter> availableCharacters = World.ListUntilChange<FightableCharacter>();

    private interface IMeasure<T>
    {
        /// <summary>From a centre to the edge of the character's body.</summary>
        T DistanceTo(FightableCharacter character);
    }

    private readonly record struct FixedMeasure(LVector3 Center) : IMeasure<LFloat>
    {
        public LFloat DistanceTo(FightableCharacter character) =>
            (Center - character.transform3D.position).magnitude - character.bodyLRadius;
    }

    private readonly record struct FloatMeasure(Vector3 Center) : IMeasure<float>
    {
        public float DistanceTo(FightableCharacter character) => DistanceToBody(Center, character);
    }

    /// <summary>
    /// The distance from a point to the edge of a character's body, by its position in the simulation.
    /// </summary>
    internal static float DistanceToBody(Vector3 center, FightableCharacter character) =>
        Vector3.Distance(center, character.transform3D.position.ToVector3()) - character.bodyRadius;

    /// <summary>
    /// Finds one of the characters within a radius. A random number is drawn only for a random choice between several.
    /// </summary>
    /// <param name="radius">Null for any distance.</param>
    public static FightableCharacter? FindCharacter(
        List<FightableCharacter> characters,
        LVector3 center,
        LFloat? radius = null,
        CharacterFindMode mode = CharacterFindMode.Closest
    ) => FindCharacter(characters, new FixedMeasure(center), radius ?? LFloat.MaxValue, mode);

    /// <inheritdoc cref="FindCharacter(List{FightableCharacter}, LVector3, LFloat?, CharacterFindMode)"/>
    public static FightableCharacter? FindCharacter(
        List<FightableCharacter> characters,
        Vector3 center,
        float radius,
        CharacterFindMode mode = CharacterFindMode.Closest
    ) => FindCharacter(characters, new FloatMeasure(center), radius, mode);

    /// <summary>
    /// The opponent that an attack in a direction turns to. One at the attacker's own position is taken at once;
    /// otherwise the preference decides. The caller has to replace <see cref="LockingPreference.UseDefault"/> first.
    /// </summary>
    public static FightableCharacter? FindOpponentToLock(
        List<FightableCharacter> characters,
        FightableCharacter self,
        LVector3 dir,
        AutoLockInfo lockInfo
    )
    {
        LVector3 position = self.transform3D.position;
        LFloat bestDistance = lockInfo.lockInDistance;
        LFloat bestDot = MathHelper.CosDegree(lockInfo.lockInAngle);
        FightableCharacter? found = null;
        foreach (FightableCharacter character in characters)
        {
            if (!character.IsValid() || character.IsInCloakGrass() && !self.IsOtherInMyGrass(character.m_networkID))
                continue;
            LVector3 way = character.transform3D.position - position;
            if (way == LVector3.zero)
                return character;
            LFloat distance = way.magnitude - character.bodyLRadius;
            if (distance > bestDistance)
                continue;
            if (lockInfo.lockingPreference == LockingPreference.Distance)
            {
                found = character;
                bestDistance = distance;
            }
            else if (lockInfo.lockingPreference == LockingPreference.Angle)
            {
                LFloat dot = LVector3.Dot(dir, way.normalized);
                if (dot < bestDot)
                    continue;
                found = character;
                bestDot = dot;
            }
        }
        return found;
    }

    public static bool IsCharacterInRadius(FightableCharacter? character, LVector3 center, LFloat radius) =>
        IsCharacterInRadius(character, center, radius, out _);

    /// <param name="distance">To the middle of the character; zero where there is none.</param>
    public static bool IsCharacterInRadius(
        FightableCharacter? character,
        LVector3 center,
        LFloat radius,
        out LFloat distance
    )
    {
        distance = LFloat.zero;
        if (!character.IsAlive())
            return false;
        distance = (center - character.transform3D.position).magnitude;
        return distance <= radius + character.bodyLRadius;
    }

    /// <summary>The whole body is between the two circles.</summary>
    public static bool IsCharacterInRing(FightableCharacter? character, Vector3 center, float min, float max)
    {
        if (!character.IsAlive())
            return false;
        float distance = Vector3.Distance(center, character.Transform.Position);
        return min <= distance - character.bodyRadius && max >= distance + character.bodyRadius;
    }

    /// <param name="rect">How far it reaches from the centre to the sides, and forwards and back.</param>
    public static bool IsCharacterInRectangle(
        FightableCharacter? character,
        Transform center,
        Vector2 rect,
        float threshold
    )
    {
        if (!character.IsAlive())
            return false;
        Vector3 place = center.InverseTransformDirection(character.Transform.Position - center.Position);
        float reach = character.bodyRadius + threshold;
        return MathF.Abs(place.x) <= rect.x + reach && MathF.Abs(place.z) <= rect.y + reach;
    }

    /// <summary>The target looks towards <paramref name="self"/>, give or take an angle.</summary>
    public static bool IsInFrontOf(KvTransform self, KvTransform target, LFloat cosAngle) =>
        IsToSide(self, target, target.forward, cosAngle);

    public static bool IsInBackOf(KvTransform self, KvTransform target, LFloat cosAngle) =>
        IsToSide(self, target, -target.forward, cosAngle);

    /// <inheritdoc cref="IsInFrontOf(KvTransform, KvTransform, LFloat)"/>
    public static bool IsInFrontOf(Transform self, Transform target, float cosAngle) =>
        IsToSide(self, target, target.Forward, cosAngle);

    public static bool IsInBackOf(Transform self, Transform target, float cosAngle) =>
        IsToSide(self, target, -target.Forward, cosAngle);

    /// <summary>
    /// Whether a character exists, lives and is active. Unlike <see cref="FightableCharacter.IsValid"/>, this includes
    /// characters that are hidden or undetectable.
    /// </summary>
    public static bool IsValid(FightableCharacter? character) =>
        character.IsAlive() && !character.isDead && character.SceneObject.ActiveInHierarchy;

    private static FightableCharacter? FindCharacter<TMeasure, T>(
        List<FightableCharacter> characters,
        TMeasure measure,
        T radius,
        CharacterFindMode mode
    )
        where TMeasure : struct, IMeasure<T>
        where T : struct, IComparable<T>
    {
        FightableCharacter? found = null;
        T best = default;
        availableCharacters.Clear();
        foreach (FightableCharacter character in characters)
        {
            if (!character.IsValid())
                continue;
            T distance = measure.DistanceTo(character);
            if (distance.CompareTo(radius) > 0)
                continue;
            availableCharacters.Add(character);
            int difference = distance.CompareTo(best);
            if (found != null && (mode == CharacterFindMode.Closest ? difference > 0 : difference < 0))
                continue;
            found = character;
            best = distance;
        }
        if (mode == CharacterFindMode.Random && availableCharacters.Count > 1)
            found = availableCharacters[SimulationRandom.Range(0, availableCharacters.Count)];
        availableCharacters.Clear();
        return found;
    }

    private static bool IsToSide(KvTransform self, KvTransform target, LVector3 side, LFloat cosAngle)
    {
        LVector3 way = self.position - target.position;
        return way != LVector3.zero && LVector3.Dot(way.normalized, side) >= cosAngle;
    }

    private static bool IsToSide(Transform self, Transform target, Vector3 side, float cosAngle)
    {
        Vector3 way = self.Position - target.Position;
        return way != Vector3.Zero && Vector3.Dot(way.Normalized, side) >= cosAngle;
    }
}
