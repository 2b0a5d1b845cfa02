using Engine;

/// <summary>Plays skill sounds, one at a time: a new one stops the previous one.</summary>
public class StateSkillSound : Component
{
    private string curName = "";
    private SonantAudioSource? curAudioSource;

    public static StateSkillSound? Instance => Living<StateSkillSound>.Instance;

    /// <param name="character">Has no effect: the sound comes from this object.</param>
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
