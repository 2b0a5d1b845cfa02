/// <summary>What belongs to one loop of a state's animation only.</summary>
public abstract class StateLoop
{
    /// <summary>The loop, counted from 0.</summary>
    public int stateLoopedTimes;
    public StateFX[] stateFXs = [];
    public AudioInfo[] audioInfos = [];

    internal void Stop(int frame)
    {
        StateComponent.StopFX(stateFXs, frame);
        StateComponent.StopAudio(audioInfos, frame);
    }
}
