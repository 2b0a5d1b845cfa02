using Engine;

/// <summary>Plays a stage with the keys, and makes a new decision every quarter of a second.</summary>
/// <param name="seed">Determines when this player is careless.</param>
internal sealed class StagePlayer(World world, Practice practice, int seed = 1)
{
    public const float ReactionTime = 0.25f;

    private const float BladeReach = 1.7f;
    private const float SafeDistance = 3.5f;
    private const float RushDistance = 6f;
    private const int AttentionSpan = 8;

    private static readonly Key[] ways = [Key.A, Key.D, Key.S, Key.W];

    /// <summary>
    /// For each hero the first attack's state, which identifies the hero, the range, the keys of harmful skills, and
    /// the key of the skill that rushes to opponents.
    /// </summary>
    private static readonly (string Blow, float Reach, Key[] Skills, Key? Rush)[] heroes =
    [
        ("Attack01", BladeReach, [Key.K, Key.I], Key.L),
        ("Spark01", 4.5f, [Key.K, Key.L], null),
        ("Shot01", 5f, [Key.K, Key.I], null),
    ];

    private readonly System.Random chance = new(seed);
    private int decisions;
    private bool isCareful;
    private Vector3? lastPlace;

    // The number of decisions for which the player still goes around an obstacle, in a random direction.
    private int detour;
    private Vector3 wayAround;

    private static Player Self => RoomStatic.GetSelfPlayer()!;

    private static Vector3 Here => Self.Transform.Position;

    /// <summary>Fights until the next decision.</summary>
    public void Fight()
    {
        if (decisions++ % AttentionSpan == 0)
            isCareful = chance.NextSingle() < Attention;
        FightableCharacter? opponent = FactionManager.Instance.FindLOpponent(Self, null, CharacterFindMode.Closest);
        if (isCareful && FindEscape() is { } escape)
            Do(escape);
        else if (practice != Practice.Beginner && Self.GetHpRatio() < 0.6f && FindFood() is { } food)
            Do(food - Here);
        else if (opponent != null)
            Attack(opponent.Transform.Position - Here);
        else
            Do(default);
    }

    /// <summary>Runs on until the next decision.</summary>
    public void RunTo(Vector3 place) => Do(place - Here);

    /// <summary>Lets go of all keys.</summary>
    public void Rest()
    {
        detour = 0;
        Do(default);
    }

    private float Attention =>
        practice switch
        {
            Practice.Beginner => 0f,
            Practice.Ordinary => 0.5f,
            _ => 0.9f,
        };

    private void Attack(Vector3 way)
    {
        (_, float reach, Key[] skills, Key? rush) = heroes.First(static hero =>
            Self.fsm!.GetStateByName(hero.Blow) != null
        );
        bool keepsAway = practice == Practice.Good && reach > SafeDistance && way.Magnitude < SafeDistance;
        // Moves closer now and then, since a tree may protect the opponent.
        bool movesUp = decisions % 12 < 2;
        if (keepsAway && decisions % 3 != 0)
            Do(-way.Normalized - Here * 0.1f); // Not into a corner.
        else if (way.Magnitude > (movesUp ? BladeReach : reach))
            Do(way, practice != Practice.Beginner && way.Magnitude < RushDistance ? rush : null);
        else if (practice != Practice.Beginner && decisions % 4 == 0)
            Do(default, skills[decisions / 4 % skills.Length]);
        else
            Do(default, Key.J);
    }

    /// <summary>
    /// The direction away from an attack that was announced at least <see cref="ReactionTime"/> ago; null without one.
    /// </summary>
    private Vector3? FindEscape()
    {
        foreach (Monster monster in world.FindAll<Monster>())
        {
            Vector3 away = Here - monster.Transform.Position;
            if (
                monster.isDead
                || away.Magnitude > 7f
                || monster.GetCurrentState() is not AttackStateAI attack
                || attack.stateTime.ToFloat() < ReactionTime
                || !(attack.enableSign || attack.IsCurveValid())
            )
                continue;
            // Others hit only in front of them.
            bool hitsAround =
                attack.attackInfos is [{ attackBoxType: AttackBoxType.Sphere } blow, ..] && blow.boxOffset.z < 0;
            return hitsAround ? away : new(away.z, 0f, -away.x);
        }
        return null;
    }

    private static Vector3? FindFood() =>
        RoomStatic
            .GetFoods()
            .Where(static food => food.foodType != EFoodType.FoodRune)
            .Select(static food => (Vector3?)food.Transform.Position)
            .MinBy(static place => (place!.Value - Here).Magnitude);

    private void Do(Vector3 way, Key? strike = null)
    {
        if (detour == 0 && way != default && (Here - lastPlace)?.Magnitude < 0.1f)
        {
            detour = 4;
            (float sin, float cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
            wayAround = new(sin, 0f, cos);
        }
        lastPlace = Here;
        way = detour > 0 && detour-- > 0 ? wayAround : way.Normalized;
        bool[] wanted = [way.x < -0.35f, way.x > 0.35f, way.z < -0.35f, way.z > 0.35f];
        for (int i = 0; i < ways.Length; i++)
            Hold(ways[i], wanted[i]);
        if (strike is { } key)
        {
            Hold(key, true);
            world.Run(ReactionTime / 2f);
            Hold(key, false);
            world.Run(ReactionTime / 2f);
        }
        else
            world.Run(ReactionTime);
    }

    private void Hold(Key key, bool isHeld)
    {
        if (isHeld)
            world.Input.Press(key);
        else
            world.Input.Release(key);
    }
}
