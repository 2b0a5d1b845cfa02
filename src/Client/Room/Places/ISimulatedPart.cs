/// <summary>Has a turn in the room's own part of each simulated step while it is among <see cref="BaseRoom.Parts"/>.</summary>
internal interface ISimulatedPart
{
    void OnFixedUpdate();
}
