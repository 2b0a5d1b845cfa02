/*
 * Keeps the names and signatures that scripts call, while the work and the state stay in other
 * classes: the seed and the count of draws, for example, live in SimulationRandom, so scripts and
 * C# see the same values. Scripts reach the members because the Tools list of ScriptTypes holds
 * this class. Renaming or removing one can therefore break a script although the C# code still
 * compiles. Several functions come in two forms, one with the simulation's LFloat and LVector3 and
 * one with the engine's float and Vector3.
 */
using System.Globalization;
using System.Text;
using Engine;
using Lockstep.Collision;
using Lockstep.Math;
using Lua;

/// <summary>
/// The functions that scripts know by this name. They forward to <see cref="SimulationRandom"/>,
/// <see cref="Targeting"/>, <see cref="SceneObjects"/>, <see cref="Bodies"/>, <see cref="Cells"/>, <see cref="Texts"/>
/// and <see cref="ScriptHelp"/>, which C# calls directly.
/// </summary>
public static class UtilEx
{
    /// <summary>
    /// Read once, when this class initializes, so it keeps the value that Targeting.Nowhere had
    /// then.
    /// </summary>
    public static readonly LVector3 INVALID_POS = Targeting.Nowhere;

    /// <summary>
    /// These four are delegates in fields, and readonly matters: EmptySlots of ScriptTypes sets
    /// writable static delegate fields of the listed types to null when the world changes, and
    /// skips these only because they are readonly.
    /// </summary>
    public static readonly Func<string, float> ToFloat = Cells.ToFloat;
    public static readonly Func<string, int> ToInt = Cells.ToInt;
    /// <summary>
    /// The same conversion as ToInt under a second name, so a change to Cells.ToInt affects both.
    /// </summary>
    public static readonly Func<string, int> ToEInt = Cells.ToInt;
    public static readonly Func<string, string> ToStr = Cells.ToStr;

    /// <summary>
    /// Setting it writes straight into the generator that C# uses too, so a script that assigns a
    /// seed changes the later draws of the whole simulation.
    /// </summary>
    public static ulong intSeed
    {
        get => SimulationRandom.Seed;
        set => SimulationRandom.Seed = value;
    }

    public static int rndCalls
    {
        get => SimulationRandom.Draws;
        set => SimulationRandom.Draws = value;
    }

    /// <summary>
    /// Gives out the builder itself, not its text, so whoever appends to it or clears it changes
    /// what others read from it.
    /// </summary>
    public static StringBuilder _sb => SimulationRandom.CallStacks;

    public static int RandomRange(int min, int max) => SimulationRandom.Range(min, max);

    /// <summary>
    /// In C#, two int arguments pick the overload above, which returns an int; at least one LFloat
    /// is needed to get here.
    /// </summary>
    public static LFloat RandomRange(LFloat min, LFloat max) => SimulationRandom.Range(min, max);

    /// <summary>
    /// Goes to RangeInclusive, while RandomRange goes to Range, so the two can't be swapped without
    /// checking the upper bound.
    /// </summary>
    public static int RandomRangeInt(int min, int max) => SimulationRandom.RangeInclusive(min, max);

    public static LFloat RandomValue() => SimulationRandom.Value();

    public static LFloat PeekRandomValue() => SimulationRandom.PeekValue();

    public static LFloat RandomRatio() => SimulationRandom.Ratio();

    public static LFloat RandomRatio(LFloat max) => SimulationRandom.Ratio(max);

    public static bool TestRatio(LFloat ratio) => SimulationRandom.TestRatio(ratio);

    public static void ResetRandom() => SimulationRandom.Reset();

    /// <summary>
    /// Without a radius, null goes on to Targeting, which decides what that means. The overload for
    /// Vector3 has no such default and needs a radius.
    /// </summary>
    public static FightableCharacter? FindCharacter(
        List<FightableCharacter> characters,
        LVector3 center,
        LFloat? radius = null,
        CharacterFindMode mode = CharacterFindMode.Closest
    ) => Targeting.FindCharacter(characters, center, radius, mode);

    public static FightableCharacter? FindCharacter(
        List<FightableCharacter> characters,
        Vector3 center,
        float radius,
        CharacterFindMode mode = CharacterFindMode.Closest
    ) => Targeting.FindCharacter(characters, center, radius, mode);

    public static FightableCharacter? FindOpponentToLock(
        List<FightableCharacter> characters,
        FightableCharacter self,
        LVector3 dir,
        AutoLockInfo lockInfo
    ) => Targeting.FindOpponentToLock(characters, self, dir, lockInfo);

    public static bool IsLCharacterInRadius(FightableCharacter? character, LVector3 center, LFloat radius) =>
        Targeting.IsCharacterInRadius(character, center, radius);

    /// <summary>
    /// The distance is assigned even when the result is false, as C# demands of an out parameter.
    /// </summary>
    public static bool IsLCharacterInRadius(
        FightableCharacter? character,
        LVector3 center,
        LFloat radius,
        out LFloat distance
    ) => Targeting.IsCharacterInRadius(character, center, radius, out distance);

    /// <summary>
    /// Ends in the same Targeting method as IsLCharacterInRadius, so both names give the same
    /// answer.
    /// </summary>
    public static bool IsCharacterInRadius(FightableCharacter? character, LVector3 center, LFloat radius) =>
        Targeting.IsCharacterInRadius(character, center, radius);

    public static bool IsCharacterInRadius(
        FightableCharacter? character,
        LVector3 center,
        LFloat radius,
        out LFloat distance
    ) => Targeting.IsCharacterInRadius(character, center, radius, out distance);

    public static bool IsCharacterInRing(FightableCharacter? character, Vector3 center, float min, float max) =>
        Targeting.IsCharacterInRing(character, center, min, max);

    public static bool IsCharacterInRectangle(
        FightableCharacter? character,
        Transform center,
        Vector2 rect,
        float threshold
    ) => Targeting.IsCharacterInRectangle(character, center, rect, threshold);

    public static bool IsInFrontOf(KvTransform self, KvTransform target, LFloat cosAngle) =>
        Targeting.IsInFrontOf(self, target, cosAngle);

    public static bool IsInBackOf(KvTransform self, KvTransform target, LFloat cosAngle) =>
        Targeting.IsInBackOf(self, target, cosAngle);

    public static bool IsInFrontOf(Transform self, Transform target, float cosAngle) =>
        Targeting.IsInFrontOf(self, target, cosAngle);

    public static bool IsInBackOf(Transform self, Transform target, float cosAngle) =>
        Targeting.IsInBackOf(self, target, cosAngle);

    /// <summary>
    /// In C# the declared type of the argument picks the overload: a FightableCharacter is tested
    /// by Targeting, a transform, scene object or other component by SceneObjects.
    /// </summary>
    public static bool IsValid(FightableCharacter? character) => Targeting.IsValid(character);

    public static bool IsValid(Transform? transform) => SceneObjects.IsValid(transform);

    public static bool IsValid(SceneObject? sceneObject) => SceneObjects.IsValid(sceneObject);

    public static bool IsValid(Component? component) => SceneObjects.IsValid(component);

    public static bool IsValidScale(Vector3 scale) => SceneObjects.IsValidScale(scale);

    public static string RemoveClonePostfix(string name) => SceneObjects.RemoveClonePostfix(name);

    public static Component CloneComponent(Component component, SceneObject target) =>
        SceneObjects.CloneComponent(component, target);

    public static KvColliderProxy? GetKvCollider(SceneObject sceneObject) => Bodies.GetKvCollider(sceneObject);

    public static Collider? GetInteractiveCollider(SceneObject sceneObject) =>
        Bodies.GetInteractiveCollider(sceneObject);

    /// <summary>
    /// Reads the height directly and so needs a collider, whereas GetKvCollider may return null:
    /// test its result first. GetColliderHeight differs in that it accepts null and leaves that
    /// case to Bodies.
    /// </summary>
    public static LFloat GetKvColliderHeight(KvColliderProxy collider) => collider.Height;

    public static float GetColliderHeight(Collider? collider) => Bodies.GetColliderHeight(collider);

    public static float GetColliderRadius(Collider? collider) => Bodies.GetColliderRadius(collider);

    public static Transform GetFloatingPivot(Transform root, string name, float heightOffset) =>
        Bodies.GetFloatingPivot(root, name, heightOffset);

    public static Transform GetFloatingPivot(Transform root, string name, Vector3 posOffset) =>
        Bodies.GetFloatingPivot(root, name, posOffset);

    public static void ResetFloatingPivot(Transform pivot, Vector3 posOffset) =>
        Bodies.ResetFloatingPivot(pivot, posOffset);

    /// <summary>
    /// The result may be null, so callers have to test it before they use the state.
    /// </summary>
    public static BaseState? FindState(IReadOnlyList<BaseState> states, string? name) =>
        Vantrels.FindState(states, name);

    public static bool IsInteger(object? value) => Cells.IsInteger(value);

    public static bool IsFloat(object? value) => Cells.IsFloat(value);

    public static bool IsNumberic(object? value) => Cells.IsNumeric(value);

    public static Vector3 ParseVector3(string? v, char separator) => Cells.ParseVector3(v, separator);

    /// <summary>
    /// The invariant culture keeps the point as decimal sign, so (1.5, 2, 3) gives "1.5,2,3". Under
    /// a culture with decimal commas it would become "1,5,2,3", which splits into four parts.
    /// ParseVector3 needs ',' as its separator to read this text.
    /// </summary>
    public static string FormatVector3(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"{v.x},{v.y},{v.z}");

    /// <summary>
    /// Returns nothing: the numbers arrive in the list that the caller passes in.
    /// </summary>
    public static void GetListLFloat(TableHandle table, List<LFloat> list) => Cells.GetListLFloat(table, list);

    public static string ConvertIntToStringNoGC_0_To_100(int v) => Texts.Small(v);

    public static string ConvertIntToStringNoGC_x0_To_x100(int v) => Texts.Times(v);

    public static string ConvertIntToStringNoGC_0P_To_100P(int v) => Texts.Percent(v);

    public static string toHexString(byte[] bytes) => Texts.ToHex(bytes);

    public static bool ContainChinese(string text) => Texts.ContainChinese(text);

    public static void PrintJsonObject(string header, JsonObject? json) => Texts.PrintJson(header, json);

    /// <summary>
    /// The tuple reads both values before it writes either, so no temporary variable is needed:
    /// with a = 1 and b = 2, the pair (2, 1) is formed first and then stored. By ref, the caller's
    /// own variables change.
    /// </summary>
    public static void Swap<T>(ref T a, ref T b) => (a, b) = (b, a);

    public static string? DumpLuaStack() => ScriptHelp.Stack();

    public static TableHandle NewLuaTable(int arrayCapacity, int hashCapacity) =>
        ScriptHelp.NewTable(arrayCapacity, hashCapacity);

    /// <summary>
    /// Answers for the running process: a 32-bit process gives false even on a 64-bit system.
    /// </summary>
    public static bool Is64BitOS() => Environment.Is64BitProcess;

    // Profiling calls. They measure nothing in this build; callers only pass back what they get.

    public static object? StartProfiler(string tag) => null;

    /// <summary>
    /// Must accept null, since that is what StartProfiler returns.
    /// </summary>
    public static void StopProfiler(object? profiler) { }

    public static object? StartSimpleProfiler(string label) => null;

    public static object? StartSimpleProfilerFormat(string label, params object?[] args) => null;

    public static void RecordSimpleProfiler(object? profiler, string label) { }

    public static void StopSimpleProfiler(object? profiler) { }

    public static void DumpProfilersAndReset() { }

    public static void ResetAllProfilers() { }

    /// <summary>
    /// Returns the very same delegate without a wrapper, null included, so a caller can still
    /// compare it or unsubscribe with it.
    /// </summary>
    public static Action? ProfiledCb(string tag, Action? callback) => callback;

    public static Action<T>? ProfiledCb<T>(string tag, Action<T>? callback) => callback;

    public static Action<T1, T2>? ProfiledCb<T1, T2>(string tag, Action<T1, T2>? callback) => callback;
}
