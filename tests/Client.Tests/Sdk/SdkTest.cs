using Engine;

/// <summary>A test of a build with a publisher that answers at the test's word.</summary>
public abstract class SdkTest : ScriptTest
{
    private readonly IPublisher usual = ZmSDKManager.Instance.Publisher;

    protected FakePublisher Publisher { get; } = new();

    protected SdkTest()
    {
        ZmSDKManager.Instance.Publisher = Publisher;
        GameConfig.sdkID = SDKID.Zm_ANDROID;
        Run("heard = {} function hear(answer) heard[#heard + 1] = answer end");
    }

    public override void Dispose()
    {
        ZmSDKManager.Instance.Publisher = usual;
        GameConfig.sdkID = SDKID.ORIGINAL;
        base.Dispose();
    }

    /// <summary>What the script's function "hear" was told, and forgets.</summary>
    protected string Heard()
    {
        string all = Get<string>("table.concat(heard, ' ')")!;
        Run("heard = {}");
        return all;
    }

    /// <summary>As the publisher's services do.</summary>
    protected static void OnOtherThread(Action work) => Task.Run(work).Wait();
}
