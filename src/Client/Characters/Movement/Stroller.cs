using Engine;

/// <summary>Lets the player run about with a figure and try its moves, outside any battle.</summary>
public class Stroller : Component
{
    /// <summary>What the figure does when a key is pressed.</summary>
    [Data]
    public class Move
    {
        public string clip = "";

        /// <summary>Seconds for which it holds the figure in its place; then the player may run on or begin the next.</summary>
        public float hold;

        /// <summary>Seconds until the blow itself, which starts the sound, the effect and the push.</summary>
        public float moment = 0.1f;

        /// <summary>The path of a sound event.</summary>
        public string sound = "";

        /// <summary>Activated to play, so it has to be inactive at first.</summary>
        public SceneObject? effect;

        /// <summary>Switched on as the move begins, to follow the blade.</summary>
        public SceneObject? trail;

        /// <summary>How far the camera is knocked ahead, in units.</summary>
        public float push;
    }

    private const float Fade = 0.12f;
    private const float TurnPerSecond = 900f;

    /// <summary>Units a second that the steps of the clip are made for.</summary>
    private const float RecordedPace = 4.5f;

    // Units a second, gained or lost each second.
    private const float Drive = 36f;
    private const float Brake = 60f;

    // The body leans in the direction in which it accelerates: by so much for each unit a second, and so quickly.
    private const float Lean = 0.045f;
    private const float LeanPerSecond = 12f;

    private readonly MoveWish wish = new();
    private CharacterController body = null!;
    private ClipPlayer clips = null!;
    private Footwork feet = null!;
    private FollowCamera? follower;

    private Quaternion heading;
    private Vector3 velocity;
    private Vector3 lean;
    private int lastStep;

    private Move? move;
    private Move? next;
    private float moveTime;

    /// <summary>Units a second.</summary>
    public float speed = 4.8f;

    /// <summary>For the keys 1, 2, 3 and so on; space strikes with the first two in turn.</summary>
    public Move[] moves =
    [
        new() { clip = "Attack1", hold = 0.34f },
        new() { clip = "Attack2", hold = 0.38f },
        new() { clip = "Cast", hold = 0.7f },
        new() { clip = "Win" },
    ];

    /// <summary>The dust that each footstep raises.</summary>
    public ParticleSystem? dust;

    protected override void OnStart()
    {
        body = SceneObject.GetOrAddComponent<CharacterController>();
        clips = SceneObject.GetComponentInChildren<ClipPlayer>()!;
        feet = new(clips, RecordedPace);
        follower = World.FindFirst<FollowCamera>();
        heading = Transform.Rotation;
        SonantBankLoader.LoadBanks();
    }

    protected override void OnFrame()
    {
        Vector2 wanted = wish.Read(SceneObject);
        var way = new Vector3(wanted.x, 0f, wanted.y);
        if (World.Ui.LeavesKeysTo(SceneObject))
            ReadKeys();
        Act(wantsToRun: way != Vector3.Zero);
        Go(way);
        feet.Follow(World.Clock.Delta, isShown: move == null);
        HearSteps();
    }

    private void ReadKeys()
    {
        if (World.Input.IsPressed(Key.Space))
            next = move == moves[0] ? moves[1] : moves[0];
        for (int i = 0; i < moves.Length; i++)
        {
            if (World.Input.IsPressed(Key.Digit1 + i))
                next = moves[i];
        }
    }

    private void Act(bool wantsToRun)
    {
        float before = moveTime;
        moveTime += World.Clock.Delta;
        if (move != null && before < move.moment && moveTime >= move.moment)
            Strike(move);
        if (move != null && moveTime < move.hold)
            return;
        if (next != null)
            Begin(next);
        else if (move != null && (wantsToRun || moveTime > clips.GetClip(move.clip)!.Length - Fade))
            move = null;
    }

    private void Begin(Move chosen)
    {
        (move, next, moveTime) = (chosen, null, 0f);
        clips.Rewind(chosen.clip);
        clips.CrossFade(chosen.clip, Fade / 2f);
        Restart(chosen.trail);
    }

    private void Strike(Move shown)
    {
        if (shown.sound != "")
            SoundManager.PlayAt(shown.sound, Transform.Position);
        Restart(shown.effect);
        follower?.Push(Transform.Forward * shown.push);
    }

    private static void Restart(SceneObject? effect)
    {
        effect?.SetActive(false);
        effect?.SetActive(true);
    }

    private void Go(Vector3 way)
    {
        float seconds = World.Clock.Delta;
        if (way != Vector3.Zero)
            heading = Quaternion.RotateTowards(heading, Quaternion.LookRotation(way), TurnPerSecond * seconds);
        Vector3 wanted = move == null ? way * speed : Vector3.Zero;
        lean = Vector3.Lerp(lean, (wanted - velocity) * Lean, LeanPerSecond * seconds);
        velocity = Vector3.MoveTowards(velocity, wanted, (wanted == Vector3.Zero ? Brake : Drive) * seconds);
        Transform.Rotation = Quaternion.FromTo(Vector3.Up, Vector3.Up + lean) * heading;
        body.SimpleMove(velocity, seconds);
    }

    private void HearSteps()
    {
        if (feet.Step != lastStep && feet.Step > 0)
        {
            SoundManager.PlayAt("event:/Step", Transform.Position);
            dust?.Play();
        }
        lastStep = feet.Step;
    }
}
