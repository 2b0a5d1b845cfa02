/// <summary>Advertising films that reward the player for watching.</summary>
public sealed class AdTests : SdkTest
{
    /// <summary>
    /// The arguments of a call in Lua's own syntax. The function at the end joins what it is told
    /// with commas, so a test can compare an answer as one string.
    /// </summary>
    private const string Wanted =
        "'gift', 'ann', 'berries', 5, '', function(...) hear(table.concat(texts(...), ',')) end";

    /// <summary>
    /// Lua's table.concat refuses booleans, so texts turns each value into a string first. Counting
    /// with select keeps nil values, and the brackets around select(i, ...) cut its result to one
    /// value.
    /// </summary>
    public AdTests() =>
        Run(
            """
            ads = ADFunctionManager.Instance
            function texts(...)
                local found = {}
                for i = 1, select('#', ...) do found[i] = tostring((select(i, ...))) end
                return found
            end
            """
        );

    public override void Dispose()
    {
        // The manager is reached through a static Instance, so a film left over here could meet
        // the next test. It is released while the world still exists.
        ADFunctionManager.Instance.ReleaseAdObject();
        base.Dispose();
    }

    /// <summary>
    /// The film created last, looked up at each use. A test that needs an earlier one has to keep
    /// it in a variable.
    /// </summary>
    private FakePublisher.FakeAd Ad => Publisher.Ad!;

    private void Load(string code = "gift") => Run($"loaded = ads:LoadRewardADForLua({Wanted.Replace("gift", code)})");

    /// <summary>
    /// Raises a callback on another thread, as a publisher may, and steps the world before it reads
    /// what the script heard since the last look.
    /// </summary>
    private string Tell(Action what)
    {
        OnOtherThread(what);
        World.Step();
        return Heard();
    }

    [Fact]
    public void A_film_is_loaded_once_and_others_meanwhile_are_refused()
    {
        Load();
        Assert.Equal(new RewardAdRequest("gift", 1, "ann", "berries", 5, ""), Ad.Request);
        // Refused at once with -1, without a step of the world, while the first film is still
        // loading.
        Load("other");
        Assert.Equal("false,other,-1", Heard());
        Assert.Equal("true,gift,2000", Tell(Ad.Loaded!));
        Assert.Equal("true,gift,2001", Tell(Ad.Cached!));
        // The film is already there, so the answer comes within the call and loaded is true.
        Load();
        Assert.Equal(("true,gift,2000", true), (Heard(), Get<bool>("loaded")));
    }

    [Fact]
    public void A_film_is_shown_once_and_gone_when_it_is_closed()
    {
        Run($"ads:ShowAndLoadRewardAd({Wanted})");
        FakePublisher.FakeAd first = Ad;
        // Both callbacks arrive before the next step, yet the film may be shown only once. The
        // script hears nothing of the loading.
        Assert.Equal("", Tell(() => (first.Loaded + first.Cached)!()));
        Assert.Equal(1, first.Shows);
        Assert.Equal("3,gift,true,0", Tell(() => first.Happened!(RewardAdEvent.Shown, true)));
        Assert.Equal("8,gift,false,0", Tell(() => first.Happened!(RewardAdEvent.Rewarded, false)));
        Assert.Equal("5,gift,true,0", Tell(() => first.Happened!(RewardAdEvent.Closed, true)));
        Assert.True(first.IsDisposed);
        // A closed film may still report, but its script has been told the end and must hear no
        // more.
        Assert.Equal("", Tell(() => first.Happened!(RewardAdEvent.Clicked, true)));

        Run($"ads:ShowAndLoadRewardAd({Wanted})");
        Assert.NotSame(first, Ad);
    }

    [Fact]
    public void The_next_film_can_be_asked_for_as_soon_as_one_is_closed()
    {
        // Asks for the next film from within the answer to the closing (5). That works only if the
        // manager has let go of the old film before it calls the script.
        Run(
            """
            function again(event) if event == 5 then ads:ShowAndLoadRewardAd('gift', '', '', 1, '', again) end end
            ads:ShowAndLoadRewardAd('gift', '', '', 1, '', again)
            """
        );
        FakePublisher.FakeAd first = Ad;
        Tell(first.Loaded!);
        Tell(() => first.Happened!(RewardAdEvent.Closed, true));
        Assert.NotSame(first, Ad);
        Tell(Ad.Loaded!);
        Assert.Equal((1, 1), (first.Shows, Ad.Shows));
    }

    [Fact]
    public void Who_waits_for_a_film_hears_once_that_it_does_not_come()
    {
        Load();
        FakePublisher.FakeAd broken = Ad;
        Assert.Equal("false,gift,20", Tell(() => broken.LoadFailed!(20, "no net")));
        Assert.True(broken.IsDisposed);
        // Success after a failure must not wake the script again, as it has had its answer.
        Assert.Equal("", Tell(() => (broken.Loaded + broken.Cached)!()));

        Run($"ads:ShowAndLoadRewardAd({Wanted})");
        // Here the failure's number comes first, in the place of the event, while the answer to a
        // mere loading has it last.
        Assert.Equal("21,gift,false", Tell(() => Ad.LoadFailed!(21, "no net")));
        Load();
        Run("ads:ReleaseAdObject()");
        Assert.Equal("false,gift,-1", Heard());
    }

    [Fact]
    public void Forgotten_films_are_let_go()
    {
        Load();
        Run("ads:ClearAD()");
        // A film that is still loading survives ClearAD. Only once it has loaded does the same
        // call dispose of it.
        Assert.False(Ad.IsDisposed);
        Tell(Ad.Loaded!);
        Run("ads:ClearAD()");
        Assert.True(Ad.IsDisposed);
    }
}
