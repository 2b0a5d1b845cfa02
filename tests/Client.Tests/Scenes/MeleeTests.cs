/*
 * Plays the free-for-all scene in a simulated world and checks its rules by what can be seen,
 * heard and counted there. The constructor opens the scene and keeps its room; a test then clicks
 * "Alone" for a local round or connects to a relay, and moves time on with World.Run, WaitUntil or
 * Until. Several tests lock the characters' AI first, so that only their own strikes, teleports
 * and messages change the ranking. Tests with a relay have to turn the server, the frames and the
 * world in one loop, which the Until methods do. Room, frame manager and own player ID are static,
 * so Dispose clears them for the next test.
 */
using Engine;
using KvPackSystem;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;
using Relay;

/// <summary>The free-for-all, alone with robots.</summary>
public sealed class MeleeTests : WorldTest
{
    /// <summary>
    /// Stays the same object when another round begins, so a test can read it before and after
    /// PlayAgain.
    /// </summary>
    private readonly MeleeRoom room;

    public MeleeTests()
    {
        World.Open("Melee");
        room = World.FindFirst<MeleeRoom>()!;
        // The waits of the tests are built on a round of 40 seconds: 30 and 8 seconds after the
        // start it still runs, 4 seconds later it is over.
        room.seconds = 40;
        World.Run(seconds: 0.1f);
    }

    public override void Dispose()
    {
        // What is cleared here is static and would outlive the world of this test.
        Room.current?.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    /// <summary>
    /// Aims the camera of the interface at the button's place instead of calling its handler, so
    /// the click takes the way of a real one. The button has to exist already, or the lookup fails.
    /// </summary>
    private void Click(string button) =>
        World.Click(World.FindFirst<UiCamera>()!.GetComponent<Camera>()!, World.Find(button)!.Transform.Position);

    /// <summary>
    /// Sorted and joined, so that one comparison covers everything that plays now: "musicLobby"
    /// alone means that no other sound is left, and silence gives "".
    /// </summary>
    private string Sounds =>
        string.Join(
            ' ',
            ((SilentSoundOutput)World.Audio.Output).Playing.Select(static voice => voice.Sample.Name).Order()
        );

    /// <summary>
    /// Sums over all fighters, so a test can tell that points were given at all, and that nobody
    /// else got some besides the one it looks at.
    /// </summary>
    private int Points => room.Ranking.Sum(static fighter => fighter.Points);

    private int Falls => room.Ranking.Sum(static fighter => fighter.Falls);

    [Fact]
    public void Whoever_strikes_down_most_wins_and_another_round_begins_from_nothing()
    {
        Click("Alone");
        World.Run(seconds: 30f);
        // The robots fight freely here, so the number of falls is only held to a wide range.
        Assert.InRange(Falls, 3, 60);
        // Striking down who wears the crown brings three points, so the points are held to three
        // for each fall: 10 falls allow 30 at most.
        Assert.InRange(Points, 3, 3 * Falls);
        World.Run(seconds: 8f);
        // 38 seconds have passed, so the round still runs. The message makes sure that there is
        // news of a crown, whether or not a robot has taken one.
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_BECOME_CROWN, 1d);
        Assert.NotNull(World.Find("News"));
        World.Run(seconds: 4f);
        Assert.True(room.status.isBattleEnded);
        // The ranking has the best fighter first; the next check holds it to that, by points.
        MeleeFighter winner = room.Ranking[0];
        Assert.Equal(room.Ranking.Max(static fighter => fighter.Points), winner.Points);
        Assert.Equal(
            World.Localization.Get(
                winner.Player.isSelf ? "MELEE_YOU_WIN" : "MELEE_WINNER",
                winner.Player.playerData.name!
            ),
            World.Find("Winner")!.GetComponent<Label>()!.Text
        );
        Assert.Contains(winner.Player.isSelf ? "win" : "lose", Sounds);
        // Taken after the end. The same number 5 seconds later shows that nobody falls between two
        // rounds.
        int falls = Falls;
        World.Run(seconds: 3f);
        Assert.Equal("Win", winner.Player.GetCurrentStateName());
        World.Run(seconds: 2f);
        Assert.Equal(falls, Falls);
        // Compares the whole list, so the sound of victory or defeat must have ended by now, and
        // the battle music too.
        Assert.Equal("musicLobby", Sounds);
        // Without somebody above level 1 the later check that all start again at level 1 would
        // prove nothing.
        Assert.Contains(room.players, static player => player.level > 1);

        RoomStatic.GetFoods().ForEach(static food => food.Release()); // Nobody grows at once.
        Click("Again");
        World.Run(seconds: 0.2f);
        // The title belongs to the winner of the last round and to nobody else, and it outlasts
        // the start of the next.
        Assert.All(room.players, player => Assert.Equal(player == winner.Player, PartOver(player, "Title").ActiveSelf));
        Assert.Equal((false, 0, 0), (room.status.isBattleEnded, Points, Falls));
        // Who still wears the crown is announced again.
        Assert.Equal(room.players.Any(room.IsDevils), World.Find("News") != null);
        // The first value is false only for a player who is alive and whose figure is active, so
        // this also finds somebody who lives again but stays hidden.
        Assert.All(
            room.players,
            static player =>
                Assert.Equal(
                    (false, player.maxHP, 1),
                    (player.isDead || !player.SceneObject.ActiveSelf, player.curHP, player.level)
                )
        );
        World.Run(seconds: 2f);
        Assert.Contains("musicBattle", Sounds);
        World.Run(seconds: 40f);
        Assert.InRange(Falls, 3, 60);
        Click("Leave");
        World.Run(seconds: 0.2f);
        Assert.NotNull(World.Find("Choice"));
        // A warning or an error anywhere in both rounds fails the test, even if all that could be
        // seen was right.
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Robots_leave_whoever_plays_alone_time_to_look_around()
    {
        Click("Alone");
        World.Run(seconds: 0.2f);
        LVector3[] homes = Positions();
        World.Run(seconds: 2.5f);
        // Compares place by place, so one robot that has moved within these 2.5 seconds is enough
        // to fail.
        Assert.Equal(homes, Positions());
        World.Run(seconds: 12f); // He is in no hurry himself, and no robot takes his place.
        // The expected list has one entry: the own player is without AI, and he is the only one.
        Assert.Equal([RoomStatic.GetSelfPlayer()!], room.players.Where(static player => !player.IsAIOn));
    }

    [Fact]
    public void Nobody_stands_beside_food_when_a_round_begins()
    {
        // Collects from both rounds and is never emptied, so the second check covers the first
        // round again.
        List<int> eaters = [];
        Messenger.AddListener<int, int, int>(MessengerEvents.ON_CREATURE_EAT_FOOD, (eater, _, _) => eaters.Add(eater));
        Click("Alone");
        World.Run(seconds: 2.5f);
        Assert.Empty(eaters);
        // There is food to be eaten, so the empty list doesn't come from an empty field.
        Assert.Equal(8, RoomStatic.GetFoods().Count);
        // Ends the round by hand instead of waiting 40 seconds for it. The next one doesn't begin
        // within the call, hence the wait below.
        room.OnStageEnded();
        World.FindFirst<MeleeStage>()!.PlayAgain();
        WaitUntil(() => !room.status.isBattleEnded);
        World.Run(seconds: 2.5f);
        Assert.Empty(eaters);
    }

    /// <summary>
    /// Makes a new array at each call, in the order of the players, so an earlier result can be
    /// kept and compared with a later one.
    /// </summary>
    private LVector3[] Positions() => [.. room.players.Select(static player => player.transform3D.position)];

    [Fact]
    public void The_crown_is_worth_three_and_a_star_one()
    {
        const int crown = 6;
        Click("Alone");
        World.Run(seconds: 0.2f);
        (Player bearer, Player hunter) = (room.players[1], room.players[2]);
        // The message is enough to crown the bearer; no crown has to lie near him. The last number
        // says what was eaten.
        Messenger.Broadcast(MessengerEvents.ON_CREATURE_EAT_FOOD, bearer.playerID, 1, crown);
        Assert.True(room.IsDevils(bearer));
        Assert.NotNull(World.Find("News"));
        bearer.ChangeHP(-2 * bearer.maxHP, hunter, ChangeStatus.None, null, ignoreDeadState: false, minHP: 0);
        // The fallen fighter's entry keeps who struck him down, and it is the one passed to
        // ChangeHP.
        Assert.Equal(hunter, room.Ranking.Single(fighter => fighter.Player == bearer).Victor?.Player);
        // Three points in the whole room and the hunter first: the crown's worth has gone to him
        // alone, and the bearer has lost it with his fall.
        Assert.Equal((hunter, 3, false), (room.Ranking[0].Player, Points, room.IsDevils(bearer)));
        // The crown isn't destroyed but lies on the ground, and remembers who dropped it.
        Assert.Contains(RoomStatic.GetFoods(EFoodType.Crown), food => food.dropCha == bearer);
        Assert.Null(World.Find("News")); // It named the bearer.

        World.FindFirst<StarShower>()!.Begin();
        World.Run(seconds: 4f);
        // Three points were there before, so 4 means that at least one star was caught. The AI
        // isn't locked here, which is why the upper end is loose.
        Assert.InRange(Points, 4, 12);
    }

    [Fact]
    public void A_winner_who_has_just_fallen_stands_there_whole_and_the_crown_is_announced_in_the_next_round_too()
    {
        const int crown = 6;
        Click("Alone");
        World.Run(seconds: 0.2f);
        // From here on nobody strikes or eats of his own accord, so the ranking follows from the
        // strikes below.
        room.LockAllCharactersAI();
        (Player bearer, Player winner) = (room.players[1], room.players[2]);
        Messenger.Broadcast(MessengerEvents.ON_CREATURE_EAT_FOOD, bearer.playerID, 1, crown);
        Strike(winner, room.players[3]);
        Strike(winner, room.players[4]);
        // The winner must fall so late that he is still down when the round ends.
        WaitUntil(() => room.SecondsLeft == 1);
        // He has struck down two and his victor one, so he stays first in spite of his fall.
        Strike(room.players[5], winner);
        Assert.False(PartOver(winner, "Name").ActiveInHierarchy);
        WaitUntil(() => room.status.isBattleEnded);
        World.Run(seconds: 0.2f);
        Assert.Equal(winner, room.Ranking[0].Player);
        Assert.True(PartOver(winner, "Name").ActiveInHierarchy);
        // The bar is full again, though his HP were gone when the round ended.
        Assert.Equal(1f, PartOver(winner, "HP").GetComponent<ProgressBar>()!.Value);
        // The news is hidden between the rounds, but the bearer keeps the crown, so it has to be
        // announced once more below.
        Assert.Null(World.Find("News"));

        World.FindFirst<MeleeStage>()!.PlayAgain();
        WaitUntil(() => !room.status.isBattleEnded);
        World.Run(seconds: 0.2f);
        Assert.True(room.IsDevils(bearer));
        Assert.NotNull(World.Find("News"));
    }

    [Fact]
    public void Whoever_stands_where_the_winner_cheers_moves_aside_but_not_into_others()
    {
        Click("Alone");
        World.Run(seconds: 0.2f);
        room.LockAllCharactersAI();
        Player winner = room.players[2];
        Strike(winner, room.players[4]);
        Strike(winner, room.players[5]);
        WaitUntil(() => room.SecondsLeft == 1);
        Strike(room.players[6], winner); // He gets up where he began.
        // The places are looked up by playerID, not by the index in room.players.
        LVector3 stage = room.playersBornPoints[winner.playerID];
        // One stands right on the winner's place, one 0.3 beside it and one 1.2 away, where
        // somebody who makes room could run into him.
        room.players[0].moveAgent!.Teleport(stage);
        room.players[1].moveAgent!.Teleport(stage + new LVector3(0.3f, 0, 0));
        room.players[3].moveAgent!.Teleport(stage + new LVector3(1.2f, 0, 0));
        WaitUntil(() => room.status.isBattleEnded);
        Assert.Equal(stage, winner.transform3D.position);
        // The first four are the three who were moved here and the winner, who has index 2.
        Player[] group = room.players[..4];
        // Tests each of the four against the other three, in both directions, because the radius
        // is that of the one in the middle.
        Assert.All(
            group,
            player =>
                Assert.DoesNotContain(
                    group,
                    other =>
                        other != player
                        && Targeting.IsCharacterInRadius(other, player.transform3D.position, player.bodyLRadius)
                )
        );
    }

    /// <summary>
    /// Twice the full HP fells anybody at one blow, whatever his level. The two may stand anywhere,
    /// and the fall counts for the victor, who is passed on as its cause.
    /// </summary>
    private static void Strike(Player victor, Player fallen) =>
        fallen.ChangeHP(-2 * fallen.maxHP, victor, ChangeStatus.None, null, ignoreDeadState: false, minHP: 0);

    [Fact]
    public void Who_comes_and_goes_has_his_own_name_over_the_figure_that_he_plays()
    {
        Click("Alone");
        World.Run(seconds: 0.2f);
        (string Name, Color Color) robot = NameOver(room.players[4]);
        // The ranking holds a key for the robot's name, which has to be translated before it can
        // be compared with the label.
        Assert.Equal(World.Localization.Get(room.Ranking.Single(IsFifth).Name), robot.Name);

        // Keys are player IDs: 5 is players[4]. The name looks like markup and like a key for
        // translation at once, and must appear exactly as it was given.
        room.Introduce(new Dictionary<int, string> { [5] = "[b]NAME_ASH" });
        World.Step();
        Assert.Equal("[b]NAME_ASH", NameOver(room.players[4]).Name);
        Assert.NotEqual(robot.Color, NameOver(room.players[4]).Color);
        // Each call states everybody who is present, so an empty list takes the person away and
        // brings back the robot's name and colour.
        room.Introduce(new Dictionary<int, string>());
        World.Step();
        Assert.Equal(robot, NameOver(room.players[4]));

        bool IsFifth(MeleeFighter fighter) => fighter.Player == room.players[4];
    }

    [Fact]
    public void Whoever_eats_enough_rises_a_level_and_keeps_name_and_share_of_HP()
    {
        const int berries = 1;
        const int crown = 6;
        Click("Alone");
        World.Run(seconds: 0.2f);
        (Player mage, Player knight) = (room.players[1], room.players[3]);
        room.Introduce(new Dictionary<int, string> { [knight.playerID] = "Ada" });
        (int maxHP, int attack) = (knight.maxHP, knight.attack);
        // Half the HP, so that the share can be told from full HP after the rise.
        knight.curHP = maxHP / 2;
        Eat(knight, crown, berries, berries);
        // Two helpings of berries fill 20 of 30, so each brings the knight 10 and the crown
        // nothing.
        Assert.Equal((1, 20f / 30f), (knight.level, ExpOf(knight)));
        // The third helping makes 30 of 30: the level rises and the bar begins again at zero.
        Eat(knight, berries);
        Assert.Equal((2, 0f), (knight.level, ExpOf(knight)));
        Assert.True(knight.maxHP > maxHP && knight.attack > attack);
        // The share is kept, not the number: if the maximum rose from 1000 to 1100, 500 HP would
        // have to become 550.
        Assert.Equal(knight.maxHP / 2, knight.curHP);

        Eat(mage, berries); // Ranged heroes reach less food, and learn more from it.
        // One helping brings the mage 20, twice as much as the knight.
        Assert.Equal((1, 20f / 30f), (mage.level, ExpOf(mage)));

        World.Step();
        Assert.Equal("Ada", NameOver(knight).Name);

        // Sends one message for each food, in the given order, without any food on the field.
        static void Eat(Player eater, params int[] foods)
        {
            foreach (int food in foods)
                Messenger.Broadcast(MessengerEvents.ON_CREATURE_EAT_FOOD, eater.playerID, 1, food);
        }
    }

    [Fact]
    public void Coming_close_reveals_who_hides_in_tall_grass()
    {
        Click("Alone");
        World.Run(seconds: 0.2f);
        room.LockAllCharactersAI();
        (Player self, Player other) = (RoomStatic.GetSelfPlayer()!, room.players[5]);
        LVector3 grass = World.Find("Grass 2")!.GetComponent<KvTransform>()!.position;
        Put(other, grass);
        Put(self, LVector3.zero);
        // Gives him effects that can be seen, so that the test can tell whether they vanish
        // together with him.
        other.AddStatusEffect("Shield", other.SceneObject);
        World.Run(seconds: 0.1f);
        Assert.Equal((true, 0), (other.IsGone, EffectsOnOther()));
        Put(self, grass + new LVector3(-3, 0, 0));
        // He still stands in the grass; only the distance of 3 has revealed him, and his two
        // effects with him.
        Assert.Equal((true, false, 2), (other.IsInCloakGrass(), other.IsGone, EffectsOnOther()));
        Put(self, LVector3.zero);
        Assert.Equal((true, 0), (other.IsGone, EffectsOnOther()));

        Put(self, grass + new LVector3(-3, 0, 0));
        // Self falls while he stands close. Once his figure is gone he reveals nobody any more.
        self.ChangeHP(-2 * self.maxHP, other, ChangeStatus.None, null, ignoreDeadState: false, minHP: 0);
        WaitUntil(() => !self.SceneObject.ActiveSelf);
        World.Run(seconds: 0.1f);
        Assert.True(other.IsGone);
        WaitUntil(() => !self.isDead);
        // Self is alive again but far away, so his return alone must not reveal the other.
        Put(self, LVector3.zero);
        Assert.True(other.IsGone);

        // The bubble around him, and the picture above his head.
        int EffectsOnOther() =>
            World
                .FindAll<EffectSequencer>()
                .Count(effect =>
                    effect.SceneObject.Name.Contains("Shield", StringComparison.Ordinal)
                    && (effect.Transform.Position - other.Transform.Position).ClearY().Magnitude < 1f
                );

        // The steps after the teleport are needed: whether somebody is hidden is worked out as the
        // world runs, not at the moment he is moved.
        void Put(Player player, LVector3 place)
        {
            player.moveAgent!.Teleport(place);
            World.Run(seconds: 0.3f);
        }
    }

    [Fact]
    public void The_winner_is_seen_in_tall_grass_until_the_next_round()
    {
        Click("Alone");
        World.Run(seconds: 0.2f);
        room.LockAllCharactersAI();
        Player winner = room.players[5];
        Player loser = room.players[6];
        // One strike is enough to put the winner first, as the AI is locked and nobody else
        // scores.
        Strike(winner, loser);
        Hide();
        Assert.Equal((winner, true), (room.Ranking[0].Player, winner.IsGone));
        // The end of the round reveals him where he stands; he doesn't have to leave the grass for
        // it.
        room.OnStageEnded();
        World.Run(seconds: 1f);
        Assert.Equal((true, false), (winner.IsInCloakGrass(), winner.IsGone));
        World.FindFirst<MeleeStage>()!.PlayAgain();
        WaitUntil(() => !room.status.isBattleEnded);
        // Puts him into the grass again instead of counting on his place at the start of the new
        // round.
        Hide();
        Assert.True(winner.IsGone);

        void Hide()
        {
            winner.moveAgent!.Teleport(World.Find("Grass 2")!.GetComponent<KvTransform>()!.position);
            World.Run(seconds: 0.3f);
        }
    }

    [Fact]
    public void Whoever_has_fallen_watches_the_others()
    {
        Click("Alone");
        World.Run(seconds: 0.2f);
        room.LockAllCharactersAI();
        Player self = RoomStatic.GetSelfPlayer()!;
        Fell(self);
        Assert.NotNull(World.Find($"Where {self.playerData.name} fell"));
        // Read once and kept, because Watched asks the camera anew each time and would already
        // give the next one after this player's fall.
        Player first = Watched;
        Assert.NotEqual(self, first);
        Fell(first);
        // The camera must go on to a third player, neither stay with the fallen nor return to the
        // own player, who is still down.
        Assert.False(Watched == first || Watched == self);
        Player second = Watched;
        second.moveAgent!.Teleport(World.Find("Grass 2")!.GetComponent<KvTransform>()!.position);
        World.Run(seconds: 0.2f);
        // Whoever vanishes in the grass is left as well, so watching doesn't betray him.
        Assert.Equal((true, false), (second.IsGone, Watched == second));
        WaitUntil(() => !self.isDead);
        Assert.Equal(self, Watched);
        Fell(second);
        // Self is alive, so the fall of somebody whom he watched before no longer moves the
        // camera.
        Assert.Equal(self, Watched);

        // Unlike Strike it names no victor, so nobody is credited with the fall.
        static void Fell(Player player) =>
            player.ChangeHP(-2 * player.maxHP, null, ChangeStatus.None, null, ignoreDeadState: false, minHP: 0);
    }

    [Fact]
    public void A_rune_leaves_food_behind_and_shows_its_owner_how_long_it_lasts()
    {
        Click("Alone");
        World.Run(seconds: 0.2f);
        room.LockAllCharactersAI();
        Player self = RoomStatic.GetSelfPlayer()!;
        Capture(room.players[5]);
        // Somebody else has the rune, so the own player gets no bar.
        Assert.False(Bar.ActiveSelf);
        Capture(self);
        Assert.InRange(Bar.GetComponent<ProgressBar>()!.Value, 0.9f, 1f);
        World.Run(seconds: 3f);
        Assert.InRange(Bar.GetComponent<ProgressBar>()!.Value, 0.7f, 0.85f);
        // The bar has to go with the status itself, not only when its time has run out.
        self.statusController!.RemoveAllStatuses();
        World.Run(seconds: 0.1f);
        Assert.False(Bar.ActiveSelf);

        static bool IsNear(Food food, Player player) =>
            (food.transform3D.position - player.transform3D.position).magnitude < 3;

        // Takes the first rune on the field, so one must be there at each call. Standing on it is
        // enough; the wait ends when it has left the list of foods. Only dropped food within 3
        // counts, not what lay there before.
        void Capture(Player player)
        {
            Food rune = RoomStatic.GetFoods(EFoodType.FoodRune)[0];
            player.moveAgent!.Teleport(rune.transform3D.position);
            WaitUntil(() => !RoomStatic.GetFoods().Contains(rune));
            World.Run(seconds: 0.1f);
            Assert.Equal(2, RoomStatic.GetFoods().Count(food => food.isDropItem && IsNear(food, player)));
        }
    }

    [Fact]
    public void Who_is_capturing_a_rune_when_the_round_ends_does_not_get_it()
    {
        Click("Alone");
        World.Run(seconds: 0.2f);
        room.LockAllCharactersAI();
        Food rune = RoomStatic.GetFoods(EFoodType.FoodRune)[0];
        RoomStatic.GetSelfPlayer()!.moveAgent!.Teleport(rune.transform3D.position);
        // One second is enough to begin the capture but not to finish it, as the active ring and
        // the rune that is still there show.
        World.Run(seconds: 1f);
        SceneObject ring = rune.SceneObject.FindDescendant("PickRange")!;
        Assert.True(ring.ActiveSelf);
        room.OnStageEnded();
        // The player goes on standing on the rune, so time enough passes to show that the capture
        // has stopped.
        World.Run(seconds: 3f);
        Assert.Equal((true, false), (RoomStatic.GetFoods().Contains(rune), ring.ActiveSelf));
    }

    /// <summary>
    /// Asks the camera what it follows, so the tests see what the player would see.
    /// </summary>
    private static Player Watched => GameMainCamera.Instance.followTarget!.GetComponent<Player>()!;

    private SceneObject Bar => World.FindFirst<BattleUI>()!.progressBar!;

    /// <summary>
    /// Returns the colour too, because persons and robots differ in it.
    /// </summary>
    private (string Name, Color Color) NameOver(Player player)
    {
        Label name = PartOver(player, "Name").GetComponent<Label>()!;
        return (name.PlainText, name.Color);
    }

    /// <summary>
    /// The share of the bar that is filled, from 0 to 1, so 20 of 30 reads as 20f / 30f.
    /// </summary>
    private float ExpOf(Player player) => PartOver(player, "Exp").GetComponent<Sprite>()!.FillAmount;

    /// <summary>
    /// What hangs over a head isn't a child of the figure but follows a target inside it, so the
    /// right one is found by that target. Inactive ones are included, as the name of a fallen
    /// player is hidden. Single fails if a player has none or two.
    /// </summary>
    private SceneObject PartOver(Player player, string part) =>
        World
            .FindAll<CharacterHeadInfo>(includeInactive: true)
            .Single(info => info.GetComponent<UIFollowTarget>()?.target?.IsChildOf(player.Transform) == true)
            .SceneObject.FindDescendant(part)!;

    [Fact]
    public void No_robot_uses_up_the_skills_of_a_person_who_is_just_arriving()
    {
        using var server = new RelayServer();
        Battle battle = Join(server);
        Until(() => LockstepManager.Instance!.frameID > 5, server, battle);
        // Taken after a few frames, when everybody stands at his start. Until frame 50 nobody may
        // move, by frame 100 somebody must have.
        LVector3[] homes = Positions();
        Until(() => LockstepManager.Instance!.frameID > 50, server, battle);
        Assert.Equal(homes, Positions());
        Until(() => LockstepManager.Instance!.frameID > 100, server, battle);
        Assert.NotEqual(homes, Positions()); // Nobody else comes, so robots play.
    }

    [Fact]
    public void The_player_reads_that_a_robot_plays_for_him_as_long_as_he_can_take_over()
    {
        using var server = new RelayServer();
        Battle battle = Join(server);
        Player self = RoomStatic.GetSelfPlayer()!;
        self.SetInvincibleStatusMaskAlways(InvincibleStatusMask.Invincible); // The fallen read something else.
        SceneObject note = World.FindFirst<MeleeBoard>()!.robot!;
        // The test presses no key after joining, so a robot takes over and the note appears by
        // itself.
        Until(() => note.ActiveInHierarchy, server, battle);

        room.OnStageEnded();
        World.FindFirst<MeleeStage>()!.PlayAgain();
        Until(() => !room.status.isBattleEnded, server, battle);
        // Counts from the start of the new round, because frameID isn't assumed to begin at zero
        // again.
        int start = LockstepManager.Instance!.frameID;
        Until(() => LockstepManager.Instance!.frameID > start + 100, server, battle);
        Assert.False(note.ActiveInHierarchy); // Whoever wants another round is here.
        // Wanting another round counts as presence only for a while; without a key the robot
        // returns.
        Until(() => note.ActiveInHierarchy, server, battle);

        // Cuts the connection from the server's side. The note must go, since nothing can be taken
        // over now, and come back without any help from the test.
        server.Sessions[0].Kick();
        Until(() => !note.ActiveInHierarchy, server, battle);
        Assert.NotNull(World.Find("Lost"));
        Until(() => note.ActiveInHierarchy, server, battle);
        // A single key is enough to take the figure back from the robot.
        self.InputManager.OnBattleKey(BattleKeyType.Attack, BattleKeyState.KeyDown);
        Until(() => !note.ActiveInHierarchy, server, battle);
        Assert.False(self.IsAIOn);
    }

    /// <summary>
    /// The address must be set before the click that uses it. Fails after a while if the guest
    /// never connects.
    /// </summary>
    private Battle Join(RelayServer server)
    {
        var battle = new Battle(server, playerCount: 1);
        World.FindFirst<MeleeStage>()!.address = $"127.0.0.1:{server.Port}";
        Click("Together");
        Until(() => World.FindFirst<RelayGuest>() is { IsConnected: true }, server, battle);
        // Makes the first frame by hand: Until adds further ones only once FrameCount is above
        // zero, so none are made before the guest is there.
        battle.MakeFrame();
        return battle;
    }

    [Fact]
    public void Without_a_relay_the_player_hears_so_and_may_play_alone()
    {
        MeleeStage stage = World.FindFirst<MeleeStage>()!;
        stage.address = "127.0.0.1:1";
        Click("Together");
        Label notice = stage.notice!;
        // The notice names the address, so the player can see where nobody answered.
        WaitUntil(() => notice.Text == World.Localization.Get("MELEE_NOBODY", "127.0.0.1:1"));
        Click("Alone");
        World.Run(seconds: 1f);
        Assert.Equal(("", true), (notice.Text, LockstepManager.Instance!.isLocalPlaying));
        // About one second of frames: the local game counts from the click on "Alone" and has
        // taken nothing over from the failed attempt.
        Assert.InRange(LockstepManager.Instance.frameID, 10, 25);
    }

    [Fact]
    public void Who_comes_late_sees_and_hears_nothing_of_the_past_and_leaves_the_others_their_results()
    {
        // 800 frames for a round of 40 seconds, so 20 a second.
        const int framesOfRound = 800;
        using var server = new RelayServer();
        var battle = new Battle(server, playerCount: 2);
        var address = $"127.0.0.1:{server.Port}";
        // Somebody has to enter first, so that the relay has a game that a latecomer can join. He
        // leaves again before the frames are made.
        RelayGuest first = new SceneObject("First").AddComponent<RelayGuest>();
        (first.address, first.game, first.places) = (address, "Melee", room.players.Length);
        Until(() => first.IsConnected);
        first.SceneObject.Destroy();
        // 40 frames beyond the round, so its end also lies in the past that has to be caught up
        // with.
        while (battle.FrameCount < framesOfRound + 40)
            battle.MakeFrame();

        World.FindFirst<MeleeStage>()!.address = address;
        Click("Together");
        World.Run(seconds: 0.1f); // The button's sound is over.
        SceneObject cloth = World.FindFirst<CatchUpCurtain>()!.cloth!;
        Until(() => LockstepManager.IsCatchingUp);
        Until(() => cloth.ActiveSelf);
        float progress = 0f;
        // The checks stand inside the condition, so they are made again after each step of the
        // catching up, not just once at its end.
        Until(() =>
        {
            // Music may play; once its names are taken away, nothing must remain.
            Assert.Equal("", Sounds.Replace("musicBattle", "").Replace("musicLobby", "").Trim());
            Assert.DoesNotContain(World.FindAll<Floatix>(), static texts => texts.isVisible);
            Assert.All(World.FindAll<EffectSequencer>(), static effect => Assert.True(effect.Lasts));
            Assert.Null(World.Find("News"));
            float before = progress;
            progress = cloth.GetComponentInChildren<ProgressBar>()!.Value;
            // The bar may rest or grow but never fall back, so the lower bound is its last value.
            Assert.InRange(progress, before, 1f);
            return !LockstepManager.IsCatchingUp;
        });
        // The past was silent and unseen, but it was played all the same, so its falls are
        // counted.
        Assert.InRange(Falls, 3, 60);
        int frame = LockstepManager.Instance!.frameID;
        Until(() => LockstepManager.Instance.frameID > frame + 60);
        Assert.Equal((false, true), (cloth.ActiveSelf, room.status.isBattleEnded));
        // He hasn't fought, even if he has got the winner's place.
        Assert.StartsWith(
            World.Localization.Get(room.Ranking[0].Name),
            World.Find("Winner")!.GetComponent<Label>()!.Text
        );
        Assert.Equal("", World.Find("Result")!.GetComponent<Label>()!.Text);

        // The world isn't stepped in this loop, so 1000 frames pile up and the curtain has to come
        // down a second time.
        for (int i = 0; i < 1000; i++) // Now the client stands still for a while, but stays connected.
            battle.MakeFrame();
        Until(() => cloth.ActiveSelf);
        Until(() => !cloth.ActiveSelf);
        Assert.False(LockstepManager.IsCatchingUp);

        // The relay doesn't wait for a latecomer.
        void Until(Func<bool> condition) => this.Until(condition, server, battle, battle.MakeFrame);
    }

    [Fact]
    public void The_results_name_those_who_fought_until_the_next_round_whoever_comes_or_goes()
    {
        using var net = new TestNet(World);
        Battle battle = Join(net.Server);
        // Place 5 is players[4], the one whose name is read below.
        KorlinkClient ada = Come("Ada", 5);
        Until(() => NameOver(room.players[4]).Name == "Ada");
        int frame = LockstepManager.Instance!.frameID;
        Until(() => LockstepManager.Instance.frameID > frame + 40); // The key that announces the player has come.
        // Gives Ada the only fall of the round, so she is its winner.
        room.players[3].ChangeHP(-9999, room.players[4], ChangeStatus.None, null, ignoreDeadState: false, minHP: 0);
        room.OnStageEnded();
        Until(() => World.Find("Winner") != null);
        string[] results = Results();
        Assert.Equal("Ada wins!", results[0]);

        ada.disconnect();
        KorlinkClient bert = Come("Bert", 5);
        // Makes sure that the client already knows of Bert. Otherwise the unchanged results would
        // only show that the news hadn't arrived.
        Until(() => World.FindFirst<RelayGuest>()!.People.GetValueOrDefault(5) == "Bert");
        Assert.Equal(results, Results());
        World.FindFirst<MeleeStage>()!.PlayAgain();
        Until(() => !room.status.isBattleEnded);
        Until(() => NameOver(room.players[4]).Name == "Bert");
        bert.disconnect();
        // With nobody at the place the robot's own name is back.
        Until(() => NameOver(room.players[4]).Name == "Enno");

        void Until(Func<bool> condition) => this.Until(condition, net.Server, battle, battle.MakeFrame);

        // Takes the names over all the heads too, so a single changed label makes two results
        // differ.
        string[] Results() =>
            [
                World.Find("Winner")!.GetComponent<Label>()!.PlainText,
                World.Find("Result")!.GetComponent<Label>()!.PlainText,
                .. room.players.Select(player => NameOver(player).Name),
            ];

        // Lets a bare network client enter the game, without a second world. It returns only when
        // the server has answered, so the caller can count on the place.
        KorlinkClient Come(string name, int place)
        {
            KorlinkClient client = net.Connect();
            bool isIn = false;
            // The digest is made from the same assets that the world uses, and the number of
            // players is that of the room. The place is wished for as a list with one entry.
            var wish = new JsonObject
            {
                ["game"] = "Melee",
                ["content"] = SharedContent.MakeDigest(World.Assets),
                ["name"] = name,
                ["playerCount"] = room.players.Length,
                ["places"] = new JsonArray([place]),
            };
            net.Manager.Request(client, RelayProtocol.EnterRoute, wish, (_, _) => isIn = true);
            Until(() => isIn);
            return client;
        }
    }

    /// <summary>Lets the relay make frames meanwhile, from the first player on.</summary>
    private void Until(Func<bool> condition, RelayServer server, Battle battle) =>
        Until(condition, server, battle, battle.MakeFrameInTime);

    /// <summary>
    /// Turns server and world together until the condition holds. Neither moves by itself, so
    /// waiting for one alone would never end. The caller chooses how frames are made.
    /// </summary>
    private void Until(Func<bool> condition, RelayServer server, Battle battle, Action makeFrame)
    {
        int pictures = 0;
        Patience.Until(
            condition,
            () =>
            {
                // Counts pictures only after the first frame. With 60 pictures a second, every
                // third one makes 20 frames a second.
                if (battle.FrameCount > 0 && ++pictures % 3 == 0)
                    makeFrame();
                server.Update();
                World.Step(1f / 60f);
                // The network needs real time, which the simulated steps don't give it.
                Thread.Sleep(1);
            }
        );
    }
}
