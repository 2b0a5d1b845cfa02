/*
 * Checks how keys are spread over servers by hashing onto a ring, directly and through the static
 * server list in Const.
 */
using KetamaHash.Utils;

public class ServerChoiceTests
{
    [Fact]
    public void A_server_that_goes_takes_only_its_own_keys_along()
    {
        string[] servers = [.. Enumerable.Range(1, 10).Select(i => $"10.0.0.{i}")];
        var all = new KetamaNodeLocator(servers, 160);
        var fewer = new KetamaNodeLocator(servers[1..], 160);
        string[] keys = [.. Enumerable.Range(0, 2000).Select(i => $"player{i}")];
        foreach (IGrouping<string, string> group in keys.GroupBy(all.GetPrimary))
        {
            // 2000 keys on ten servers make 200 each on average; the range allows for uneven
            // shares.
            Assert.InRange(group.Count(), 100, 350);
            if (group.Key != servers[0])
                Assert.All(group, key => Assert.Equal(group.Key, fewer.GetPrimary(key)));
        }
        // Past the last point the ring begins again, so both ends lead to the same server.
        Assert.Equal(all.GetNodeForKey(0), all.GetNodeForKey(uint.MaxValue));
    }

    [Fact]
    public void Scripts_choose_from_the_channels_list()
    {
        JsonObject before = Const.serverConfig;
        Const.serverConfig = (JsonObject)JsonText.Parse("""{"serverList":[{"ip":"10.0.0.1"},{"ip":"10.0.0.2"}]}""")!;
        // Joins the last digit of each chosen address, so a goes to 10.0.0.2.
        Assert.Equal("221211", string.Concat("abcdef".Select(key => KetamaHashHelper.GetServerIP($"{key}")[^1])));
        Const.serverConfig = before;
    }
}
