using Engine;

/// <summary>Moves its object randomly within a square around the origin.</summary>
public class RandomMove : Component
{
    private const float Arrived = 1f;

    private Vector3 targetPos;
    private float timer;

    /// <summary>Half the side of the square.</summary>
    public float halfworldSize;

    /// <summary>Units per second; each object starts with a random speed of up to twice this.</summary>
    public float spd = 3f;

    /// <summary>Seconds after which a new target is chosen, even if the old one wasn't reached.</summary>
    public float updateInterval = 50f;

    public bool isNeedRotate;

    /// <summary>The rotation speed in degrees per second, random up to twice this value.</summary>
    public float rotateSpd = 60f;

    /// <summary>The source of the random choices.</summary>
    [NotData]
    public System.Random Chance { get; set; } = System.Random.Shared;

    protected override void OnStart()
    {
        spd *= 1f + Chance.NextSingle();
        rotateSpd *= 1f + Chance.NextSingle();
        ChooseTarget();
    }

    protected override void OnFrame()
    {
        float delta = World.Clock.Delta;
        timer += delta;
        if (timer > updateInterval || (targetPos - Transform.Position).SqrMagnitude < Arrived)
            ChooseTarget();
        if (isNeedRotate)
            Transform.LocalRotation = Quaternion.Euler(0f, Transform.LocalEulerAngles.y + delta * rotateSpd, 0f);
        Transform.Position += (targetPos - Transform.Position).Normalized * (delta * spd);
    }

    private void ChooseTarget()
    {
        timer = 0f;
        targetPos = new(Anywhere(), 0f, Anywhere());

        float Anywhere() => (Chance.NextSingle() * 2f - 1f) * halfworldSize;
    }
}
