using Engine;

/// <summary>What a relay may say to somebody who looks for a place.</summary>
public sealed class RelayGuestTests : WorldTest
{
    [Theory]
    [InlineData(1, 2, true)]
    [InlineData(1, int.MaxValue, false)]
    [InlineData(3, 2, false)]
    [InlineData(0, 0, false)]
    public void Only_a_place_that_a_battle_can_have_is_taken(int playerID, int playerCount, bool isTaken)
    {
        using var net = new TestNet(World);
        bool hasAnswered = false;
        net.Server.Requests["replicator.replicationHandler.enterBattle"] = (_, _) =>
        {
            hasAnswered = true;
            return new()
            {
                ["code"] = 200,
                ["battle"] = 1,
                ["clientGuid"] = 5,
                ["playerID"] = playerID,
                ["playerCount"] = playerCount,
            };
        };
        RelayGuest guest = new SceneObject("Guest").AddComponent<RelayGuest>();
        guest.address = $"127.0.0.1:{net.Server.Port}";
        net.Until(() => hasAnswered && (guest.IsConnected || Logged.Exists(entry => entry.Text.Contains("can't be"))));
        Assert.Equal((isTaken, isTaken ? playerCount : 0), (guest.IsConnected, guest.PlayerCount));
    }
}
