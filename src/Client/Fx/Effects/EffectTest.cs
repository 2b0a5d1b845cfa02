using Engine;

/// <summary>Marks an effect that is being tested.</summary>
public class EffectTest : Component
{
    public static EffectTest? ins => Living<EffectTest>.Instance;

    [Unread]
    public bool test;

    protected override void OnCreated() => Living<EffectTest>.Instance = this;
}
