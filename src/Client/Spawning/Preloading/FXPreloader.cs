/*
 * Loads the effect templates, then either warms the pool with copies or, where effects aren't
 * pooled, preloads the parts of a single copy.
 */
using Engine;
using KvPackSystem;

/// <param name="preloadFXInfos">The names of effects.</param>
public sealed class FXPreloader(HashSet<string> preloadFXInfos) : Preloader<string>(preloadFXInfos, PoolKey.FX)
{
    private const int CopiesOfEach = 10;

    protected override int MaxParallel => preloadFXInfos.Count;

    protected override void Preload(string fxName, Action cb) =>
        Load(
            fxName,
            ResourceType.Effect,
            template =>
            {
                if (template != null && GameSettings.fxUsePool)
                    Warm(template, CopiesOfEach);
                else if (template != null)
                    LoadParts(template);
            },
            cb
        );

    /// <summary>
    /// PreloadFXs runs on a copy that is destroyed right after, not on the loaded template. Without
    /// an EffectSequencer there is nothing to preload.
    /// </summary>
    private static void LoadParts(SceneObject template)
    {
        SceneObject copy = template.Copy();
        copy.GetComponent<EffectSequencer>()?.PreloadFXs();
        copy.Destroy();
    }
}
