using Engine;

/// <summary>Lets the player choose how good the picture is.</summary>
public class QualityChoice : Component
{
    /// <summary>From the lowest quality up; one of them is on.</summary>
    public Toggle[] qualities = [];

    protected override void OnStart()
    {
        for (int i = 0; i < qualities.Length; i++)
        {
            int level = i;
            qualities[i].Value = level == GameSettings.quality;
            qualities[i].Changed = toggle =>
            {
                if (toggle.Value)
                    GameSettings.SetQuality(level);
            };
        }
    }
}
