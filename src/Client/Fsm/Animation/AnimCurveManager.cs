using System.Runtime.CompilerServices;
using Engine;
using Lockstep.Math;
using Lockstep.Util;
using Newtonsoft.Json;

/// <summary>
/// The movement curves of a character's states: sampled positions, by the id of the curve. In each step the character
/// moves by the difference between two samples.
/// </summary>
public class AnimCurveManager : Component
{
    // Characters with the same text share its parsed curves, which are never changed.
    private static readonly ConditionalWeakTable<TextAsset, Dictionary<string, LCurveItem>> parsed = [];

    /// <summary>The curves, as <c>{ "curveItems": [ { "id": "dash", "points": [ { "x": 0, "y": 0, "z": 15000 } ] } ] }</c>. 15000 is 1.5.</summary>
    public TextAsset? curveItemsJsonData;

    /// <summary>Used instead of <see cref="curveItemsJsonData"/> where both are set.</summary>
    public TextAsset? lCurveItemsJsonData;

    private readonly HashSet<string> missing = [];
    private IReadOnlyDictionary<string, LCurveItem>? animLCurves;

    private TextAsset? OwnText => lCurveItemsJsonData.OrNone() ?? curveItemsJsonData;

    /// <summary>Loads the character's own curves.</summary>
    public void InitData()
    {
        if (!curveItemsJsonData.IsAlive())
            Log.Warning($"No curve json data is set in AnimCurveManager of [{SceneObject.Name}]");
        ReturnToOwnCurves();
    }

    /// <summary>Replaces all curves. An invalid text is logged and changes nothing.</summary>
    public void ResetCurveData(TextAsset text) => animLCurves = Parse(text) ?? animLCurves;

    /// <summary>
    /// Adds curves to the loaded ones and replaces those with the same ids. An invalid text is logged and changes
    /// nothing.
    /// </summary>
    public void MergeCurveData(TextAsset text)
    {
        if (animLCurves == null || Parse(text) is not { } added)
            return;
        // Other characters may share the current table, so the merge goes into a copy.
        var merged = new Dictionary<string, LCurveItem>(animLCurves);
        foreach ((string id, LCurveItem curve) in added)
            merged[id] = curve;
        animLCurves = merged;
    }

    /// <summary>
    /// The movement between two times of an animation, with one sample for each of its frames. False without such a
    /// curve, or if no time has passed.
    /// </summary>
    public bool GetDeltaMoveByFrame(
        string id,
        LFloat prevTime,
        LFloat curTime,
        LFloat frameRate,
        out LVector3 deltaMove
    )
    {
        deltaMove = LVector3.zero;
        if (prevTime < 0 || curTime <= prevTime || !TryFind(id, out LCurveItem curve))
            return false;
        deltaMove = GetPositionByFrame(curve, curTime, frameRate) - GetPositionByFrame(curve, prevTime, frameRate);
        return true;
    }

    /// <summary>The movement between two normalised times, 0 to 1. A start below 0 counts as the origin.</summary>
    public bool GetDeltaMoveByNormalizedTime(string id, LFloat prevTime, LFloat curTime, out LVector3 deltaMove)
    {
        deltaMove = LVector3.zero;
        if (curTime < prevTime || curTime < 0 || curTime > 1 || !TryFind(id, out LCurveItem curve))
            return false;
        LVector3 before = prevTime < 0 ? LVector3.zero : GetPositionByNormalizedTime(curve, prevTime);
        deltaMove = GetPositionByNormalizedTime(curve, curTime) - before;
        return true;
    }

    public LVector3 GetPositionByFrame(LCurveItem curve, LFloat time, LFloat frameRate) =>
        curve.points![GetTimeIdx(time, frameRate, curve.points.Length)].ToLVector3();

    public LVector3 GetPositionByNormalizedTime(LCurveItem curve, LFloat time)
    {
        int last = curve.points!.Length - 1;
        return curve.points[time < 1 ? (time * last).Floor() : last].ToLVector3();
    }

    /// <summary>The index of a time's sample, at most the last one.</summary>
    public int GetTimeIdx(LFloat timer, LFloat frameRate, int offsetCount) =>
        Math.Min(offsetCount - 1, (timer * frameRate).ToInt());

    internal void ReturnToOwnCurves()
    {
        animLCurves = null;
        if (curveItemsJsonData.IsAlive())
            ResetCurveData(OwnText!);
    }

    /// <summary>Whether a text holds valid curves. If not, the reason is logged.</summary>
    internal static bool CanRead(TextAsset text) => Parse(text) != null;

    protected override void OnCreated() => InitData();

    private bool TryFind(string id, out LCurveItem curve)
    {
        curve = null!;
        if (animLCurves == null)
            return false;
        if (animLCurves.TryGetValue(id, out curve!))
            return curve.points!.Length > 0;
        if (id != "" && missing.Add(id))
            Log.Warning($"[{SceneObject.Name}] has no curve [{id}] in {OwnText?.Name}");
        return false;
    }

    /// <summary>Null for a text that can't be used.</summary>
    private static Dictionary<string, LCurveItem>? Parse(TextAsset text)
    {
        if (parsed.TryGetValue(text, out Dictionary<string, LCurveItem>? curves))
            return curves;
        try
        {
            curves = Read(text.Text);
            parsed.Add(text, curves);
            return curves;
        }
        catch (JsonException exception)
        {
            Log.Warning($"Curve text [{text.Name}] can't be used: {exception.Message}");
            return null;
        }
    }

    private static Dictionary<string, LCurveItem> Read(string json)
    {
        LCurveItem[] items =
            JsonUtil.ToObject<LCurveItems>(json).curveItems ?? throw new JsonException("curveItems is missing");
        var curves = new Dictionary<string, LCurveItem>();
        for (int i = 0; i < items.Length; i++)
        {
            if (string.IsNullOrEmpty(items[i]?.id))
                throw new JsonException($"curveItems[{i}].id is missing");
            if (items[i].points is not { } points || Array.IndexOf(points, null) >= 0)
                throw new JsonException($"curveItems[{i}].points ({items[i].id}) is missing or has an empty place");
            curves[items[i].id!] = items[i];
        }
        return curves;
    }
}

/// <summary>A curve manager that stays when scenes change.</summary>
public class PassiveAnimCurveManager : AnimCurveManager
{
    public static PassiveAnimCurveManager? Instance => Living<PassiveAnimCurveManager>.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        SceneObject.KeepAcrossScenes();
        Living<PassiveAnimCurveManager>.Instance = this;
    }
}

/// <summary>Names the curves that an AI template adds to its character's <see cref="AnimCurveManager"/>.</summary>
public class AnimCurveLoader : Component
{
    public TextAsset? animCurve;
}
