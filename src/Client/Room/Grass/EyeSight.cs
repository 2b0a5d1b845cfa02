using Engine;

/// <summary>What a player sees of those who hide.</summary>
public class EyeSight : Component
{
    public void InitPlayerEyeSight() { }
}
