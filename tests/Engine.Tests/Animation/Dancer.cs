using Engine;

/// <summary>A figure of two bones, clips that move the first one along x, and the messages that it gets.</summary>
public sealed class Dancer : Component
{
    public List<string> Heard { get; } = [];
    public Action? WhenHeard { get; set; }

    public Transform Hips => SceneObject.FindDescendant("Hips")!.Transform;

    /// <summary>Where the first bone is, rounded.</summary>
    public float X => MathF.Round(Hips.LocalPosition.x, 3);

    public static Dancer Create()
    {
        var figure = new SceneObject("Figure");
        AddBone(AddBone(figure, "Hips"), "Hand");
        return figure.AddComponent<Dancer>();
    }

    public static SceneObject AddBone(SceneObject parent, string name)
    {
        var bone = new SceneObject(name);
        bone.Transform.SetParent(parent.Transform);
        return bone;
    }

    /// <summary>The hips go from one x to another in the clip's time.</summary>
    public static AnimationClip Clip(
        string name,
        float length,
        float from,
        float to,
        WrapMode wrapMode = WrapMode.Once
    ) =>
        new(name, length)
        {
            WrapMode = wrapMode,
            Tracks = [new("Hips") { Positions = new([0f, length], [new(from, 0f, 0f), new(to, 0f, 0f)]) }],
        };

    private void OnStepped(string text)
    {
        Heard.Add(text);
        WhenHeard?.Invoke();
    }

    private void OnPlain() => Heard.Add("plain");
}
