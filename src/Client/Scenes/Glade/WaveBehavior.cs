/// <summary>Brings the waves of a stage one after another, and ends with the last one.</summary>
public class WaveBehavior : RoomBehavior
{
    public RoomCommandHandler[] waves = [];

    /// <summary>The wave of the moment, from 1; 0 before the first.</summary>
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
        {
            End();
            return;
        }
        RoomCommandHandler wave = waves[Number++];
        wave.onFinished = BeginNext;
        wave.Reactivate();
    }
}
