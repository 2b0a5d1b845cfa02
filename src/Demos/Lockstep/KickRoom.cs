/*
 * Play and Repeat both go through Begin, which ends the stage, resets the bodies and begins the
 * stage again, with the loop set either to record or to replay. In the simulation, OnFixedUpdate
 * stops the loop when lastFrame is near; on screen, OnFrame reads the keys and updates score and
 * hint. Once the loop has stopped, the state of the bodies is kept as text in end, and Advice
 * compares that of a replay with recordedEnd.
 */
using System.Text;
using Engine;
using Lockstep;
using Lockstep.Collision;

/// <summary>A ball game of a minute, which can be replayed from its recorded inputs alone.</summary>
public class KickRoom : SoloRoom
{
    private LockstepManager loop = null!;
    private Kicker kicker = null!;
    private KickBody[] bodies = [];
    private int balls;
    private int lastFrame;
    private string? end;
    private string? recordedEnd;
    private bool isDamaged;

    public int seconds = 60;
    public Label? score;
    public Label? hint;

    public override IReadOnlyList<GameplayObject> Fighters => bodies;

    public override InputManager Inputs => kicker.Inputs;

    private bool IsOver => !loop.running;

    public override void OnFixedUpdate()
    {
        // With a lastFrame of 100, the loop is stopped in the step whose frameID is 99.
        if (loop.frameID + 1 >= lastFrame)
            loop.running = false;
    }

    protected override void OnStart()
    {
        loop = GetComponent<LockstepManager>()!;
        loop.replayFile = Path.Combine(World.Paths.PersistentData, "kickabout.txt");
        // Sorting by name makes the order independent of how the scene search returns the bodies;
        // the ordinal comparison keeps it the same under every culture.
        bodies = [.. World.FindAll<KickBody>().OrderBy(body => body.SceneObject.Name, StringComparer.Ordinal)];
        kicker = bodies.OfType<Kicker>().First();
        // Subscribed once only, since Begin resets these same balls instead of making new ones.
        foreach (KickBall ball in bodies.OfType<KickBall>())
            ball.CameHome += Count;
        SonantBankLoader.LoadBanks();
        Play();
    }

    protected override void OnFrame()
    {
        if (IsPressed(Key.R) && loop.frameID > 0)
            Repeat();
        else if (IsPressed(Key.Enter))
            Play();
        // Taken once per game, as Begin sets it back to null; later frames keep the first text.
        if (IsOver)
            end ??= Describe();
        // The remaining seconds are rounded up, so the display reaches 0 only when no frames are
        // left. At 30 steps a second, 31 frames would show as 2.
        score?.Show(
            "KICK_SCORE",
            balls,
            (lastFrame - loop.frameID + LockstepManager.StepsPerSecond - 1) / LockstepManager.StepsPerSecond
        );
        hint?.Key = Advice();
    }

    internal static void Celebrate(KickBall ball, KvColliderProxy home)
    {
        ball.Return();
        home.SceneObject.GetComponentInChildren<ParticleSystem>()?.Play();
        SoundManager.PlayAt("event:/LevelUp", ball.Transform.Position);
    }

    private bool IsPressed(Key key) => World.Input.IsPressed(key) && World.Ui.LeavesKeysTo(SceneObject);

    private void Play()
    {
        lastFrame = seconds * LockstepManager.StepsPerSecond;
        Begin(isReplay: false);
    }

    private void Repeat()
    {
        // A recorded game may be cut short, so the replay must end at the frame reached so far and
        // be compared with the state there. When a replay is itself repeated, both values still
        // belong to the recording and must stay.
        if (!loop.isReplay)
        {
            lastFrame = loop.frameID;
            recordedEnd = end ?? Describe();
        }
        Begin(isReplay: true);
    }

    private void Begin(bool isReplay)
    {
        // The old stage ends before anything is reset, and the bodies are back at their starting
        // places before the new one begins. A replay that started from other positions would end
        // differently from its recording.
        Stage.End();
        balls = 0;
        end = null;
        foreach (KickBody body in bodies)
            body.Restart();
        loop.isReplay = isReplay;
        loop.saveInputsToLog = !isReplay;
        isDamaged = false;
        try
        {
            Stage.Begin(this);
        }
        catch (InvalidDataException exception)
        {
            Log.Warning(exception.Message);
            isDamaged = true;
        }
    }

    private void Count(KickBall ball, KvColliderProxy home)
    {
        balls++;
        Celebrate(ball, home);
    }

    /// <summary>
    /// The first two cases take any recorded game, so damage is reported only for replays, and
    /// before their ends are compared.
    /// </summary>
    private string Advice() =>
        (loop.isReplay, IsOver) switch
        {
            (false, false) => "KICK_KEYS",
            (false, true) => "KICK_OVER",
            _ when isDamaged => "KICK_DAMAGED",
            (true, false) => "KICK_REPLAY",
            (true, true) when end == recordedEnd => "KICK_SAME",
            (true, true) => "KICK_OTHER",
        };

    /// <summary>The exact state of all bodies, to compare a replay with the original.</summary>
    private string Describe()
    {
        var text = new StringBuilder($"{balls} ");
        KvPhysicsManager.instance.DumpBuffer(text);
        return text.ToString();
    }
}
