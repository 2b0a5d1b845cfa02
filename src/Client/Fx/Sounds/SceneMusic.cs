using Engine;

/// <summary>Plays a scene's music, replacing the previous music unless it is the same.</summary>
public class SceneMusic : Component
{
    /// <summary>The path of a sound event.</summary>
    public string music = "";

    /// <summary>From 0 to 1, before the player's volume setting applies.</summary>
    public float volume = 1f;

    protected override void OnCreated()
    {
        GameSettings.Init();
        SonantBankLoader.LoadBanks();
    }

    protected override void OnStart() => SoundManager.Instance?.PlayMusic(music, volume, 0f, 0f);
}
