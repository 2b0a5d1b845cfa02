using Engine;

/// <summary>Hears whom a group is to attack, and leaves it at that.</summary>
public class AIFormationAttacking : Component
{
    private readonly List<Vantrels> ais = [];

    public void SetAIs(Vantrels[] units) => Lists.Refill(ais, units);

    public void SendAttack(SceneObject target, string stateName) { }
}
