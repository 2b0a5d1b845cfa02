/*
 * Open loads the solo scene and puts this component in place of its KickRoom. When the RelayGuest
 * reports that it has entered, Enter either sets up the players and begins the stage, resumes the
 * running battle or reloads the scene for another one. From then on, the loop's frame number alone
 * decides when a round begins, so guests at the same frame agree without a further message. The
 * order of players and bodies must also be the same for all of them.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// The ball game for several players over a relay. A new round begins every minute for as long as the relay runs;
/// players who join late or return see the same state as the others.
/// </summary>
public class SharedKickRoom : BaseRoom
{
    private const string SceneName = "Lockstep";
    private const int StepsPerRound = 60 * LockstepManager.StepsPerSecond;

    private static readonly LFloat distance = 1.6f;

    private readonly List<Kicker> kickers = [];
    private LockstepManager loop = null!;
    private RelayGuest guest = null!;
    private KickBody[] bodies = [];
    /// <summary>
    /// The battle that this scene was set up for, or 0 until the first entry.
    /// </summary>
    private int battle;
    private int balls;

    public string address = "";
    public Label? score;
    public Label? hint;

    public override int SelfPlayerID => guest.PlayerID;

    public override IReadOnlyList<GameplayObject> Fighters => bodies;

    /// <summary>Opens the scene and joins the relay's battle there.</summary>
    public static void Open(World world, string address)
    {
        world.LoadScene(SceneName);
        KickRoom alone = world.FindFirst<KickRoom>()!;
        // The solo room gives way to this one on the same object, which also holds the
        // LockstepManager that OnStart looks for; its labels are taken over.
        alone.Destroy();
        SharedKickRoom shared = alone.SceneObject.AddComponent<SharedKickRoom>();
        (shared.address, shared.score, shared.hint) = (address, alone.score, alone.hint);
    }

    public override int GetRealPlayerCount() => guest.PlayerCount;

    /// <summary>
    /// Player IDs start at 1 and the list at 0. An ID of 0 or one beyond the last player gives
    /// null.
    /// </summary>
    public override InputManager? GetInputManager(int playerID) => kickers.ElementAtOrDefault(playerID - 1)?.Inputs;

    public override void OnFixedUpdate()
    {
        // True at frame 0 and at each multiple of StepsPerRound. Only the balls and their count
        // are reset; the figures stay where they are.
        if (loop.frameID % StepsPerRound != 0)
            return;
        balls = 0;
        foreach (KickBall ball in bodies.OfType<KickBall>())
            ball.Restart();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        guest = SceneObject.AddComponent<RelayGuest>();
        guest.Entered += Enter;
    }

    protected override void OnStart()
    {
        loop = GetComponent<LockstepManager>()!;
        // Passed on here and not in OnCreated, because Open sets the address only after
        // AddComponent has returned.
        guest.address = address;
        guest.game = SceneName;
        SonantBankLoader.LoadBanks();
    }

    protected override void OnFrame()
    {
        // Rounded down, so a round starts at 60 and shows 59 from its second frame.
        int left = (StepsPerRound - loop.frameID % StepsPerRound) / LockstepManager.StepsPerSecond;
        score?.Show("KICK_SCORE", balls, left);
        if (guest.Notice != "")
            hint?.Show(guest.Notice, address);
        else
            hint?.Show("KICK_PLAYERS", guest.PlayerID, guest.PlayerCount, RoomStatic.GetPing());
    }

    private void Enter()
    {
        // Three cases: the first entry sets up the players, a return to the same battle keeps the
        // scene as it is, and a different battle means starting over. Read before AddPlayers,
        // which changes battle.
        bool isNew = battle == 0;
        if (isNew)
            AddPlayers();
        else if (battle != guest.Battle)
        {
            BeginAnew();
            return;
        }
        // The frames are taken once the figures exist and before the loop starts. After a return
        // the stage has already begun, so only the loop is started again.
        guest.TakeFrames();
        if (isNew)
            Stage.Begin(this);
        else
            loop.OnStageStart();
    }

    private void AddPlayers()
    {
        battle = guest.Battle;
        Stage.End();
        Kicker first = World.FindFirst<Kicker>()!;
        // The scene's own figure belongs to player 1 and copies are made for the others, so the
        // list index is always the player ID less one.
        for (int i = 0; i < guest.PlayerCount; i++)
            kickers.Add(i == 0 ? first : AddKicker(first, i));
        // Each guest steers and aims only its own figure; with the controls of the copies left on,
        // its keys would move all of them here.
        for (int i = 0; i < kickers.Count; i++)
            kickers[i].GetComponent<KickControls>()!.Enabled = kickers[i].GetComponent<AimLine>()!.Enabled =
                i + 1 == SelfPlayerID;
        // Collected after the copies are made and named, so that they are included and sorted
        // alike for every guest.
        bodies = [.. World.FindAll<KickBody>().OrderBy(body => body.SceneObject.Name, StringComparer.Ordinal)];
        foreach (KickBall ball in bodies.OfType<KickBall>())
            ball.CameHome += Count;
    }

    /// <summary>The relay has started another battle, so this one is dropped and the scene loaded again.</summary>
    private void BeginAnew()
    {
        KorlinkClientManager.Instance!.Disconnect();
        World.Unload(SceneObject.Scene);
        Open(World, address);
    }

    private static Kicker AddKicker(Kicker first, int index)
    {
        Kicker kicker = first.SceneObject.Copy().GetComponent<Kicker>()!;
        first.SceneObject.Scene.Adopt(kicker.SceneObject); // So that it is unloaded with the scene.
        kicker.SceneObject.Name = $"{first.SceneObject.Name} {index + 1}";
        // Beside the first one, alternately to the right and left.
        LFloat side = distance * ((index + 1) / 2 * (index % 2 == 0 ? -1 : 1));
        // For indices 1, 2, 3 and 4 the offsets are 1.6, -1.6, 3.2 and -3.2. Settle also makes
        // this the place to which Restart returns the figure.
        kicker.Settle(first.transform3D.position + new LVector3(side, 0, 0));
        return kicker;
    }

    private void Count(KickBall ball, KvColliderProxy home)
    {
        balls++;
        KickRoom.Celebrate(ball, home);
    }
}
