using Engine;

public class MessageTests : WorldTest
{
    private class Door : Component
    {
        public string Log = "";

        private void Open() => Log += "open ";

        private void Paint(string color) => Log += color;

        protected override void OnFrame() => Log += "frame ";
    }

    [Fact]
    public void A_message_reaches_methods_by_name_but_none_of_the_engines_own()
    {
        var item = new SceneObject("door");
        Door door = item.AddComponent<Door>();
        foreach (string name in new[] { "Open", "Close", "OnFrame", "StopRoutine", "Destroy" })
            item.SendMessage(name);
        item.SendMessage("Paint", "red");
        Assert.Equal(("open red", true), (door.Log, door.IsAlive()));
    }

    private class BrokenDoor : Component
    {
        private void Open() => throw new InvalidOperationException("it jams");
    }

    [Fact]
    public void A_component_that_throws_keeps_the_message_from_no_other()
    {
        var item = new SceneObject("door");
        item.AddComponent<BrokenDoor>();
        Door door = item.AddComponent<Door>();
        item.SendMessage("Open");
        Assert.Equal("open ", door.Log);
        Assert.Contains("it jams", Assert.Single(Logged).Text);
    }
}
