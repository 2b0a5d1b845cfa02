using Engine;

// Bars that fill themselves up when the info appears.
public partial class CharacterHeadInfo
{
    private const float StepTime = 0.02f;
    private const float StepSize = 0.01f;

    private readonly List<Progress> opening = [];
    private float restOfStep;

    /// <summary>What happens meanwhile shows with the next change.</summary>
    private bool isOpenAnimation => opening.Count > 0;

    /// <summary>Lets a bar fill itself up to a value.</summary>
    /// <param name="openType">"HP" or "Resilience"; any other for the given bar.</param>
    public void StartOpenAnimation(float target, string openType, Progress? progress)
    {
        SceneObject.SetActive(true);
        Progress? bar = openType switch
        {
            "HP" => proHP,
            "Resilience" => proResilience,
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

    /// <summary>One step of all bars that fill themselves up.</summary>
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
