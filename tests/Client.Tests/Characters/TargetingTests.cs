/*
 * Checks whom the targeting rules pick by distance, by chance and by angle, and whom they leave
 * out. The helpers place characters with a body radius of 0.5 on the ground plane; those made from
 * a list are named by index, so an expected "1" means the second place. Several cases run through
 * both the fixed-point and the floating-point overloads, which must agree. The random generator is
 * shared, so Dispose resets it after each test.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

public class TargetingTests : WorldTest
{
    private static readonly LFloat bodyRadius = 0.5f;

    public TargetingTests() => QuietRoom.Make();

    /// <summary>
    /// Counts as hidden in grass wherever it stands.
    /// </summary>
    private sealed class Hider : FightableCharacter
    {
        public override bool IsInCloakGrass() => true;
    }

    /// <summary>
    /// Shares its grass with the character of network ID 7 and with nobody else.
    /// </summary>
    private sealed class Blind : FightableCharacter
    {
        public override bool IsOtherInMyGrass(int id) => id == 7;
    }

    public override void Dispose()
    {
        SimulationRandom.Reset();
        base.Dispose();
    }

    private static T Add<T>(string name, float x, float z)
        where T : FightableCharacter, new()
    {
        var item = new SceneObject(name);
        item.Transform.Position = new(x, 0f, z);
        // The radius is given twice, to the fixed-point proxy and to the scene's collider, so that
        // both describe the same body.
        item.AddComponent<KvColliderProxy>().allColliderInfos = [new() { radius = bodyRadius }];
        item.AddComponent<SphereCollider>().Radius = 0.5f;
        return item.AddComponent<T>();
    }

    private static List<FightableCharacter> Add(params (float X, float Z)[] places) =>
        [.. places.Select((place, index) => Add<FightableCharacter>($"{index}", place.X, place.Z))];

    private static string? NameOf(FightableCharacter? character) => character?.SceneObject.Name;

    [Theory]
    [InlineData(CharacterFindMode.Closest, 10f, "1")]
    [InlineData(CharacterFindMode.Farthest, 10f, "3")]
    [InlineData(CharacterFindMode.Farthest, 1.5f, "1")]
    [InlineData(CharacterFindMode.Closest, 1.4f, null)]
    public void Of_equally_distant_characters_the_later_one_is_found(
        CharacterFindMode mode,
        float radius,
        string? expected
    )
    {
        // Their edges are 1.5, 1.5, 2.5 and 2.5 away.
        List<FightableCharacter> characters = Add((2f, 0f), (0f, 2f), (3f, 0f), (0f, -3f));
        // The radius is measured to the edge and includes it: 1.5 still reaches the first two, 1.4
        // reaches nobody. Among equals the later one wins, so "1" beats "0" and "3" beats "2".
        Assert.Equal(expected, NameOf(Targeting.FindCharacter(characters, LVector3.zero, radius, mode)));
        Assert.Equal(expected, NameOf(Targeting.FindCharacter(characters, Vector3.Zero, radius, mode)));
    }

    [Fact]
    public void Only_a_choice_draws_a_random_number()
    {
        List<FightableCharacter> characters = Add((1f, 0f), (2f, 0f), (3f, 0f), (9f, 0f));
        SimulationRandom.Seed = 42;
        // The edges are 0.5, 1.5, 2.5 and 8.5 away. Radius 1 leaves one candidate and radius 0
        // none, so there is nothing to choose and the seed must stay at 42.
        Assert.Equal("0", NameOf(Targeting.FindCharacter(characters, LVector3.zero, 1, CharacterFindMode.Random)));
        Assert.Null(Targeting.FindCharacter(characters, LVector3.zero, 0, CharacterFindMode.Random));
        Assert.Equal(42ul, SimulationRandom.Seed);

        // Draws in advance from the same seed to learn the expected result. Radius 5 leaves three
        // candidates, hence the range. The equal seed at the end shows that the search drew just
        // as often, which is once.
        int choice = SimulationRandom.Range(0, 3);
        ulong next = SimulationRandom.Seed;
        SimulationRandom.Seed = 42;
        Assert.Equal(
            $"{choice}",
            NameOf(Targeting.FindCharacter(characters, LVector3.zero, 5, CharacterFindMode.Random))
        );
        Assert.Equal(next, SimulationRandom.Seed);
    }

    [Fact]
    public void Who_is_out_of_play_is_not_found()
    {
        List<FightableCharacter> characters = Add((1f, 0f), (2f, 0f), (3f, 0f), (4f, 0f), (5f, 0f));
        characters[0].isDead = true;
        characters[1].SceneObject.SetActive(false);
        characters[2].AddStatus(CharacterStatusMask.IgnoreAttackDetection);
        characters[3].SceneObject.Destroy();
        // The first four are dead, inactive, ignored by attack detection and destroyed, in this
        // order, so the fifth is found although it is the farthest.
        Assert.Equal("4", NameOf(Targeting.FindCharacter(characters, LVector3.zero)));
        // Validity is the weaker test: the one that ignores attack detection is still valid,
        // though the search passes it over.
        Assert.Equal([false, false, true, false, true], characters.Select(Targeting.IsValid));
        Assert.Null(Targeting.FindCharacter([], LVector3.zero));
    }

    [Theory]
    [InlineData(LockingPreference.Distance, 60f, "1")]
    [InlineData(LockingPreference.Angle, 60f, "2")] // The later of two that are straight ahead.
    [InlineData(LockingPreference.UseDefault, 60f, null)]
    public void The_preference_decides_whom_an_attack_turns_to(
        LockingPreference preference,
        float angle,
        string? expected
    )
    {
        FightableCharacter self = Add<FightableCharacter>("Self", 0f, 0f);
        // Seen from self, these are 0, 45, 0 and 0 degrees off the forward direction and 4, about
        // 2.1, 5 and 30 away. The 45 degrees pass a limit of 60, which therefore counts to each
        // side, and the last one is beyond the distance of 10.
        List<FightableCharacter> characters = Add((0f, 4f), (1.5f, 1.5f), (0f, 5f), (0f, 30f));
        var info = new AutoLockInfo
        {
            lockInAngle = angle,
            lockInDistance = 10,
            lockingPreference = preference,
        };
        Assert.Equal(expected, NameOf(Targeting.FindOpponentToLock(characters, self, LVector3.forward, info)));
        Assert.Null(Targeting.FindOpponentToLock([characters[3]], self, LVector3.forward, info));

        characters.Add(Add<FightableCharacter>("Same place", 0f, 0f));
        // Somebody at the very same place has no direction to measure. It is taken under all three
        // preferences, even under UseDefault, which found nobody before.
        Assert.Equal("Same place", NameOf(Targeting.FindOpponentToLock(characters, self, LVector3.forward, info)));
    }

    [Fact]
    public void Nobody_turns_to_what_is_outside_the_angle_or_hides_in_grass()
    {
        var info = new AutoLockInfo
        {
            lockInAngle = 30,
            lockInDistance = 10,
            lockingPreference = LockingPreference.Angle,
        };
        Blind self = Add<Blind>("Self", 0f, 0f);
        // From the origin, (3, 1) lies about 72 degrees off the forward direction, well beyond the
        // 30 allowed.
        Assert.Null(Targeting.FindOpponentToLock(Add((3f, 1f)), self, LVector3.forward, info));

        Hider hider = Add<Hider>("Hider", 0f, 3f);
        Assert.Null(Targeting.FindOpponentToLock([hider], self, LVector3.forward, info));
        // With this ID the observer reports the hider as being in its own grass, so the grass no
        // longer hides it.
        hider.m_networkID = 7;
        Assert.Equal(hider, Targeting.FindOpponentToLock([hider], self, LVector3.forward, info));
    }

    [Fact]
    public void Places_are_measured_to_the_edge_of_the_body()
    {
        FightableCharacter character = Add<FightableCharacter>("Hero", 3f, 0f);
        // The centre is 3 away and the edge 2.5. The edge decides the answer, but the distance
        // handed out is that to the centre.
        Assert.True(Targeting.IsCharacterInRadius(character, LVector3.zero, 2.5f, out LFloat distance));
        Assert.Equal(3, distance);
        Assert.False(Targeting.IsCharacterInRadius(character, LVector3.zero, 2.4f));
        // A missing character is no error: the answer is false and the distance is set to zero.
        Assert.False(Targeting.IsCharacterInRadius(null, LVector3.zero, 100, out distance));
        Assert.Equal(LFloat.zero, distance);

        // The whole body must lie within the ring. It spans 2.5 to 3.5, so an inner radius of 2.6
        // or an outer one of 3.4 already cuts into it.
        Assert.True(Targeting.IsCharacterInRing(character, Vector3.Zero, 2.5f, 3.5f));
        Assert.False(Targeting.IsCharacterInRing(character, Vector3.Zero, 2.6f, 3.5f));
        Assert.False(Targeting.IsCharacterInRing(character, Vector3.Zero, 2.5f, 3.4f));

        // The rectangle is turned, so that its length lies along x.
        Transform center = new SceneObject("Center").Transform;
        center.Rotation = Quaternion.Euler(0f, 90f, 0f);
        center.LocalScale = new(9f, 9f, 9f);
        // The second number of the size is the length along the centre's own z axis, which now
        // points along world x. So (0, 2) reaches the character at x = 3, while (2, 0) extends
        // along world z and misses it.
        Assert.True(Targeting.IsCharacterInRectangle(character, center, new(0f, 2f), 0.6f));
        Assert.False(Targeting.IsCharacterInRectangle(character, center, new(2f, 0f), 0.6f));
    }

    [Theory]
    [InlineData(0f, 2f, true, false)]
    [InlineData(0f, -2f, false, true)]
    [InlineData(2f, 0f, false, false)]
    [InlineData(0f, 0f, false, false)]
    public void In_front_is_where_the_target_looks(float x, float z, bool isInFront, bool isBehind)
    {
        FightableCharacter self = Add<FightableCharacter>("Self", x, z);
        FightableCharacter target = Add<FightableCharacter>("Target", 0f, 0f);
        (KvTransform from, KvTransform to) = (self.transform3D, target.transform3D);
        // The target stands at the origin and looks along z. At z = 2 self is in front of it and
        // at z = -2 behind it; at its side or on the same spot it is neither.
        Assert.Equal(
            (isInFront, isBehind),
            (Targeting.IsInFrontOf(from, to, 0.5f), Targeting.IsInBackOf(from, to, 0.5f))
        );
        // The same places, measured through the scene's transforms, must give the same answers.
        Assert.Equal(
            (isInFront, isBehind),
            (
                Targeting.IsInFrontOf(self.Transform, target.Transform, 0.5f),
                Targeting.IsInBackOf(self.Transform, target.Transform, 0.5f)
            )
        );
    }
}
