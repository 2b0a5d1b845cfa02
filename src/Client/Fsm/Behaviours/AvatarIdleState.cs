/// <summary>A figure on show, which belongs to no fight, at rest.</summary>
public class AvatarIdleState : CooldownBaseState;
