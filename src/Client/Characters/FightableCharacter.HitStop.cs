// A blow that lands lets both figures stand still for a moment. Their simulation goes on.
public partial class FightableCharacter
{
    private int remainPauseFrames;

    /// <summary>Freezes the animation for some simulated steps.</summary>
    public void PuaseFrame(int frames)
    {
        if (frames < 1)
            return;
        remainPauseFrames = frames;
        (fsm?.currentState as AnimationBasedState)?.PauseAnim(frames);
    }

    private void UpdatePauseFrame()
    {
        if (remainPauseFrames > 0 && --remainPauseFrames == 0)
            (fsm?.currentState as AnimationBasedState)?.ResumeAnim();
    }
}
