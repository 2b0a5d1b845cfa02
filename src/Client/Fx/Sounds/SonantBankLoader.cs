using Engine;

/// <summary>Loads the sound banks. What should sound earlier waits for them.</summary>
public static class SonantBankLoader
{
    public static bool banksLoaded { get; private set; }

    public static void LoadBanks() => LoadBanks(null);

    public static void LoadBanks(Action? callback)
    {
        SoundManager.LoadSounds(World.Current);
        banksLoaded = true;
        callback?.Invoke();
    }
}
