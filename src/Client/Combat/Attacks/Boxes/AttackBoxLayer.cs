/// <summary>The layer of the same name is the attack box's.</summary>
public enum AttackBoxLayer
{
    AttackBox,
    AttackBoxGPE,
}
