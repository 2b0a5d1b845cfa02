using Engine;

/// <summary>Gives a button or toggle a click sound of its own.</summary>
public class UIPlaySoundEx : Component
{
    public SonantAudioClip audioClip = new();

    private void OnClick()
    {
        if (GetComponent<Button>() != null || GetComponent<Toggle>() != null)
            UIGlobalSettings.Play(audioClip);
    }
}
