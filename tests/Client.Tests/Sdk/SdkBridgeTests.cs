/*
 * Follows requests from SDKManager.CallSDK to the publisher or the device, and their answers back
 * to the script callback. Tests answer either through the fake publisher (Succeed, Fail, Listener)
 * or as the device does, through OnSDKCallback. What the publisher says waits for the next
 * World.Step, which hands it to the scripts on the main thread, while OnSDKCallback delivers at
 * once. Heard returns and clears what the script function "hear" got, so each call to it covers
 * only the answers since the last one. The base class selects a build with a publisher; tests of a
 * build without one set sdkID to ORIGINAL.
 */
using Engine;

/// <summary>How requests reach the publisher, and its answers the scripts.</summary>
public sealed class SdkBridgeTests : SdkTest
{
    /// <summary>
    /// Token and Mobile are the values that must stay out of the log, while OpenId is expected
    /// there.
    /// </summary>
    private static readonly PublisherUser ann = new()
    {
        OpenId = "ann-1",
        Token = "T0K3N",
        Mobile = "555-0100",
        LoginType = LoginType.LOGIN_TYPE_PHONE,
    };

    private readonly List<string> starts = [];

    /// <summary>
    /// Runs several steps after asking, so that an answer that is repeated in later steps would
    /// show up in starts.
    /// </summary>
    private void Begin()
    {
        SDKManager.OnGameBegin((success, channel) => starts.Add($"{success} {channel}"));
        for (int i = 0; i < 10; i++)
            World.Step();
    }

    [Theory]
    [InlineData(SDKID.ORIGINAL)]
    [InlineData(SDKID.Zm_ANDROID)]
    public void The_game_hears_once_that_it_may_begin(int sdk)
    {
        GameConfig.sdkID = sdk;
        Begin();
        Publisher.Succeed?.Invoke();
        World.Step();
        Assert.Equal(["True "], starts);
        // The second start is answered without another Succeed. A count of 2 also shows that the
        // callback of the first start isn't called again.
        Begin();
        Assert.Equal(2, starts.Count);
    }

    [Theory]
    [InlineData("{'code':0,'data':{'channelId':'N7'}}", "True N7")]
    [InlineData("{'code':0}", "True ")]
    [InlineData("{'code':2}", "True ")]
    [InlineData("{'code':-1}", "False ")]
    [InlineData("{'code':", "False ")]
    [InlineData("[]", "False ")]
    public void The_device_may_answer_the_start(string answer, string expected)
    {
        GameConfig.sdkID = SDKID.Zm_ANDROID;
        SDKManager.OnGameBegin((success, channel) => starts.Add($"{success} {channel}"));
        // Codes 0 and 2 let the game begin; a negative code, broken JSON or an array does not. The
        // channel is filled only from data.channelId.
        SDKManager.OnSDKCallback("sdkInit", answer.Replace('\'', '"'));
        Assert.Equal([expected], starts);
    }

    [Theory]
    [InlineData("sdkLogin", "onSdkLogin", true)]
    [InlineData("sdkLogin", "OnSDKLogin", true)]
    [InlineData("realNameAuth", "realNameAuth", true)]
    [InlineData("popIDFA", "OnpopIDFA", true)]
    [InlineData("onQuit", "OnQuit", true)]
    [InlineData("sdkSwitchAccount", "sdkLogin", true)]
    [InlineData("sdkVisitorBind", "sdkLogin", true)]
    [InlineData("sdkSwitchAccount", "OnSdkSwitchAccount", true)] // A build without a publisher answers like this.
    [InlineData("realNameAuth", "OnRealNameAuth", false)]
    public void Answers_find_their_question_by_name(string asked, string answered, bool finds)
    {
        // The match is no plain rule of prefix and case: OnpopIDFA finds popIDFA, but
        // OnRealNameAuth doesn't find realNameAuth. Two account requests are also answered by
        // sdkLogin.
        Run($"SDKManager.CallSDK('{asked}', '', hear)");
        SDKManager.OnSDKCallback(answered, "{\"code\":0}");
        // The first answer uses up the question, so this repetition must not reach the script
        // again.
        SDKManager.OnSDKCallback(answered, "{\"code\":0}");
        Assert.Equal(finds ? "{\"code\":0}" : "", Heard());
        // Where the answers above found nothing, the callback still waits in the static
        // SDKManager; this uses it up before the next test.
        SDKManager.OnSDKCallback(asked, "{\"code\":0}");
    }

    [Fact]
    public void A_build_without_a_publisher_answers_itself_even_inside_an_answer()
    {
        GameConfig.sdkID = SDKID.ORIGINAL;
        // Each answer asks again until three are heard. The new question has the name of the one
        // being answered, so it must not be lost or removed along with it. No step is needed here.
        Run(
            """
            function again(answer)
                hear(answer)
                if #heard < 3 then SDKManager.CallSDK('sdkLogin', '', again) end
            end
            SDKManager.CallSDK('sdkLogin', '', again)
            """
        );
        Assert.Equal("{\"code\":0} {\"code\":0} {\"code\":0}", Heard());
    }

    [Fact]
    public void A_login_reaches_the_script_on_the_main_thread_and_no_secret_the_log()
    {
        SDKManager.Init();
        Publisher.IsVisitor = true;
        // The callback asks a further question and then fails, to show that the error stops
        // neither that question nor the answers queued behind the login.
        Run(
            """
            SDKManager.CallSDK('sdkLogin', '', function(answer)
                hear(answer)
                SDKManager.CallSDK('sdkCheckVisitor', '', hear)
                error('broken')
            end)
            """
        );
        // Must come before the publisher speaks, as the calls below go through Publisher.Listener.
        ZmSDKCallbackMessage.Instance.InitZmSDKListener();
        OnOtherThread(() =>
        {
            Publisher.Listener!.LoginSuccessCallback(ann, LoginMode.NormalLogin);
            Publisher.Listener!.OnRealNameSuccess(true);
        });
        // The publisher has already reported the real name, but the report is delivered only in
        // the next step, so a question asked now still gets it.
        Run("SDKManager.CallSDK('realNameAuth', '', hear)");
        Assert.Equal("", Heard());

        World.Step();
        Assert.Equal(
            "{\"code\":0,\"data\":{\"VrLoginInvokeMode\":\"NormalLogin\",\"apiLoginType\":\"LOGIN_TYPE_PHONE\","
                + "\"polyUid\":\"ann-1\",\"polyToken\":\"T0K3N\",\"LoginType\":4,\"NickName\":\"\",\"Avatar\":\"\","
                + "\"IsLogin\":false,\"Mobile\":\"555-0100\",\"isRealNameVerified\":false,\"isAdult\":false}} "
                + "{\"code\":0,\"data\":{\"isAdult\":true}}",
            Heard()
        );
        // The visitor check was asked while the previous step delivered the login, so its answer
        // takes one more step.
        World.Step();
        Assert.Equal("{\"code\":0}", Heard());
        Assert.Contains(Messages, text => text.Contains("ann-1"));
        Assert.DoesNotContain(Messages, text => text.Contains("T0K3N") || text.Contains("555-0100"));
    }

    /// <summary>
    /// Each row holds the answers to success and to failure 5, "no". The shape differs by function:
    /// the account query fails with a bare code, and realNameVerified names its fields Errno and
    /// ErrMsg. Account data is JSON within a JSON string, hence the escaped quotes.
    /// </summary>
    [Theory]
    [InlineData("sdkQueryAccountInfo", "{'code':0,'data':{'data':'{\\'mobile\\':\\'555-0100\\'}'}}", "{'code':-1}")]
    [InlineData(
        "sdkCloseAccount",
        "{'code':0,'data':{'message':'bye'}}",
        "{'code':-1,'data':{'errorCode':5,'errorMessage':'no'}}"
    )]
    [InlineData(
        "sdkAuthUnBind",
        "{'code':0,'data':{'user':'Ann (7)'}}",
        "{'code':-1,'data':{'errorCode':5,'errorMessage':'no'}}"
    )]
    [InlineData(
        "realNameVerified",
        "{'code':0,'data':{'isRealNameVerified':true,'isAdult':false}}",
        "{'code':-1,'data':{'Errno':5,'ErrMsg':'no'}}"
    )]
    public void Requests_succeed_or_fail_in_the_scripts_words(string function, string success, string failure)
    {
        SDKManager.Init();
        Run($"SDKManager.CallSDK('{function}', nil, hear)");
        OnOtherThread(Publisher.Succeed!);
        World.Step();
        Assert.Equal(success.Replace('\'', '"'), Heard());

        // Asked anew, because the success above has used up the first callback.
        Run($"SDKManager.CallSDK('{function}', nil, hear)");
        OnOtherThread(() => Publisher.Fail!(5, "no"));
        World.Step();
        Assert.Equal(failure.Replace('\'', '"'), Heard());
        Assert.DoesNotContain(Messages, text => text.Contains("555-0100"));
    }

    [Theory]
    [InlineData("{\"enable\":true}", "{\"code\":0}", "BlockPersonalizedAds True")]
    [InlineData("{\"enable\":1}", "{\"code\":-1}", "")]
    [InlineData("yes", "{\"code\":-1}", "")]
    public void Ads_are_blocked_by_a_clear_word_only(string data, string answer, string asked)
    {
        SDKManager.Init();
        Run($"SDKManager.CallSDK('sdkBlockPersonalizedAds', '{data}', hear)");
        World.Step();
        // Only the JSON value true counts. With 1 or plain text the script hears code -1 and the
        // publisher isn't asked at all.
        Assert.Equal((answer, asked), (Heard(), string.Join(' ', Publisher.Asked)));
    }

    [Fact]
    public void Scripts_hear_of_limits_and_logouts_where_they_listen()
    {
        ZmSDKCallbackMessage.Instance.InitZmSDKListener();
        // No script listens yet, so this limit is dropped and not kept for later: only the one of
        // 30 minutes is heard below.
        Publisher.Listener!.OnPlayTimeLimit(true, 3);
        World.Step();
        Run("LuaFunctionHelper.ShowAntiAddictionInfo = hear LuaFunctionHelper.Logout = function() hear('out') end");
        OnOtherThread(() => Publisher.Listener!.OnPlayTimeLimit(false, 30));
        // A logout with a code other than 0 doesn't reach the scripts.
        SDKManager.OnSDKCallback("sdkLogout", "{\"code\":1}");
        Assert.Equal("", Heard());
        World.Step();
        SDKManager.OnSDKCallback("sdkLogout", "{\"code\":0}");
        Assert.Equal("{\"CanPlayTimeInMinute\":30,\"ExitApp\":false} out", Heard());
        // These static fields hold functions of this test's scripts and would otherwise outlive
        // it.
        LuaFunctionHelper.ShowAntiAddictionInfo = null;
        LuaFunctionHelper.Logout = null;
    }

    [Fact]
    public void The_device_answers_to_its_receiver()
    {
        SDKManager.Init();
        var receiver = World.Find("SDKMessageReceiver")!.GetComponent<SDKCallbackMessage>()!;
        Run("SDKManager.CallSDK('joinQQGroup', '42', hear)");
        // Broken JSON and a message without callbackType cost one warning each and leave the
        // question waiting.
        receiver.OnGameSDKCallback("{\"callbackType\":");
        receiver.OnGameSDKCallback("{\"code\":0}");
        Assert.Equal(2, Logged.Count(entry => entry.Level == LogLevel.Warning));
        const string Answer = "{\"callbackType\":\"joinQQGroup\"}";
        // Has the same name and component as the receiver that Init made, but its messages must be
        // ignored.
        var stranger = new SceneObject(receiver.SceneObject.Name);
        stranger.AddComponent<SDKCallbackMessage>();
        stranger.SendMessage(nameof(SDKCallbackMessage.OnGameSDKCallback), Answer);
        Assert.Equal("", Heard());
        // The answer carries no code, and the script hears code 4 for it.
        receiver.SceneObject.SendMessage(nameof(SDKCallbackMessage.OnGameSDKCallback), Answer);
        Assert.Equal("{\"code\":4}", Heard());
    }

    [Theory]
    [InlineData("getBundleVersion", "1.0.0")]
    [InlineData("getBatteryLevel", "1")]
    [InlineData("getSharePlatformName", "")]
    public void What_the_publisher_does_not_know_the_device_says_at_once(string function, string expected)
    {
        using var world = new World { Native = new LocalDevice() };
        // The answer is the return value itself, with no callback or step; for the share platform
        // it is an empty string.
        Assert.Equal(expected, SDKManager.CallSDK(function, ""));
    }

    [Theory]
    [InlineData(SDKID.ORIGINAL, 1f)]
    [InlineData(SDKID.Zm_ANDROID, null)] // This device reports no level.
    public void A_computer_is_on_the_mains(int sdk, float? level)
    {
        GameConfig.sdkID = sdk;
        // With a publisher the level is parsed from the device's text, so a reply that is no
        // number ends in a FormatException for the caller.
        if (level is { } known)
            Assert.Equal(known, UILuaHelper.GetBatteryLevel());
        else
            Assert.Throws<FormatException>(() => UILuaHelper.GetBatteryLevel());
    }
}
