using Engine;
using Lockstep;

/// <summary>Shows the ranking, the remaining time, and the winner.</summary>
public class MeleeBoard : Component
{
    private const float NewsTime = 4f;
    private const float FadeTime = 0.6f;
    private const float FlightTime = 0.8f;
    private const int LastSeconds = 10;

    /// <summary>How many leaders are listed during the fight. The player is always listed as well.</summary>
    private const int Leaders = 3;

    private const string YourCrown = "MELEE_YOUR_CROWN";
    private const string OthersCrown = "MELEE_CROWN";

    private static readonly Color selfColor = new(1f, 0.84f, 0.37f);
    private static readonly Color hurryColor = new(1f, 0.45f, 0.35f);

    /// <summary>The colours of the other fighters that people play, chosen by player id.</summary>
    private static readonly Color[] peopleColors =
    [
        new(0.45f, 0.85f, 1f),
        new(1f, 0.62f, 0.35f),
        new(0.66f, 1f, 0.5f),
        new(0.9f, 0.6f, 1f),
        new(1f, 0.6f, 0.7f),
        new(1f, 1f, 0.55f),
        new(0.5f, 1f, 0.85f),
    ];

    private UIDynamicContainer rows = null!;
    private IReadOnlyList<MeleeFighter>? shown;
    private int shownSeconds = -1;
    private bool isOver;

    public MeleeRoom? room;
    public Label? time;

    public SceneObject? ranking;

    /// <summary>The template of the list's rows, with the labels "Place", "Name" and "Points".</summary>
    public Transform? row;

    /// <summary>Seen while the player waits to get up.</summary>
    public ProgressBar? rest;

    /// <summary>Names the fighter who struck the player down.</summary>
    public Label? victor;

    /// <summary>Seen while a robot plays for the player, who has pressed no key for some time.</summary>
    public SceneObject? robot;

    /// <summary>Shown while the relay isn't connected. Then the player can't take over from the robot.</summary>
    public SceneObject? lost;

    /// <summary>Announces events such as a change of the crown. Its parent object fades out after a while.</summary>
    public Label? news;

    /// <summary>Shown until the round ends.</summary>
    public SceneObject? play;

    /// <summary>Shown from the end of a round to the next one.</summary>
    public SceneObject? end;
    public Label? winner;

    /// <summary>The player's own place and points.</summary>
    public Label? result;

    private SceneObject News => news!.Transform.Parent!.SceneObject;

    protected override void OnCreated() => this.Listen<double>(MessengerEvents.ON_PLAYER_BECOME_CROWN, TellOfCrown);

    protected override void OnStart()
    {
        rows = new(row);
        room!.StarsFall += () => Tell("MELEE_STARS");
        room.Fallen += TellOfFall;
    }

    protected override void OnFrame()
    {
        if (LockstepManager.Instance is not { isStarted: true })
            return;
        ShowTime(room!.SecondsLeft);
        bool changes = isOver != room.status.isBattleEnded;
        isOver = room.status.isBattleEnded;
        if (changes)
            LookAtWinner();
        if (changes || shown != room.Ranking)
            ShowRanking(room.Ranking);
        ShowState();
        ranking?.SetActive(true);
        play?.SetActive(!isOver);
        if (isOver)
            News.SetActive(false); // Or the next round would begin with it.
        end?.SetActive(isOver);
    }

    /// <summary>Moves the camera to the winner, and back when the next round begins.</summary>
    private void LookAtWinner()
    {
        if (!isOver)
        {
            GameMainCamera.Instance.StopFreeMove(FlightTime);
            return;
        }
        Player first = room!.Ranking[0].Player;
        first.OnCloakBeFound(); // Or tall grass would hide the winner.
        GameMainCamera.Instance.FlyTo(first.Transform, FlightTime);
    }

    private void TellOfFall(MeleeFighter fallen)
    {
        if (fallen.Victor is { Player.isSelf: true })
            Tell("MELEE_VICTORY", fallen.Name);
        if (!fallen.Player.isSelf)
            return;
        victor?.Show(fallen.Victor == null ? "" : "MELEE_FALLEN", fallen.Victor?.Name ?? "");
        Messenger.Broadcast(
            MessengerEvents.ON_SPAWN_PLAYER_DEAD_POSITION,
            fallen.Player.Transform.Position,
            fallen.Name
        );
    }

    private void TellOfCrown(double playerID)
    {
        if (RoomStatic.GetPlayer((int)playerID) is { } player)
            Tell(player.isSelf ? YourCrown : OthersCrown, player.playerData.name ?? "");
        else if (news!.Key is YourCrown or OthersCrown)
            News.SetActive(false); // The bearer has fallen.
    }

    private void Tell(string key, params object[] values)
    {
        if (LockstepManager.IsCatchingUp)
            return;
        news!.Show(key, values);
        News.SetActive(true);
        AlphaTween.Begin(News, 0f, 1f).Value = 1f;
        AlphaTween.Begin(News, FadeTime, 0f).Delay = NewsTime;
    }

    private void ShowTime(int seconds)
    {
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        time?.Text = $"{seconds / 60}:{seconds % 60:00}";
        time?.Color = seconds <= LastSeconds ? hurryColor : Color.White;
    }

    private void ShowRanking(IReadOnlyList<MeleeFighter> ranking)
    {
        shown = ranking;
        rows.Update(next =>
        {
            for (int i = 0; i < ranking.Count; i++)
            {
                if (isOver || i < Leaders || room!.IsOwn(ranking[i]))
                    Fill(next(), i + 1, ranking[i]);
            }
        });
        ShowResult(ranking);
        foreach (MeleeFighter fighter in ranking)
            ShowOverHead(fighter);
    }

    private void ShowResult(IReadOnlyList<MeleeFighter> ranking)
    {
        MeleeFighter first = ranking[0];
        winner?.Show(room!.IsOwn(first) ? "MELEE_YOU_WIN" : "MELEE_WINNER", first.Name);
        int better = ranking.TakeWhile(fighter => !room!.IsOwn(fighter)).Count();
        if (better < ranking.Count)
            result?.Show("MELEE_RESULT", better + 1, ranking[better].Points);
        else
            result?.Key = "";
    }

    private void ShowOverHead(MeleeFighter fighter)
    {
        FightableCharacter figure = fighter.Player;
        Messenger.Broadcast(MessengerEvents.ON_CHARACTER_NAME_CHANGED, figure);
        if (fighter.HasPerson)
            Messenger.Broadcast(MessengerEvents.ON_SET_CHARACTER_FLOATING_NAMECOLOR, figure, ColorOf(fighter));
    }

    private Color ColorOf(MeleeFighter fighter) =>
        room!.IsOwn(fighter) ? selfColor
        : fighter.HasPerson ? peopleColors[fighter.Player.playerID % peopleColors.Length]
        : Color.White;

    private void Fill(Transform row, int place, MeleeFighter fighter)
    {
        Write(row, "Place", $"{place}", fighter);
        Write(row, "Name", fighter.Name, fighter);
        Write(row, "Points", $"{fighter.Points}", fighter);
    }

    private void Write(Transform row, string child, string text, MeleeFighter fighter)
    {
        Label label = row.Find(child)!.GetComponent<Label>()!;
        label.Key = text;
        label.Color = ColorOf(fighter);
    }

    /// <summary>Shows the player why he can't act, or why he acts without his doing.</summary>
    private void ShowState()
    {
        MeleeFighter? self = room!.Ranking.FirstOrDefault(static fighter => fighter.Player.isSelf);
        rest?.SceneObject.SetActive(!isOver && self is { Player.isDead: true });
        rest?.Value = self?.Rest ?? 0f;
        bool isReplaced = self is { Player: { isDead: false, IsAIOn: true } };
        robot?.SetActive(isReplaced && !isOver && lost is not { ActiveSelf: true });
    }
}
