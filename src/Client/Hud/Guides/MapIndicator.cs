using Engine;

/// <summary>Shows a character the way to its next opponent.</summary>
public class MapIndicator : Component
{
    public float visDisToTarget = 10f;
    public float invisDisToTarget = 8f;
    public float invisDisToOpponent = 5f;
    public float visChangeInterval = 2f;
    public bool ignoreHeight = true;

    public void Setup(FightableCharacter? owner) { }
}
