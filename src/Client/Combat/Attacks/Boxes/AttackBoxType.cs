/// <summary>
/// Decides in the controller which stack a box is taken from and whether sphereRadius or boxSize
/// sizes it.
/// </summary>
public enum AttackBoxType
{
    Box,
    Sphere,
}
