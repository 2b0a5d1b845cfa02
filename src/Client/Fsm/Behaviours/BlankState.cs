/// <summary>Nothing but an animation.</summary>
public class BlankState : AnimationBasedState;
