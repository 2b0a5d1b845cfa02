using Engine;

/// <summary>Plays the sound of one skill at a time.</summary>
public class StateSkillSound : Component
{
    private string curName = "";
    private SonantAudioSource? curAudioSource;

    public static StateSkillSound? Instance => Living<StateSkillSound>.Instance;

    /// <param name="character">Without effect: it sounds here.</param>
    public void PlayeSound(Character? character, string eventName)
    {
        if (SoundManager.Instance is not { } sounds)
            return;
        if (curName != "")
            sounds.StopAudio(curAudioSource, curName, remove: false);
        curName = eventName;
        curAudioSource = sounds.PlaySound(SceneObject, new SonantAudioClip { eventName = eventName });
    }

    protected override void OnCreated() => Living<StateSkillSound>.Instance = this;
}
