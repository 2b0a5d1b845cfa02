/// <summary>An AI's idle state, which lasts until a trigger chooses the next action.</summary>
public class IdleStateAI : CharacterBaseState;
