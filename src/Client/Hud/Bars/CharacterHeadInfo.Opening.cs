using Engine;

// The animation that fills the bars when the info appears.
public partial class CharacterHeadInfo
{
    private const float StepTime = 0.02f;
    private const float StepSize = 0.01f;

    private readonly List<Progress> opening = [];
    private float restOfStep;

    /// <summary>Meanwhile, changes of the values are ignored; the next one after it updates the bars.</summary>
    private bool isOpenAnimation => opening.Count > 0;

    /// <summary>Starts to fill a bar up to a value.</summary>
    /// <param name="openType">"HP" or "Resilience"; any other for the given bar.</param>
    public void StartOpenAnimation(float target, string openType, Progress? progress)
    {
        SceneObject.SetActive(true);
        Progress? bar = openType switch
        {
            "HP" => hpBar,
            "Resilience" => resilienceBar,
            _ => progress,
        };
        if (bar == null)
            return;
        if (!bar.CanOpen)
        {
            bar.Value = 1f;
            return;
        }
        bar.Value = 0f;
        bar.HideShadow();
        bar.targetValue = target;
        if (!opening.Contains(bar))
            opening.Add(bar);
    }

    /// <summary>Advances the animation of all bars by one step.</summary>
    public void UpdateOpenAnimation()
    {
        for (int i = opening.Count - 1; i >= 0; i--)
        {
            Progress bar = opening[i];
            bar.Value = MathF.Min(bar.Value + StepSize, bar.targetValue);
            bar.HideShadow();
            if (bar.Value >= bar.targetValue || bar.Value >= 1f)
                opening.RemoveAt(i);
        }
    }

    protected override void OnFrame()
    {
        if (!isOpenAnimation)
            return;
        for (restOfStep += World.Clock.Delta; restOfStep >= StepTime; restOfStep -= StepTime)
            UpdateOpenAnimation();
    }
}
