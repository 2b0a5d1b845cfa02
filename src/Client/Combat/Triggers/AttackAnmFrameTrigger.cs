/// <summary>
/// Holds from a frame of the state's animation on, also when that is over. The state's own clock decides: what is on
/// display may stand still.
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
