using Engine;

/// <summary>Gets the target that a group should attack, but does nothing with it.</summary>
public class AIFormationAttacking : Component
{
    private readonly List<Vantrels> ais = [];

    public void SetAIs(Vantrels[] units) => Lists.Refill(ais, units);

    public void SendAttack(SceneObject target, string stateName) { }
}
