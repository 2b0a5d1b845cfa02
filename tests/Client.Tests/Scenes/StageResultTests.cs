using Engine;

/// <summary>What is shown when a stage is over.</summary>
public sealed class StageResultTests() : StageTest("Glade")
{
    private bool IsShown(string part) => World.Find($"Room/GUI/{part}") is { ActiveInHierarchy: true };

    private void KillMonsters()
    {
        foreach (Monster monster in World.FindAll<Monster>())
            monster.Kill(ignoreDeadState: false);
    }

    private void SkipToLastWave()
    {
        var waves = World.FindFirst<WaveBehavior>()!;
        Patience.Until(
            () => waves.Number == 5 && World.FindFirst<Monster>() != null,
            () =>
            {
                KillMonsters();
                World.Run(seconds: 0.1f);
            }
        );
    }

    [Theory]
    [InlineData(0.3f)] // The film would begin now.
    [InlineData(1.2f)] // The screen darkens for it.
    [InlineData(3f)] // It runs.
    public void Nothing_of_the_fight_covers_a_lost_stages_result(float seconds)
    {
        SkipToLastWave();
        World.Run(seconds);
        RoomStatic.Fail();
        World.Run(seconds: 0.1f);
        Assert.True(IsShown("End"));
        bool isFilmOver = false;
        for (float time = 0f; time < 12f; time += 0.5f)
        {
            World.Run(seconds: 0.5f);
            Assert.False(IsShown("Play"));
            Assert.False(IsShown("Tip") && World.Find("Room/GUI/Tip")!.GetComponent<Widget>() is { Alpha: > 0f });
            bool isFilm = World.FindFirst<RoomCamera>() != null;
            Assert.False(isFilm && isFilmOver);
            isFilmOver |= !isFilm;
        }
        Assert.True(isFilmOver);
        DialogueManager.ShowDialogue("Warden", record: false, null);
        Assert.False(IsShown("Dialogue"));
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }
}
