using Engine;

// Effects that highlight something.
public partial class UITutorial
{
    private readonly record struct FXKey(string fxName, string pos);

    /// <summary>The z coordinate in the world at which the effects play.</summary>
    public float fxDepth = 10f;

    private readonly Dictionary<FXKey, PlayedFX> fxMap = [];
    private Plane fxPlane;

    /// <summary>Plays an effect over a widget until <see cref="StopUIFX"/>.</summary>
    /// <param name="pos">The widget's name, or its path from the top.</param>
    public void PlayUIFX(string fxName, string pos)
    {
        if (string.IsNullOrEmpty(fxName) || string.IsNullOrEmpty(pos))
            return;
        var key = new FXKey(fxName, pos);
        fxMap.GetValueOrDefault(key).Stop();
        fxMap[key] = default;
        UIUtils.PlayUIFX(fxName, fxPlane, pos, follow: false, effect => OnPlayed(key, effect));
    }

    public void StopUIFX(string fxName, string pos)
    {
        if (fxMap.Remove(new(fxName, pos), out PlayedFX played))
            played.Stop();
    }

    private void OnPlayed(FXKey key, SceneObject? effect)
    {
        var played = new PlayedFX(effect);
        if (fxMap.TryGetValue(key, out PlayedFX before))
        {
            before.Stop(); // It was requested twice before it was loaded.
            fxMap[key] = played;
        }
        else
        {
            played.Stop();
        }
    }
}
