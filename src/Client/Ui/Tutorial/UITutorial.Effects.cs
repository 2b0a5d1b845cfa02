using Engine;

// Effects that highlight something.
public partial class UITutorial
{
    private readonly record struct FXKey(string fxName, string pos);

    /// <summary>The z coordinate in the world at which the effects play.</summary>
    public float fxDepth = 10f;

    private readonly Dictionary<FXKey, Remembered<SceneObject>> fxMap = [];

    /// <summary>Plays an effect over a widget until <see cref="StopUIFX"/>.</summary>
    /// <param name="pos">The widget's name, or its path from the top.</param>
    public void PlayUIFX(string fxName, string pos)
    {
        if (string.IsNullOrEmpty(fxName) || string.IsNullOrEmpty(pos))
            return;
        var key = new FXKey(fxName, pos);
        UIUtils.StopUIFX(fxMap.GetValueOrDefault(key).OrNone());
        fxMap[key] = null;
        UIUtils.PlayUIFX(fxName, UIUtils.PlaneAt(fxDepth), pos, follow: false, effect => OnPlayed(key, effect));
    }

    public void StopUIFX(string fxName, string pos)
    {
        if (fxMap.Remove(new(fxName, pos), out Remembered<SceneObject> played))
            UIUtils.StopUIFX(played.OrNone());
    }

    private void OnPlayed(FXKey key, SceneObject? effect)
    {
        if (fxMap.TryGetValue(key, out Remembered<SceneObject> before))
        {
            UIUtils.StopUIFX(before.OrNone()); // It was requested twice before it was loaded.
            fxMap[key] = effect;
        }
        else
        {
            UIUtils.StopUIFX(effect);
        }
    }
}
