using Engine;
using KvPackSystem;

/// <summary>Loads the sound banks. Sounds that are played earlier wait for them.</summary>
public static class SonantBankLoader
{
    private const string ResourceStart = "sonantbank_";

    private static bool wasAsked;
    private static CountDownLatch? countDownLatch;
    private static Action? onLoaded;

    static SonantBankLoader() =>
        World.Changed += static () =>
        {
            wasAsked = false;
            countDownLatch = null;
            onLoaded = null;
        };

    public static bool banksLoaded => wasAsked && countDownLatch == null;

    public static void LoadBanks() => LoadBanks(null);

    /// <summary>Loads the banks on the first call only. The callback is called when they are loaded.</summary>
    public static void LoadBanks(Action? callback)
    {
        if (banksLoaded)
        {
            callback?.Invoke();
            return;
        }
        if (wasAsked)
        {
            onLoaded += callback;
            return;
        }
        wasAsked = true;
        onLoaded = callback;
        AudioSettings settings = World.Current.Audio.Settings;
        string[] names = [.. NamesOfBanks(settings)];
        // The additional count is for the loop below, since there may be no banks.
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

        // If a bank is missing or damaged, only its own sounds are missing.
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
