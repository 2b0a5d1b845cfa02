/// <summary>Is updated in the room's part of each simulated step while it is in <see cref="BaseRoom.Parts"/>.</summary>
internal interface ISimulatedPart
{
    void OnFixedUpdate();
}
