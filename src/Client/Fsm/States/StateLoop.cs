/// <summary>Effects and sounds of one loop of a state's animation.</summary>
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
