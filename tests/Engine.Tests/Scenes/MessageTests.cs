/*
 * Tests the two ways to call a method by its name: SendMessage, which goes to the components of an
 * object, and Call, which has a fixed target. Small components note what reaches them. The tests
 * check which names can be reached, that a failing receiver doesn't stop the others, and that
 * calls leading back to themselves end.
 */
using Engine;

public class MessageTests : WorldTest
{
    private class Door : Component
    {
        public string Log = "";

        private void OnKnock() => Log += "knock ";

        private void onPainted(string color) => Log += color;

        private void Open() => Log += "open ";

        /// <summary>
        /// This override belongs to the engine. Reached by a message, it would leave "frame" in the
        /// log.
        /// </summary>
        protected override void OnFrame() => Log += "frame ";
    }

    [Fact]
    public void A_message_reaches_methods_by_name_but_none_of_the_engines_own()
    {
        var item = new SceneObject("door");
        Door door = item.AddComponent<Door>();
        foreach (string name in new[] { "OnKnock", "OnBell", "OnFrame" })
            item.SendMessage(name);
        item.SendMessage("onPainted", "red");
        // No method is named OnBell, and that passes without a log entry.
        Assert.Equal("knock red", door.Log);
        Assert.Empty(Logged);
    }

    [Fact]
    public void A_message_reaches_only_methods_that_are_made_for_messages()
    {
        var item = new SceneObject("door");
        Door door = item.AddComponent<Door>();
        // The argument false would switch the door off if the setter could be reached, and Destroy
        // would end it. The check below would show either.
        foreach (string name in new[] { "Open", "Open", "Destroy", "set_Enabled" })
            item.SendMessage(name, false);
        Assert.Equal(("", true, true), (door.Log, door.IsAlive(), door.Enabled));
        Assert.Equal(3, Logged.Count); // Each name is logged once.
    }

    private class BrokenDoor : Component
    {
        private void OnKnock() => throw new InvalidOperationException("it jams");
    }

    [Fact]
    public void A_component_that_throws_keeps_the_message_from_no_other()
    {
        var item = new SceneObject("door");
        // The broken one is added first, so that it fails before the other's turn.
        item.AddComponent<BrokenDoor>();
        Door door = item.AddComponent<Door>();
        item.SendMessage("OnKnock");
        Assert.Equal("knock ", door.Log);
        Assert.Contains("it jams", Assert.Single(Logged).Text);
    }

    private class Echo : Component
    {
        public int Count;
        public Call[] Calls = [];

        public void Answer()
        {
            Count++;
            Call.RunAll(Calls);
        }

        private void OnShout()
        {
            Count++;
            // Each call sends two more, so their number doubles with each level. A limit on depth
            // alone would not do: 30 levels would already mean about a billion calls.
            SceneObject.SendMessage("OnShout");
            SceneObject.SendMessage("OnShout");
        }
    }

    [Fact]
    public void Circles_of_messages_and_calls_come_to_an_end()
    {
        Echo echo = new SceneObject("cave").AddComponent<Echo>();
        echo.Calls = [new() { Target = echo, Method = "Answer" }, new() { Target = echo, Method = "Answer" }];
        Action shout = () => echo.SceneObject.SendMessage("OnShout");
        // The first way runs again at the end, to show that a stopped circle doesn't block later
        // messages.
        foreach (Action begin in new[] { shout, echo.Calls[0].Run, shout })
        {
            echo.Count = 0;
            begin();
            Assert.InRange(echo.Count, 10, 1000);
            Assert.Contains("circle", Assert.Single(Logged).Text);
            Logged.Clear();
        }
    }
}
