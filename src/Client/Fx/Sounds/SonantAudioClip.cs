using Engine;

/// <summary>An event of the sound banks, by its name.</summary>
[Data]
public class SonantAudioClip
{
    public string eventName = "";

    public bool isValid => !string.IsNullOrEmpty(eventName);
}
