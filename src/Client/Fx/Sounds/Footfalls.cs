using Engine;

/// <summary>Plays the footsteps of a running character, unless it is cloaked.</summary>
public class Footfalls : Component
{
    private FightableCharacter? runner;
    private ClipPlayer? clips;
    private int lastFoot;

    /// <summary>The name of the running state and of its clip.</summary>
    public string run = "Run";

    /// <summary>The path of a sound event.</summary>
    public string sound = "event:/Step";

    protected override void OnFrame()
    {
        int foot = FindFoot();
        if (foot != lastFoot && foot > 0)
            SoundManager.PlayAt(sound, Transform.Position);
        lastFoot = foot;
    }

    /// <summary>The foot that is on the ground; 0 while the character isn't running.</summary>
    private int FindFoot()
    {
        runner ??= GetComponent<FightableCharacter>();
        if (runner is not { cloaking: false } || runner.GetCurrentState()?.name != run)
            return 0;
        clips = clips.OrNone() ?? AnimationBasedState.FindClipPlayer(SceneObject);
        return clips?[run] is { } clip ? Footwork.FootOf(clip) : 0;
    }
}
