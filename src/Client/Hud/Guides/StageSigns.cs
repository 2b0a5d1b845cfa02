using Engine;

/// <summary>
/// Shows the current wave of the stage and the number of remaining monsters, from the first wave on.
/// </summary>
public class StageSigns : Component
{
    private (int Number, int Left) shown = (-1, 0);

    public WaveBehavior? waves;

    /// <summary>Hidden together with its parent object.</summary>
    public Label? wave;

    protected override void OnFrame()
    {
        wave?.Transform.Parent!.SceneObject.SetActive(waves!.Number > 0);
        ShowWave((waves!.Number, CountMonsters()));
    }

    private static int CountMonsters()
    {
        int count = 0;
        foreach (FightableCharacter fighter in RoomStatic.GetFightableCharacters())
            count += fighter is { isDead: false } and (Monster or Player { playerData.isMonster: true }) ? 1 : 0;
        return count;
    }

    private void ShowWave((int Number, int Left) now)
    {
        if (now == shown)
            return;
        shown = now;
        wave?.Show("STAGE_WAVE", now.Number, waves!.waves.Length, now.Left);
    }
}
