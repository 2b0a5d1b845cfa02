/// <summary>Plays an animation and does nothing else.</summary>
public class BlankState : AnimationBasedState;
