/// <summary>The layer of an attack box, named like the scene's layer.</summary>
public enum AttackBoxLayer
{
    AttackBox,
    AttackBoxGPE,
}
