/*
 * Checks when a guide board shows its tip, by recording the three tip messages in the order they
 * are sent. The constructor listens and loads the texts by script; MakeBoard and MakeVisitor build
 * a board and players, and Walk moves a player and lets frames pass. Each test compares the whole
 * list of events, so a message too many fails as well as a missing one.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;

public sealed class GuideBoardTests : ScriptTest
{
    private readonly List<string> events = [];

    public GuideBoardTests()
    {
        Messenger.AddListener<SceneObject, Transform>("OnAddTipText", OnAdd);
        Messenger.AddListener<SceneObject, bool, string>("OnShowTipText", OnShow);
        Messenger.AddListener<SceneObject>("OnRemoveTipText", OnRemove);
        // The second entry repeats the id on purpose: it has to be reported and must not replace
        // "Hello".
        Run(
            "GuideBoardDataManager.Init { { guideBoardID = 'a', text = 'Hello' }, { guideBoardID = 'a', text = 'Again' } }"
        );
    }

    /// <summary>
    /// Listeners stay with the static Messenger until they are removed. Named methods are used
    /// because the same delegate has to be given again here.
    /// </summary>
    public override void Dispose()
    {
        Messenger.RemoveListener<SceneObject, Transform>("OnAddTipText", OnAdd);
        Messenger.RemoveListener<SceneObject, bool, string>("OnShowTipText", OnShow);
        Messenger.RemoveListener<SceneObject>("OnRemoveTipText", OnRemove);
        base.Dispose();
    }

    private void OnAdd(SceneObject board, Transform anchor) =>
        events.Add($"add {anchor.SceneObject.Path} {anchor.Position.y}");

    /// <summary>
    /// A hidden tip comes with an empty text, so its entry is "hide " with a space at the end.
    /// </summary>
    private void OnShow(SceneObject board, bool isShown, string text) =>
        events.Add($"{(isShown ? "show" : "hide")} {text}");

    private void OnRemove(SceneObject board) => events.Add("remove " + board.Name);

    private static GuideBoardLoader MakeBoard()
    {
        var item = new SceneObject("Board");
        // Kept inactive while it is put together, so that the id, and any conditions a test
        // changes, are set before the board first comes on. Callers have to activate it
        // themselves.
        item.SetActive(false);
        item.AddComponent<SphereCollider>().IsTrigger = true;
        item.AddComponent<BoxCollider>();
        item.AddComponent<KvColliderProxy>().allColliderInfos = [new() { radius = 1.5f }];
        var board = item.AddComponent<GuideBoardLoader>();
        board.guideBoardID = "a";
        return board;
    }

    private static Player MakeVisitor(int playerID)
    {
        Player player = MakePlayer(playerID);
        player.SceneObject.Name = $"Visitor {playerID}";
        player.transform3D.canSetPostion = false;
        player.SceneObject.AddComponent<CharacterController>();
        return player;
    }

    /// <summary>
    /// The player is put there at once; the six frames give the board time to notice. Walking to
    /// where he already stands just lets time pass.
    /// </summary>
    private void Walk(Player player, float x)
    {
        player.Transform.Position = new(x, 0f, 0f);
        for (int i = 0; i < 6; i++)
            World.Step();
    }

    [Fact]
    public void The_tip_shows_while_the_player_on_this_machine_is_near()
    {
        Player self = MakeVisitor(1);
        Player other = MakeVisitor(2);
        Walk(self, 20f);
        Walk(other, 20f);
        GuideBoardLoader board = MakeBoard();
        board.SceneObject.SetActive(true);

        Walk(self, 0f); // There is no battle yet.
        Walk(self, 20f);
        // From here on there is a battle. The other player's visit adds no event; the one of the
        // player on this machine adds the tip, shows it and hides it again when he goes.
        QuietRoom.Make(other, self);
        Walk(other, 0f);
        Walk(self, 0f);
        Walk(self, 20f);
        // With nobody near, turning the board off and on sends nothing. Only its destruction
        // removes the tip.
        board.SceneObject.SetActive(false);
        board.SceneObject.SetActive(true);
        board.SceneObject.Destroy();
        World.Step();

        Assert.Equal(["add Board/FloatixPivot 1.6", "show Hello", "hide ", "remove Board"], events);
    }

    [Fact]
    public void A_board_may_speak_as_long_as_it_is_there()
    {
        GuideBoardLoader board = MakeBoard();
        board.openCondition = GuideBoardLoader.Condition.OnBoardEnabled;
        board.closeCondition = GuideBoardLoader.Condition.OnBoardDisabled;
        board.SceneObject.SetActive(true);
        World.Step();
        // An unknown id has no text, so the tip comes back empty, as "show ". Its position is
        // known by now and isn't sent a second time.
        board.guideBoardID = "unknown";
        board.Enabled = false;
        board.Enabled = true;
        World.Step();
        // The tip is sent again once its position is known, since the display can't show it before.
        Assert.Equal(["show Hello", "add Board/FloatixPivot 1.6", "show Hello", "hide ", "show "], events);
    }

    [Fact]
    public void The_first_text_of_a_board_stays()
    {
        // The message comes from the script run in the constructor.
        Assert.Equal("GuideBoardData [a]: Duplicated guide board data for [a]", Assert.Single(Messages));
        // Asked once from the script and once from C#; an id without a text gives an empty string,
        // not null.
        Assert.Equal(
            ("Hello", ""),
            (Get<string>("GuideBoardDataManager.GetGuideBoardText('a')"), GuideBoardDataManager.GetGuideBoardText("b"))
        );
    }

    [Fact]
    public void A_tip_goes_with_its_board_while_the_player_reads_it()
    {
        Player self = MakeVisitor(1);
        QuietRoom.Make(self);
        GuideBoardLoader board = MakeBoard();
        board.SceneObject.SetActive(true);
        Walk(self, 0f);
        board.SceneObject.SetActive(false);
        // He never leaves. The tip has to go with the board and return with it, although he
        // doesn't enter anew.
        Walk(self, 0f);
        board.SceneObject.SetActive(true);
        Walk(self, 0f);
        Assert.Equal(["add Board/FloatixPivot 1.6", "show Hello", "hide ", "show Hello"], events);
    }
}
