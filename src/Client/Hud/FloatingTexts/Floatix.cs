using System.Globalization;
using Engine;
using Lockstep;

/// <summary>Shows texts that rise from a point of the scene and fade out, newer ones below older ones.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public partial class Floatix : Component
{
    private const int ReadyLabels = 10;
    private const float MergeTime = 1f;
    private const float MinScale = 0.001f;

    /// <summary>The free space between texts side by side, in units.</summary>
    private const float Gap = 4f;

    /// <summary>The height that a rising text needs, in units.</summary>
    private const float TextHeight = 60f;

    // Sorted by the time at which they start to move.
    private readonly List<Entry> shown = [];
    private readonly Stack<Entry> unused = [];

    /// <summary>The minimum height of the next text and the label below it, for each horizontal offset.</summary>
    private readonly Dictionary<float, (float Top, Label Last)> piles = [];
    private readonly System.Random chance = new(1);
    private int counter;

    /// <summary>The height of a text by the seconds since it started to move.</summary>
    public AnimationCurve offsetCurve = AnimationCurve.Linear(0f, 0f, 3f, 40f);
    public AnimationCurve alphaCurve = AnimationCurve.Linear(1f, 1f, 3f, 0f);
    public AnimationCurve scaleCurve = AnimationCurve.Linear(0f, 0f, 0.25f, 1f);

    /// <summary>Converts the point to a screen position. Without it, the texts don't move.</summary>
    public UIFollowTarget? followTarget;

    /// <summary>The maximum random offset of a text's start from the point, in metres.</summary>
    public Vector2 randomOffsetToTarget;

    public bool isVisible => shown.Count > 0;

    private float EndTime => MathF.Max(LastTime(offsetCurve), MathF.Max(LastTime(alphaCurve), LastTime(scaleCurve)));

    public static int Comparison(Entry a, Entry b) => a.movementStart.CompareTo(b.movementStart);

    /// <summary>Creates labels in advance.</summary>
    public void InitObjectsPool()
    {
        while (counter < ReadyLabels)
            unused.Push(CreateNewEntry());
    }

    /// <summary>Shows a text. A number is added to a recent number of the same sign, if there is one.</summary>
    /// <param name="stay">Seconds before the text starts to move.</param>
    /// <param name="fontSize">Null for the default size.</param>
    public void Add(object obj, Color? color, float stay, int? fontSize = null) =>
        Add(obj, color, stay, fontSize, static _ => 0f);

    /// <param name="findAside">Finds the horizontal offset from the point for a text's width, in units.</param>
    /// <inheritdoc cref="Add(object, Color?, float, int?)"/>
    internal void Add(object obj, Color? color, float stay, int? fontSize, Func<float, float> findAside)
    {
        if (!Enabled || LockstepManager.IsCatchingUp)
            return;
        float number = obj is float or int ? Convert.ToSingle(obj, CultureInfo.InvariantCulture) : 0f;
        if (obj is float or int && (number == 0f || Merge(number)))
            return;
        Entry entry = Create();
        entry.stay = stay;
        entry.val = number;
        entry.targetPosition = FindStart();
        entry.label.FontSize = fontSize ?? this.fontSize;
        entry.label.Color = color ?? Color.White;
        entry.label.Alpha = 0f;
        entry.label.Text = number != 0f ? Write(number) : obj.ToString() ?? "";
        entry.aside = findAside(entry.label.Width);
        Place(entry, height: 0f);
        Insert(entry);
    }

    public void AddLocalized(string key, Color? color, float stay, int? fontSize = null) =>
        Add(World.Localization.Get(key), color, stay, fontSize);

    /// <summary>The total height of the texts at a horizontal offset. The next text pushes them up.</summary>
    internal float HeightOf(float aside)
    {
        float height = 0f;
        foreach (Entry entry in shown)
        {
            if (entry.aside == aside)
                height += entry.label.FontSize;
        }
        return height;
    }

    /// <summary>Whether one of these texts would overlap others of a total height that rise from a point.</summary>
    /// <param name="width">The newest text's width.</param>
    /// <param name="without">The horizontal offset of texts that don't count; null if all do.</param>
    internal bool IsInTheWay(Vector3 start, float height, float width, float? without = null)
    {
        foreach (Entry entry in shown)
        {
            if (entry.aside == without)
                continue;
            Vector3 way = entry.label.Transform.LocalPosition - start;
            bool isBeside = MathF.Abs(way.x) >= (entry.label.Width + width) / 2f + Gap;
            if (!isBeside && way.y > -TextHeight && way.y < TextHeight + height)
                return true;
        }
        return false;
    }

    protected override void OnEnabled() => followTarget = followTarget.OrNone() ?? GetComponent<UIFollowTarget>();

    protected override void OnDisabled() => Clear();

    /// <summary>Also destroys the labels, since they aren't children of this object.</summary>
    protected override void OnDestroyed()
    {
        Clear();
        foreach (Entry entry in unused)
            entry.label.SceneObject.Destroy();
    }

    protected override void OnLateFrame()
    {
        if (shown.Count == 0)
            return;
        float now = World.Clock.RealTime;
        float end = EndTime;
        piles.Clear();
        for (int i = shown.Count - 1; i >= 0; i--)
        {
            Entry entry = shown[i];
            float moving = now - entry.movementStart;
            if (moving > end)
            {
                Delete(i);
                continue;
            }
            float scale = MathF.Max(scaleCurve.Evaluate(now - entry.time), MinScale);
            entry.label.Alpha = alphaCurve.Evaluate(moving);
            entry.label.Transform.LocalScale = new(scale, scale, scale);
            (float top, Label? newer) = piles.GetValueOrDefault(entry.aside);
            float height = MathF.Max(top, offsetCurve.Evaluate(moving));
            Place(entry, height);
            if (newer != null && FindOverlap(entry.label, newer) is > 0f and var overlap)
                Place(entry, height += overlap);
            piles[entry.aside] = (height + HeightOf(entry.label), entry.label);
        }
    }

    private static float HeightOf(Label label) => MathF.Round(label.Transform.LocalScale.y * label.FontSize);

    /// <summary>
    /// How far a text has to rise to leave a newer one readable. That one starts elsewhere if their character has moved.
    /// </summary>
    private static float FindOverlap(Label text, Label newer)
    {
        float above = text.Transform.LocalPosition.y - newer.Transform.LocalPosition.y;
        return above > -HeightOf(text) ? HeightOf(newer) - above : 0f;
    }

    private static float LastTime(AnimationCurve curve) => curve.Keys is [.., var last] ? last.Time : 0f;

    private static string Write(float number) =>
        string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(number):+0;-0;+0}");

    private void Place(Entry entry, float height)
    {
        if (!followTarget.IsAlive())
            return;
        Vector3 place = followTarget.GetLocalPosition(entry.targetPosition);
        entry.label.Transform.LocalPosition = new(place.x + entry.aside, place.y + height, 0f);
    }

    private bool Merge(float number)
    {
        float now = World.Clock.RealTime;
        for (int i = shown.Count - 1; i >= 0; i--)
        {
            Entry entry = shown[i];
            if (entry.time + MergeTime < now || entry.val * number <= 0f)
                continue;
            entry.val += number;
            entry.label.Text = Write(entry.val);
            return true;
        }
        return false;
    }

    /// <summary>The text's starting point in the world, with a random offset.</summary>
    private Vector3 FindStart()
    {
        Vector3 start = followTarget.OrNone()?.CalcTargetPosition() ?? Vector3.Zero;
        start.x += Scatter(randomOffsetToTarget.x);
        start.y += Scatter(randomOffsetToTarget.y);
        return start;
    }

    private float Scatter(float range) => (chance.NextSingle() * 2f - 1f) * range;

    private Entry Create()
    {
        Entry entry = unused.Count > 0 ? unused.Pop() : CreateNewEntry();
        entry.time = World.Clock.RealTime;
        entry.label.SceneObject.SetActive(true);
        return entry;
    }

    private void Insert(Entry entry)
    {
        int place = shown.Count;
        while (place > 0 && Comparison(shown[place - 1], entry) > 0)
            place--;
        shown.Insert(place, entry);
    }

    private void Delete(int index)
    {
        shown[index].label.SceneObject.SetActive(false);
        unused.Push(shown[index]);
        shown.RemoveAt(index);
    }

    private void Clear()
    {
        for (int i = shown.Count - 1; i >= 0; i--)
            Delete(i);
    }
}
