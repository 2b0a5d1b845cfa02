using System.Globalization;
using Engine;

/// <summary>Lets texts rise from a point of the scene and fade, the newer ones below the older.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public partial class Floatix : Component
{
    private const int ReadyLabels = 10;
    private const float MergeTime = 1f;
    private const float MinScale = 0.001f;

    /// <summary>What a number needs on its way, to either side, in units.</summary>
    private static readonly Vector2 TextRoom = new(52f, 60f);

    // By the time at which they begin to move.
    private readonly List<Entry> mList = [];
    private readonly Stack<Entry> mUnused = [];

    /// <summary>How high the next text has to be, by how far aside it rises.</summary>
    private readonly Dictionary<float, float> tops = [];
    private readonly System.Random chance = new(1);
    private int counter;

    /// <summary>How high a text has risen, by the seconds since it began.</summary>
    public AnimationCurve offsetCurve = AnimationCurve.Linear(0f, 0f, 3f, 40f);
    public AnimationCurve alphaCurve = AnimationCurve.Linear(1f, 1f, 3f, 0f);
    public AnimationCurve scaleCurve = AnimationCurve.Linear(0f, 0f, 0.25f, 1f);

    /// <summary>Knows where the point shows. Without one the texts stay where they begin.</summary>
    public UIFollowTarget? followTarget;

    /// <summary>How far from the point a text may begin, in metres.</summary>
    public Vector2 randomOffsetToTarget;

    public bool isVisible => mList.Count > 0;

    private float EndTime => MathF.Max(LastTime(offsetCurve), MathF.Max(LastTime(alphaCurve), LastTime(scaleCurve)));

    public static int Comparison(Entry a, Entry b) => a.movementStart.CompareTo(b.movementStart);

    /// <summary>Makes labels before the first texts need them.</summary>
    public void InitObjectsPool()
    {
        while (counter < ReadyLabels)
            mUnused.Push(CreateNewEntry());
    }

    /// <summary>Shows a text. A number joins the one before it, if that is new and of the same sign.</summary>
    /// <param name="stay">Seconds before it moves.</param>
    /// <param name="fontSize">Null for the usual size.</param>
    /// <param name="aside">How far from the point it rises, in units.</param>
    public void Add(object obj, Color? color, float stay, int? fontSize = null, float aside = 0f)
    {
        if (!Enabled)
            return;
        float number = obj is float or int ? Convert.ToSingle(obj, CultureInfo.InvariantCulture) : 0f;
        if (obj is float or int && (number == 0f || Merge(number)))
            return;
        Entry entry = Create();
        entry.stay = stay;
        entry.val = number;
        entry.aside = aside;
        entry.targetPosition = FindStart();
        entry.label.FontSize = fontSize ?? this.fontSize;
        entry.label.Color = color ?? Color.White;
        entry.label.Alpha = 0f;
        entry.label.Text = number != 0f ? Write(number) : obj.ToString() ?? "";
        Place(entry, height: 0f);
        Insert(entry);
    }

    public void AddLocalized(string key, Color? color, float stay, int? fontSize = null) =>
        Add(World.Localization.Get(key), color, stay, fontSize);

    /// <summary>How high the texts that rise so far aside stand already. The next one pushes them up.</summary>
    internal float HeightOf(float aside)
    {
        float height = 0f;
        foreach (Entry entry in mList)
        {
            if (entry.aside == aside)
                height += entry.label.FontSize;
        }
        return height;
    }

    /// <summary>Whether one of its texts would meet others that rise from there, as high as these are together.</summary>
    internal bool IsInTheWay(Vector3 start, float height)
    {
        foreach (Entry entry in mList)
        {
            Vector3 way = entry.label.Transform.LocalPosition - start;
            if (MathF.Abs(way.x) < TextRoom.x && way.y > -TextRoom.y && way.y < TextRoom.y + height)
                return true;
        }
        return false;
    }

    protected override void OnEnabled() => followTarget = followTarget.OrNone() ?? GetComponent<UIFollowTarget>();

    protected override void OnDisabled() => Clear();

    /// <summary>The labels stand beside the object, not below it.</summary>
    protected override void OnDestroyed()
    {
        Clear();
        foreach (Entry entry in mUnused)
            entry.label.SceneObject.Destroy();
    }

    protected override void OnLateFrame()
    {
        if (mList.Count == 0)
            return;
        float now = World.Clock.RealTime;
        float end = EndTime;
        tops.Clear();
        for (int i = mList.Count - 1; i >= 0; i--)
        {
            Entry entry = mList[i];
            float moving = now - entry.movementStart;
            if (moving > end)
            {
                Delete(i);
                continue;
            }
            float scale = MathF.Max(scaleCurve.Evaluate(now - entry.time), MinScale);
            entry.label.Alpha = alphaCurve.Evaluate(moving);
            entry.label.Transform.LocalScale = new(scale, scale, scale);
            float height = MathF.Max(tops.GetValueOrDefault(entry.aside), offsetCurve.Evaluate(moving));
            Place(entry, height);
            tops[entry.aside] = height + MathF.Round(scale * entry.label.FontSize);
        }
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
        for (int i = mList.Count - 1; i >= 0; i--)
        {
            Entry entry = mList[i];
            if (entry.time + MergeTime < now || entry.val * number <= 0f)
                continue;
            entry.val += number;
            entry.label.Text = Write(entry.val);
            return true;
        }
        return false;
    }

    /// <summary>Where the text belongs for as long as it shows.</summary>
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
        Entry entry = mUnused.Count > 0 ? mUnused.Pop() : CreateNewEntry();
        entry.time = World.Clock.RealTime;
        entry.label.SceneObject.SetActive(true);
        return entry;
    }

    private void Insert(Entry entry)
    {
        int place = mList.Count;
        while (place > 0 && Comparison(mList[place - 1], entry) > 0)
            place--;
        mList.Insert(place, entry);
    }

    private void Delete(int index)
    {
        mList[index].label.SceneObject.SetActive(false);
        mUnused.Push(mList[index]);
        mList.RemoveAt(index);
    }

    private void Clear()
    {
        for (int i = mList.Count - 1; i >= 0; i--)
            Delete(i);
    }
}
