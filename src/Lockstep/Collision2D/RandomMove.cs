using Engine;

/// <summary>Wanders about on a square around the middle of the world.</summary>
public class RandomMove : Component
{
    private const float Arrived = 1f;

    private Vector3 targetPos;
    private float timer;

    /// <summary>Half the side of the square.</summary>
    public float halfworldSize;

    /// <summary>In units per second; each wanderer begins with up to twice as much.</summary>
    public float spd = 3f;

    /// <summary>After so many seconds it goes elsewhere, wherever it is.</summary>
    public float updateInterval = 50f;

    public bool isNeedRotate;

    /// <summary>In degrees per second, and up to twice as much.</summary>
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
