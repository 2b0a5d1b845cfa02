using Engine;

public enum Gait
{
    Slow,
    Quick,
}

[Flags]
public enum Element
{
    None = 0,
    Fire = 1,
    Ice = 2,
}

/// <summary>A fixed-point number as the game's own are: whole ten-thousandths.</summary>
[FixedPoint(10000)]
public struct Fixed
{
    public long _val;
}

[FixedPoint(10000)]
public struct FixedPlace
{
    public long _x;
    public long _y;
}

[Data]
public class Step
{
    public float time = 0.5f;
    public string sound = "";
    public SceneObject? mark;
}

/// <summary>Has data of every kind.</summary>
public class Walker : Component
{
    public int lives = 3;
    public float speed;
    public bool flies;
    public string? title;
    public Gait gait;
    public Element elements;
    public Vector3 offset;
    public Quaternion turn;
    public Color tint;
    public LayerMask sees;
    public Fixed weight;
    public FixedPlace place;
    public int[] scores = [];
    public List<Step> steps = [];
    public Step first = new() { sound = "soft" };

    public SceneObject? target;
    public Marker? marker;
    public Walker? friend;
    public SceneObject? projectile;
    public TextAsset? speech;

    [Data]
    private int secret = 0;

    [NotData]
    public int Double
    {
        get => lives * 2;
        set => lives = value / 2;
    }

    public int Rank
    {
        get;
        set => field = value >= 0 ? value : throw new ArgumentException("a rank can't be negative");
    }

    public Action? WhenDone;

    public int Secret => secret;
}

public class Marker : Component
{
    public int number;
}
