using Engine;
using Lockstep;

/// <summary>A stage, played by somebody who runs to the nearest monster and strikes.</summary>
public abstract class StageTest : WorldTest
{
    private static readonly Key[] ways = [Key.A, Key.D, Key.S, Key.W];

    private bool wasStriking;
    private Vector3 lastPlace;

    /// <summary>So many steps it still goes sideways, around what it ran into.</summary>
    private int detour;

    /// <summary>Where one side leads nowhere, the other may.</summary>
    private bool goesRight;

    protected StageTest(string scene)
    {
        World.Open(scene);
        World.Run(seconds: 0.5f);
    }

    public override void Dispose()
    {
        Room.current?.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    protected static Player Self => RoomStatic.GetSelfPlayer()!;

    private static FightableCharacter? Nearest =>
        FactionManager.Instance.FindLOpponent(Self, null, CharacterFindMode.Closest);

    /// <summary>Fights until something has happened.</summary>
    /// <param name="longest">Seconds.</param>
    protected void Play(Predicate<Player> isOver, float longest) =>
        Do(isOver, longest, () => Hold(Nearest?.Transform.Position, strikes: true));

    /// <summary>Runs until something has happened.</summary>
    /// <inheritdoc cref="Play"/>
    protected void RunTo(Vector3 place, Predicate<Player> isOver, float longest) =>
        Do(isOver, longest, () => Hold(place, strikes: false));

    private void Do(Predicate<Player> isOver, float longest, Action act)
    {
        for (float time = 0f; !isOver(Self); time += 0.2f)
        {
            Assert.InRange(time, 0f, longest);
            act();
            World.Run(seconds: 0.2f);
        }
        Hold(null, strikes: false);
    }

    private void Hold(Vector3? target, bool strikes)
    {
        Vector3 way = target == null ? default : target.Value - Self.Transform.Position;
        bool isNear = strikes && way.Magnitude < 1.7f;
        if (detour == 0 && !isNear && target != null && (Self.Transform.Position - lastPlace).Magnitude < 0.1f)
        {
            detour = 6;
            goesRight = !goesRight;
        }
        lastPlace = Self.Transform.Position;
        if (detour > 0 && detour-- > 0)
            way = goesRight ? new(way.z, 0f, -way.x) : new(-way.z, 0f, way.x);
        bool[] wanted = [way.x < -0.4f, way.x > 0.4f, way.z < -0.4f, way.z > 0.4f];
        for (int i = 0; i < ways.Length; i++)
            Hold(ways[i], wanted[i] && !isNear);
        // Again and again: a key that stayed down while the battle paused has no effect.
        wasStriking = isNear && target != null && !wasStriking;
        Hold(Key.J, wasStriking);
    }

    private void Hold(Key key, bool isHeld)
    {
        if (isHeld)
            World.Input.Press(key);
        else
            World.Input.Release(key);
    }
}
