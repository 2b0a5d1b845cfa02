/// <summary>Where an AI waits for its next idea.</summary>
public class IdleStateAI : CharacterBaseState;
