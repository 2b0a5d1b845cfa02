/*
 * Checks how a room's roster finds, orders, counts and locks its characters. The constructor makes
 * a QuietRoom, Join puts a character on a scene object of its own and adds it to that room, and
 * the tests then ask mostly through the static RoomStatic. Those static questions are answered
 * from the room that exists at the moment, so the room has to be made before anybody joins, and
 * destroying it empties the answers.
 */
using Engine;
using Lockstep;

public class RosterTests : WorldTest
{
    private readonly QuietRoom room;

    public RosterTests() => room = QuietRoom.Make();

    /// <summary>
    /// The ids are set before AddCharacter, so the room meets the character with them. A playerID
    /// counts only for a Player; for other kinds it is ignored.
    /// </summary>
    private T Join<T>(string name, int networkID = 0, int playerID = 0)
        where T : Character, new()
    {
        T character = new SceneObject(name).AddComponent<T>();
        character.networkID = networkID;
        if (character is Player player)
            player.playerData.playerID = playerID;
        room.AddCharacter(character);
        return character;
    }

    [Fact]
    public void Somebody_is_found_by_name_player_and_the_network_id_of_the_moment()
    {
        Player self = Join<Player>("Self", playerID: 1);
        Monster monster = Join<Monster>("Wolf");
        monster.networkID = 7; // It gets its id only after it has joined.

        Assert.Same(self, RoomStatic.GetSelfPlayer());
        Assert.Same(self, RoomStatic.GetPlayer(1));
        Assert.Same(monster, RoomStatic.GetCharacter("Wolf"));
        Assert.Same(monster, RoomStatic.GetFightableCharacterByNetworkID(7));
        // Self still has network id 0, yet asking for 0 finds nobody: 0 means that no id has been
        // given.
        Assert.Null(RoomStatic.GetCharacterByNetworkID(0));
        Assert.Null(RoomStatic.GetPlayer(2));
    }

    [Fact]
    public void The_first_of_a_name_stays_and_whoever_is_destroyed_leaves_his_place()
    {
        Monster first = Join<Monster>("Wolf", 1);
        Monster second = Join<Monster>("Wolf", 2);
        // Assert.Single also proves that the first Wolf joined without a message.
        Assert.Equal("Duplicated character registration for [Wolf]", Assert.Single(Logged).Text);
        // The second Wolf never got the place, so removing him must not take the first one out
        // with the shared name.
        RoomStatic.RemoveCharacter(second);
        Assert.Equal([first], RoomStatic.GetFightableCharacters());

        // He joined as "Wolf" and leaves as "Old wolf". A removal that went by the present name
        // would keep "Wolf" taken, and the second one could not join below.
        first.SceneObject.Name = "Old wolf";
        first.Destroy();
        RoomClock.End(); // After a fight, errors of listeners reach the broadcaster.
        Messenger.AddListener<int>(
            MessengerEvents.ON_REMOVE_CHARACTER,
            static _ => throw new InvalidOperationException("deaf")
        );
        // The listener throws, so the test goes on only if no exception comes out of this call.
        // The place must be free afterwards all the same.
        RoomStatic.RemoveCharacter(first);
        room.AddCharacter(second);
        Assert.Equal([second], RoomStatic.GetFightableCharacters());
    }

    [Fact]
    public void People_robots_and_monsters_in_a_players_body_are_told_apart()
    {
        Player person = Join<Player>("Person", playerID: 3);
        Player robot = Join<Player>("Robot", playerID: 4);
        Player monster = Join<Player>("Monster", playerID: 5);
        robot.playerData.isRobot = true;
        monster.playerData.isMonster = true;

        Assert.Equal([person, robot], RoomStatic.GetRealPlayers());
        // A robot is listed among the real players but not counted as one: the list has two
        // entries, the count is 1. The index is the place in that list, so player 4 is at 1, and
        // player 5, who is a monster, gets -1.
        Assert.Equal(1, room.Roster.GetRealPlayerCount());
        Assert.Equal((1, -1), (RoomStatic.GetPlayerIndex(4), RoomStatic.GetPlayerIndex(5)));
    }

    [Fact]
    public void The_simulation_walks_by_network_id_and_equal_ids_by_their_coming()
    {
        // The ids 7, 3, 7, 5 must become 3, 5, 7, 7, which is B, A, C, D. C stays before D because
        // it joined earlier, so the sort has to be stable; sorting by name would put A first.
        Monster[] came = [Join<Monster>("C", 7), Join<Monster>("B", 3), Join<Monster>("D", 7), Join<Monster>("A", 5)];
        room.SortSimulation();
        Assert.Equal([came[1], came[3], came[0], came[2]], RoomStatic.GetFightableCharacters());
    }

    [Fact]
    public void Nobody_thinks_before_the_last_lock_is_gone()
    {
        Monster early = Join<Monster>("Early");
        RoomStatic.LockAllCharactersAI();
        RoomStatic.LockAllCharactersAI();
        // Late joins while two locks are in force and must be locked as well. One unlock leaves
        // one lock, so both still wait.
        Monster late = Join<Monster>("Late");
        RoomStatic.UnlockAllCharactersAI();
        Assert.True(early.locked && late.locked);
        RoomStatic.UnlockAllCharactersAI();
        Assert.False(early.locked || late.locked);

        // This unlock has no lock to match. If it were counted as -1, the next lock would only
        // lead back to 0 and Early would go on thinking.
        RoomStatic.UnlockAllCharactersAI();
        RoomStatic.LockAllCharactersAI();
        Assert.True(early.locked);
    }

    [Fact]
    public void Without_a_room_there_is_nobody()
    {
        Join<Player>("Self", playerID: 1);
        room.SceneObject.Destroy();
        Assert.Null(RoomStatic.GetSelfPlayer());
        Assert.Empty(RoomStatic.GetFightableCharacters());
        Assert.Empty(RoomStatic.GetFoods());
        Assert.False(RoomStatic.IsInBattleRoom());
    }
}
