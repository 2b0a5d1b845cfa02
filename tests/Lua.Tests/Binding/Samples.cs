/*
 * Gives the binding tests C# types to expose to scripts. Spot is a value type with operators,
 * Actor and Boss are a base and a derived class with overridden and hidden members, and Tools
 * holds static methods for overloads, conversions, collections and callbacks. The tests compare
 * results as text, so ToString and the constants returned here are part of what they expect:
 * changing Numbers or the greeting of Boss breaks them.
 */
namespace Samples;

#pragma warning disable CA1822 // The tests want methods of objects.

public struct Spot(double x, double y)
{
    public double x = x;
    public double y = y;

    public double Length => Math.Sqrt(x * x + y * y);

    /// <summary>
    /// Changes the struct in place, so a script's s:Move(5) must act on the script's own copy: (1,
    /// 2) becomes (6, 2).
    /// </summary>
    public void Move(double dx) => x += dx;

    public static Spot operator +(Spot a, Spot b) => new(a.x + b.x, a.y + b.y);

    public static Spot operator -(Spot a) => new(-a.x, -a.y);

    public static Spot operator *(Spot a, double factor) => new(a.x * factor, a.y * factor);

    public static Spot operator *(double factor, Spot a) => a * factor;

    /// <summary>
    /// Orders spots by distance from the origin, not by coordinates: (1, 2) is about 2.24 away and
    /// (2, 2) about 2.83.
    /// </summary>
    public static bool operator <(Spot a, Spot b) => a.Length < b.Length;

    public static bool operator >(Spot a, Spot b) => b < a;

    public override string ToString() => $"({x}, {y})";
}

public class Actor
{
    public delegate void DamageCorrector(Actor attacker, ref int damage, out string? reason);

    public enum Stance
    {
        Idle,
        /// <summary>
        /// The gap after Idle, which is 0, lets a test tell the value 5 from the position 1.
        /// </summary>
        Guard = 5,
    }

    public const int MaxLevel = 99;
    public static int created;

    public string name;
    public int level = 1;
    public long money;
    public float speed;
    public bool isHidden;
    public Stance stance;
    public Spot spot;
    public Actor? friend;
    public Action<int>? onHit;
    public DamageCorrector? corrector;

    public Actor(string name = "nobody")
    {
        this.name = name;
        // Counts Boss and Ghost objects too, since their constructors run this one.
        created++;
    }

    public event Action<Actor, string>? Spoke;

    public string Title { get; set; } = "";
    public int Power => level * 10;
    public bool IsDestroyed { get; set; }

    public void Say(string text) => Spoke?.Invoke(this, text);

    public int Add(int a, int b) => a + b;

    /// <summary>
    /// Adding the negated spot gives the difference: (3, 4) + -(3, 0) = (0, 4), whose length is 4.
    /// </summary>
    public double Distance(in Spot other) => (spot + -other).Length;

    public int Rank() => 1;

    public virtual string Greet() => "I am " + name;

    public string Ask(Actor other) => other.Greet();

    public int Hurt(int damage)
    {
        // Stays only when no corrector is set, and then becomes the title. A corrector must assign
        // its out parameter, and a null from it leaves Title as it was. onHit gets the damage
        // after correction.
        string? reason = "stale";
        corrector?.Invoke(this, ref damage, out reason);
        onHit?.Invoke(damage);
        Title = reason ?? Title;
        return damage;
    }

    public void Fail(string text) => throw new InvalidOperationException(text);

    public override string ToString() => name;
}

public class Boss : Actor
{
    public Boss()
        : base("boss") { }

    /// <summary>
    /// Hides Actor's Title instead of overriding it, so code with an Actor reference still gets the
    /// settable one; Rank below works the same way.
    /// </summary>
    public new string Title => "big";

    public new int Rank() => 2;

    public override string Greet() => "Fear me";
}

/// <summary>A kind of actor that no test registers.</summary>
internal class Ghost : Actor
{
    public string Secret => "boo";
}

public class Unregistered
{
    public string Secret => "boo";
}

public static class Tools
{
    public static Func<int, int>? Twice;
    public static Func<string, object?>? Ask;
    public static readonly Unregistered Opaque = new();

    // Overloads.
    public static string Pick(int value) => "int " + value;

    public static string Pick(double value) => "double " + value;

    public static string Pick(string value) => "string " + value;

    public static string Pick(bool value) => "bool " + value;

    public static string Pick(Actor value) => "Actor " + value;

    public static string Pick(Boss value) => "Boss " + value;

    public static string Pick(object value) => "object " + value;

    public static string Pick(Action value) => "Action";

    public static string Pick(Lua.TableHandle value) => "table";

    public static string Pick(int value, int other) => "two ints";

    public static string Mean(int a, int b, int c) => "ints";

    public static string Mean(float a, float b, float c) => "floats";

    public static string Load(string name, Action<Actor> loaded) => "delegate";

    public static string Load(string name, Lua.FunctionHandle loaded) => "function";

    public static string Optional(string text, int count = 3, string? end = "!") => text + count + end;

    public static string Join(string separator, params object?[] parts) => string.Join(separator, parts);

    public static int Sum(params int[] numbers) => numbers.Sum();

    public static bool TryParse(string text, out int value) => int.TryParse(text, out value);

    public static void Swap(ref int a, ref int b) => (a, b) = (b, a);

    public static int ToInt(int value) => value;

    public static byte ToByte(byte value) => value;

    public static long ToLong(long value) => value;

    public static string ToText(string? value) => value ?? "null";

    public static Actor.Stance ToStance(Actor.Stance value) => value;

    public static int CountBytes(byte[] bytes) => bytes.Length;

    public static int? Maybe(int? value) => value;

    public static char Initial(string text, char standard) => text.Length > 0 ? text[0] : standard;

    public static object? Same(object? value) => value;

    public static string TypeName(object? value) => value?.GetType().Name ?? "null";

    public static int[] Numbers() => [10, 20, 30];

    public static Actor.Stance[] Stances() => [Actor.Stance.Idle, Actor.Stance.Guard];

    public static List<string> Names() => ["a", "b"];

    public static Dictionary<string, int> Levels() => new() { ["knight"] = 5, ["mage"] = 7 };

    public static void FindNames(List<string> names, string added) => names.Add(added);

    /// <summary>
    /// Needs a list with an item in it, as RemoveAt(0) throws on an empty one.
    /// </summary>
    public static int Shorten(List<float> numbers)
    {
        numbers.RemoveAt(0);
        return numbers.Count;
    }

    /// <summary>
    /// Needs two doors or more. The write comes before the callback, so a change that the callback
    /// makes to the script's own table has to coexist with it.
    /// </summary>
    public static void Lock(bool[] doors, Action<int> done)
    {
        doors[1] = true;
        done(1);
    }

    public static IEnumerable<int> CountTo(int last)
    {
        for (int i = 1; i <= last; i++)
            yield return i;
    }

    /// <summary>
    /// With 0 times the action isn't touched, so the error for Repeat(0, nil) has to come from the
    /// binding before this runs.
    /// </summary>
    public static void Repeat(int times, Action<int> action)
    {
        for (int i = 0; i < times; i++)
            action(i);
    }

    /// <summary>Takes processor time, and only one step of the script.</summary>
    public static void Work(int milliseconds)
    {
        // Spins instead of sleeping, so the thread stays busy until the time has passed; zero or
        // less returns at once.
        for (long end = Environment.TickCount64 + milliseconds; Environment.TickCount64 < end; )
            Thread.SpinWait(100);
    }

    /// <summary>
    /// The closure keeps the actor itself, so calling it raises the level of that object.
    /// </summary>
    public static Action Adder(Actor actor) => () => actor.level++;

    public static void Cancel() => throw new OperationCanceledException();

    public static T Generic<T>(T value) => value;

    public static Type Reveal() => typeof(Actor);
}
