using Engine;

// Effects that point something out.
public partial class UITutorial
{
    private readonly record struct FXKey(string fxName, string pos);

    /// <summary>How far into the picture the effects play, from the middle of the world.</summary>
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
            before.Stop(); // It was asked for twice before it came.
            fxMap[key] = played;
        }
        else
        {
            played.Stop();
        }
    }
}
