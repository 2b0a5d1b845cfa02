/// <summary>
/// Holds from a frame of the state's animation on, also after its end. It goes by the state's own frames, since the
/// displayed clip may be frozen.
/// </summary>
public class AttackAnmFrameTrigger : BaseTrigger
{
    public int changeFrame;

    public override bool Evaluate(Vantrels machine)
    {
        if (machine.currentState is not AnimationBasedState { animState: not null } state)
            return false;
        int frame = state.isAnimPlaying ? state.curAnimFrame : (state.totalAnimTime * state.animFrameRate).ToInt();
        return frame >= changeFrame;
    }
}
