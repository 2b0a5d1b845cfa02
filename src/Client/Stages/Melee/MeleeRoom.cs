using Engine;
using KvPackSystem;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// A free-for-all for some minutes. Defeated opponents give points, the one with the crown more than others, and so do
/// stars that fall from the sky. A defeated fighter has to wait before getting up. After the end, any person's key
/// starts the next round for all; if only robots play, it starts by itself.
/// </summary>
public class MeleeRoom : Room
{
    /// <summary>Has no other use here. Shows that a person is present, and after the end starts a new round.</summary>
    public const BattleKeyType AgainKey = BattleKeyType.PropSkill;

    private const int StepsBetweenRobotRounds = 5 * LockstepManager.StepsPerSecond;
    private const int StepsBetweenShowers = 30 * LockstepManager.StepsPerSecond;
    private const int PointsForCrown = 3;

    /// <summary>How far from the winner others stand at least, in metres.</summary>
    private static readonly LFloat roomOfWinner = 1.3f;

    private MeleeFighter[] fighters = [];
    private int stepsLeft;

    public Player[] players = [];
    public int seconds = 180;

    /// <summary>Starts every 30 seconds, unless stars are still lying about.</summary>
    public StarShower? shower;

    /// <summary>Raised when stars begin to fall.</summary>
    public event Action? StarsFall;

    /// <summary>Raised when a fighter is struck down.</summary>
    public event Action<MeleeFighter>? Fallen;

    /// <summary>The best first. With equal points, the fighter who fell less often comes first.</summary>
    public IReadOnlyList<MeleeFighter> Ranking { get; private set; } = [];

    public int SecondsLeft => (stepsLeft + LockstepManager.StepsPerSecond - 1) / LockstepManager.StepsPerSecond;

    /// <summary>
    /// Whether the player hasn't fought here yet. The results of a round that is over by then are others', even those of
    /// whoever had the player's place.
    /// </summary>
    [NotData]
    public bool IsNewcomer { get; set; }

    /// <summary>Sets the names to be shown. The simulation doesn't depend on them.</summary>
    /// <param name="people">Names by player id. The others are robots.</param>
    public void Introduce(IReadOnlyDictionary<int, string> people)
    {
        foreach (MeleeFighter fighter in fighters)
        {
            bool isStranger = fighter.Player.isSelf && !IsOwn(fighter);
            fighter.Introduce(isStranger ? null : people.GetValueOrDefault(fighter.Player.playerID));
        }
        Rank();
    }

    /// <summary>Whether it is the player's fighter, and so are its results.</summary>
    internal bool IsOwn(MeleeFighter fighter) => fighter.Player.isSelf && !(IsNewcomer && status.isBattleEnded);

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (status.isBattleEnded)
        {
            bool isRobotsTurn = GetRealPlayerCount() == 0 && --stepsLeft <= -StepsBetweenRobotRounds;
            if (isRobotsTurn || Array.Exists(fighters, static fighter => fighter.WantsAgain))
                BeginAnew();
            return;
        }
        foreach (MeleeFighter fighter in fighters)
        {
            fighter.Recover();
            // Whoever plays alone may rest as long as he likes.
            if (!fighter.IsPerson || GetRealPlayerCount() > 1)
                fighter.StandIn();
        }
        if (--stepsLeft <= 0)
            End();
        else if (stepsLeft % StepsBetweenShowers == 0 && DropItems.Count == 0)
            LetStarsFall();
        status.stageTime = seconds - SecondsLeft;
    }

    internal void OnStarPicked(Player? finder)
    {
        if (status.isBattleEnded || Find(finder) is not { } fighter)
            return;
        fighter.Points++;
        Rank();
    }

    protected override void OnStart()
    {
        base.OnStart();
        fighters = [.. players.Select(static player => new MeleeFighter(player))];
        foreach (Player player in players)
            player.onDead += OnFall;
        stepsLeft = seconds * LockstepManager.StepsPerSecond;
        Rank();
    }

    private void OnFall(FightableCharacter? attacker, FightableCharacter fallen)
    {
        MeleeFighter? victor = attacker == fallen ? null : Find(attacker);
        victor?.Points += IsDevils((Player)fallen) ? PointsForCrown : 1;
        MeleeFighter loser = Find(fallen)!;
        loser.Fall(victor);
        Rank();
        Guard.Tell(Fallen, loser);
        ScriptHelp.Tell("Melee.onFall", ((Player)fallen).playerID);
    }

    private MeleeFighter? Find(FightableCharacter? character) =>
        Array.Find(fighters, fighter => fighter.Player == character);

    private void Rank() =>
        Ranking = [
            .. fighters.OrderByDescending(static fighter => fighter.Points).ThenBy(static fighter => fighter.Falls),
        ];

    private void LetStarsFall()
    {
        shower?.Begin();
        Guard.Tell(StarsFall);
    }

    private void End()
    {
        Player winner = Ranking[0].Player;
        var result = winner.isSelf ? GameConsts.BattleResultType.Win : GameConsts.BattleResultType.Lose;
        Messenger.Broadcast(MessengerEvents.ON_BATTLE_END, (double)result);
        OnStageEnded();
        OnBattleResult();
        if (winner.isDead)
            winner.BeginLife();
        winner.statusController?.RemoveAllDebuffs(); // Who is frozen couldn't cheer.
        winner.ChangeStateByName("Win");
        MakeRoomFor(winner);
        LockAllCharactersAI();
    }

    /// <summary>
    /// Moves all aside who stand inside the winner: locked, they would stay there until the next round. The first choice
    /// is the north, where they don't hide him from the camera.
    /// </summary>
    private void MakeRoomFor(Player winner)
    {
        LVector3 middle = winner.transform3D.position;
        foreach (Player other in players)
        {
            if (other != winner && IsAt(other, middle, winner) && FindRoom(other, out LVector3 place))
                other.moveAgent!.MoveDirectly(place - other.transform3D.position);
        }

        bool FindRoom(Player other, out LVector3 place) =>
            KvCharacterMoveAgent.CalcValidPosition(
                middle,
                roomOfWinner,
                LVector3.forward,
                attemptCount: 12,
                rayLength: 5,
                out place,
                place =>
                    KvCharacterMoveAgent.HasRoom(place, middle, other.bodyLRadius)
                    && !Array.Exists(players, next => next != other && IsAt(next, place, other))
            );

        static bool IsAt(Player player, LVector3 place, Player newcomer) =>
            !player.isDead && Targeting.IsCharacterInRadius(player, place, newcomer.bodyLRadius);
    }

    private void BeginAnew()
    {
        status.isBattleEnded = false;
        UnlockForNextRound();
        ScriptHelp.Tell("Melee.onNextRound", Ranking[0].Player.playerID);
        foreach (MeleeFighter fighter in fighters)
            fighter.BeginAnew();
        stepsLeft = seconds * LockstepManager.StepsPerSecond;
        Rank();
    }
}
