using Engine;

/// <summary>Lets the player choose the graphics quality.</summary>
public class QualityChoice : Component
{
    /// <summary>From the lowest quality up; one of them is on.</summary>
    public Toggle[] qualities = [];

    protected override void OnStart() => qualities.Offer(GameSettings.quality, GameSettings.SetQuality);
}
