using Engine;

/// <summary>Starts the waves of a stage one after another, and ends after the last one.</summary>
public class WaveBehavior : RoomBehavior
{
    /// <summary>The commands that spawn the waves, each after the previous wave's death.</summary>
    public RoomCommandHandler[] waves = [];

    /// <summary>Seconds before each wave.</summary>
    public int pause;

    /// <summary>The number of the current wave, from 1; 0 before the first.</summary>
    public int Number { get; private set; }

    public override bool Begin()
    {
        if (!base.Begin())
            return false;
        Number = 0;
        BeginNext();
        return true;
    }

    private void BeginNext()
    {
        if (Number == waves.Length)
            End();
        else if (pause == 0)
            Send();
        else
            this.InStepAfter(pause, Send);
    }

    private void Send()
    {
        RoomCommandHandler wave = waves[Number++];
        wave.onFinished = BeginNext;
        wave.Reactivate();
    }
}
