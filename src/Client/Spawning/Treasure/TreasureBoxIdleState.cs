/// <summary>The box waits to be opened.</summary>
public class TreasureBoxIdleState : AnimationBasedState { }
