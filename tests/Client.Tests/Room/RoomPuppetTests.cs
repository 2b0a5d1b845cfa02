/*
 * Tests puppets that the server approves for a player, and Room.CheckPuppets, which effects use to
 * count them. Approve hands an approval to the Lua CharacterHelper and places the puppet at x = 3,
 * while the owner stands at the origin. Check asks with a radius of 3.5, so the puppets are within
 * reach until the owner moves away.
 */
using Engine;

/// <summary>Puppets that appear once the server has approved them, and effects that count them.</summary>
public class RoomPuppetTests : RoomTest
{
    private readonly Player owner;

    public RoomPuppetTests()
        : base("")
    {
        AddTemplate(
            "Imp",
            "\"Puppet\": {}, \"KvCharacterMoveAgent\": {}, \"KvColliderProxy\": { \"allColliderInfos\": [{ \"radius\": 1 }] }"
        );
        // Puppet 5 uses "Wolf", which RoomTest sets up as a Monster without a Puppet component. It
        // serves as the failing case.
        Run("PuppetDataManager.Init { { puppetID = 4, prefab = 'Imp' }, { puppetID = 5, prefab = 'Wolf' } }");
        owner = Join(1, networkID: 1);
        owner.faction = 1;
    }

    private void Approve(int networkID, string more = "puppetID = 4") =>
        Run(
            $"CharacterHelper.ReceivePuppetRequest {{ ownerNetworkID = 1, puppetNetworkID = {networkID}, posX = 3, {more} }}"
        );

    private bool Check(FightableCharacter around, int[] ids, CheckOption option, PuppetFactionType faction = 0) =>
        Room.CheckPuppets(
            new()
            {
                puppetIDs = ids,
                checkType = option,
                checkRadius = 3.5f,
                faction = faction,
            },
            around
        );

    [Fact]
    public void An_approved_puppet_follows_its_owner_into_the_fight()
    {
        List<bool> told = [];
        // Checks inside the event, so the puppet must already be in the room and counted when its
        // owner is told. The list has one entry at the end because the failed approval of 51
        // raises no event.
        owner.onReceivePuppetGenerated += () => told.Add(Check(owner, [4], CheckOption.All, PuppetFactionType.Myself));
        Player enemy = Join(2, networkID: 2);
        Approve(50, "puppetID = 4, isGhost = 1, targetNetworkID = 2");
        var puppet = (Puppet)RoomStatic.GetFightableCharacterByNetworkID(50)!;
        Assert.Equal((owner, 1, enemy), (puppet.owner, puppet.faction, puppet.lockedOpponent));
        Assert.Equal((3f, false), (puppet.transform3D.position.x.ToFloat(), puppet.moveAgent!.gravityEnabled));

        Approve(51, "puppetID = 5"); // Not a puppet.
        Assert.Contains(Messages, text => text.StartsWith("Component [Puppet] is required for [Wolf"));
        // The failed puppet must not stay behind in the room under its network ID.
        Assert.Null(RoomStatic.GetCharacterByNetworkID(51));
        Assert.Equal([true], told);
    }

    [Fact]
    public void Puppets_count_whatever_their_kinds()
    {
        Assert.False(Check(owner, [], CheckOption.Any));
        Approve(50);
        Assert.True(Check(owner, [], CheckOption.Any, PuppetFactionType.Myself));
        Assert.False(Check(owner, [4, 7], CheckOption.All));
        Approve(51);
        // All compares numbers here: one puppet of kind 4 is too few for the two IDs [4, 7], two
        // of kind 4 are enough though none is of kind 7. Any does look at the kind, so [7] alone
        // fails.
        Assert.True(Check(owner, [4, 7], CheckOption.All));
        Assert.False(Check(owner, [7], CheckOption.Any));
        Assert.False(Check(owner, [], CheckOption.Any, PuppetFactionType.Opponent));
        // Moves the owner from 3 to 4 away from the puppets, beyond the radius of 3.5.
        owner.transform3D.position = new(-1, 0, 0);
        Assert.False(Check(owner, [], CheckOption.Any));
    }
}
