using Engine;

public class MessageTests : WorldTest
{
    private class Door : Component
    {
        public string Log = "";

        private void OnKnock() => Log += "knock ";

        private void onPainted(string color) => Log += color;

        private void Open() => Log += "open ";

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
        Assert.Equal("knock red", door.Log);
        Assert.Empty(Logged);
    }

    [Fact]
    public void A_message_reaches_only_methods_that_are_made_for_messages()
    {
        var item = new SceneObject("door");
        Door door = item.AddComponent<Door>();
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
        item.AddComponent<BrokenDoor>();
        Door door = item.AddComponent<Door>();
        item.SendMessage("OnKnock");
        Assert.Equal("knock ", door.Log);
        Assert.Contains("it jams", Assert.Single(Logged).Text);
    }
}
