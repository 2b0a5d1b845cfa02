using Engine;
using KvPackSystem;

/// <summary>Loads the sound banks. What should sound earlier waits for them.</summary>
public static class SonantBankLoader
{
    private const string ResourceStart = "sonantbank_";

    /// <summary>Whose banks were asked for.</summary>
    private static World? world;
    private static CountDownLatch? countDownLatch;
    private static Action? onLoaded;

    public static bool banksLoaded => world == World.Current && countDownLatch == null;

    public static void LoadBanks() => LoadBanks(null);

    /// <summary>Loads them once, however often it is called.</summary>
    public static void LoadBanks(Action? callback)
    {
        if (banksLoaded)
        {
            callback?.Invoke();
            return;
        }
        if (world == World.Current)
        {
            onLoaded += callback;
            return;
        }
        world = World.Current;
        onLoaded = callback;
        AudioSettings settings = world.Audio.Settings;
        string[] names = [.. NamesOfBanks(settings)];
        // One more, for the list itself, which may be empty.
        countDownLatch = CountDownLatch.CreateCountDownLatch(names.Length + 1, Complete);
        CountDownLatch latch = countDownLatch;
        foreach (string name in names)
            LoadBank(name, settings.LoadsSamples, latch.Done);
        latch.Done();
    }

    public static void LoadBank(string bankName, bool loadSamples) => LoadBank(bankName, loadSamples, null);

    private static void LoadBank(string bankName, bool loadSamples, Action? done)
    {
        string name = ResourceStart + bankName;
        if (ResourceManager.isValid)
            ResourceManager.Instance.LoadResource(
                name,
                ResourceType.Sonant,
                resource => Add(resource.mainObject as TextAsset)
            );
        else
            Add(World.Current.Assets.Find<TextAsset>(name));

        // A bank that is missing or broken costs its own sounds only.
        void Add(TextAsset? bank)
        {
            if (bank != null)
                Guard.Run(bank, found => World.Current.Audio.LoadBank(bankName, found.Bytes, loadSamples));
            done?.Invoke();
        }
    }

    private static IEnumerable<string> NamesOfBanks(AudioSettings settings)
    {
        foreach (string master in settings.MasterBanks)
        {
            yield return master + ".strings";
            if (settings.LoadsEvents)
                yield return master;
        }
        if (!settings.LoadsEvents)
            yield break;
        foreach (string bank in settings.Banks)
            yield return bank;
    }

    private static void Complete()
    {
        countDownLatch = null;
        Action? told = onLoaded;
        onLoaded = null;
        told?.Invoke();
    }
}
