using Engine;
using Lockstep.Math;

/// <summary>Drops stars around its object, from different heights, so that they land one by one.</summary>
public class StarShower : Component
{
    private const int Lowest = 6;
    private const int Apart = 2;

    /// <summary>The template of a star.</summary>
    public SceneObject? star;
    public int count = 6;
    public LFloat radius = 5;

    public void Begin()
    {
        for (int i = 0; i < count; i++)
        {
            LVector3 place = MathHelper.LRandomForward() * SimulationRandom.Range(1, radius);
            place.y = Lowest + i * Apart;
            World.Pools.Find(PoolKey.REWARD)?.Spawn(star, Transform.Position + place.ToVector3(), Quaternion.Identity);
        }
    }

    protected override void OnStart() => World.Pools.Find(PoolKey.REWARD)?.Preload(star!, count);
}
