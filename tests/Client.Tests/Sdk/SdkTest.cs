using Engine;

/// <summary>A test of a build with a publisher, whose answers the test triggers.</summary>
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

    /// <summary>Returns what the script function "hear" has received, and clears it.</summary>
    protected string Heard()
    {
        string all = Get<string>("table.concat(heard, ' ')")!;
        Run("heard = {}");
        return all;
    }

    /// <summary>Runs code on another thread, as the publisher's services do.</summary>
    protected static void OnOtherThread(Action work) => Task.Run(work).Wait();
}
