/// <summary>The idle state of a figure that is only displayed and takes part in no fight.</summary>
public class AvatarIdleState : CooldownBaseState;
