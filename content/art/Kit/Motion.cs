using Engine;

namespace Art;

/// <summary>A foot's pose: its ball's offset from the rest pose, then pitch and heading in degrees.</summary>
public readonly record struct Step(Vector3 Way, float Pitch = 0f, float Heading = 0f);

/// <summary>
/// An animation clip. Poses are written as a table of keys (see <see cref="Sheet"/>) or as curves over the clip's time
/// from 0 to 1. Feet stay on the ground unless they are moved by steps; the knees follow by inverse kinematics.
/// </summary>
public sealed class Motion(string name, float seconds, bool loops = false)
{
    private readonly Dictionary<string, Func<float, Vector3>> turns = [];
    private readonly Dictionary<string, Func<float, Vector3>> shifts = [];
    private readonly Dictionary<string, Func<float, Vector3>> scales = [];
    private readonly Dictionary<string, Func<float, Step>> steps = [];

    public string Name { get; } = name;
    public float Seconds { get; } = seconds;
    public bool Loops { get; } = loops;

    /// <summary>Keeps its last pose when it is over.</summary>
    public bool Stays { get; init; }

    /// <summary>The figure's speed in the clip, which blows loose parts such as hair backwards.</summary>
    public float Speed { get; init; }

    public IEnumerable<string> Scaled => scales.Keys;
    public IEnumerable<string> Shifted => shifts.Keys;

    /// <summary>
    /// Adds keys, one line per bone: the kind of change, the bone, then <c>seconds: x y z</c> for each pose. Missing
    /// numbers are 0. Keys are interpolated smoothly.
    /// <code>
    /// turn    Chest 0: 4 | .34: -6 36 4 | .9: 4        degrees: over ahead, to the right, right side up
    /// both    Arm   0: 0 | .2: -80 0 20                the same for ArmR and, mirrored, ArmL
    /// shift   Hips  0: 0 | .2: 0 -.1                   metres from the resting place
    /// scale   Head  0: 1 1 1 | .3: 1.1 .9 1.1
    /// stretch Hips  0: 1 | .1: .8                      height, the volume kept
    /// step    FootR 0: 0 | .2: 0 .1 .2 30              metres from the resting place, then the heel's raise in degrees
    /// </code>
    /// </summary>
    /// <param name="text">The lines.</param>
    /// <param name="size">Multiplies all metres.</param>
    /// <param name="slow">Multiplies all seconds.</param>
    public Motion Sheet(string text, float size = 1f, float slow = 1f)
    {
        foreach (
            string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        )
        {
            string[] words = line.Split(' ', 3, StringSplitOptions.RemoveEmptyEntries);
            Func<float, float[]> keys = Joined(words[2], slow);
            Func<float, Vector3> vector = course => keys(course) is var at ? new(at[0], at[1], at[2]) : default;
            _ = words[0] switch
            {
                "turn" => Turn(words[1], vector),
                "both" => TurnBoth(words[1], vector),
                "shift" => Shift(words[1], course => vector(course) * size),
                "scale" => Scale(words[1], vector),
                "stretch" => Scale(words[1], course => Stretched(keys(course)[0])),
                "step" => Foot(words[1][^1], course => new(vector(course) * size, keys(course)[3])),
                _ => throw new FormatException(line),
            };
        }
        return this;
    }

    /// <summary>Rotates around the bone's axes, in degrees: x forward, y right, z lifts the right side.</summary>
    public Motion Turn(string bone, Func<float, Vector3> curve)
    {
        turns[bone] = curve;
        return this;
    }

    /// <summary>Rotates both bones of a pair, the left one mirrored and perhaps delayed.</summary>
    public Motion TurnBoth(string bone, Func<float, Vector3> curve, float leftLater = 0f) =>
        Turn(bone + 'R', curve)
            .Turn(
                bone + 'L',
                course =>
                {
                    Vector3 turn = curve(Mathf.Repeat(course + leftLater, 1f));
                    return new(turn.x, -turn.y, -turn.z);
                }
            );

    /// <summary>Raises the heads, except in death, since cameras look down on figures.</summary>
    public static Motion[] HeadsUp(float degrees, params Motion[] motions)
    {
        foreach (Motion motion in motions.Where(static motion => !motion.Stays))
        {
            Func<float, Vector3>? curve = motion.turns.GetValueOrDefault("Head");
            motion.Turn("Head", course => (curve?.Invoke(course) ?? default) - new Vector3(degrees, 0f, 0f));
        }
        return motions;
    }

    /// <summary>The same poses in reverse order, for example to get up after a fall.</summary>
    public Motion Backwards(string newName, float slow = 1f)
    {
        var back = new Motion(newName, Seconds * slow);
        Turned(turns, back.turns);
        Turned(shifts, back.shifts);
        Turned(scales, back.scales);
        Turned(steps, back.steps);
        return back;

        static void Turned<T>(Dictionary<string, Func<float, T>> from, Dictionary<string, Func<float, T>> to)
        {
            foreach ((string bone, Func<float, T> curve) in from)
                to[bone] = course => curve(1f - course);
        }
    }

    /// <summary>The mirrored clip, with left and right swapped.</summary>
    public Motion Mirrored(string newName)
    {
        var twin = new Motion(newName, Seconds, Loops) { Stays = Stays, Speed = Speed };
        foreach ((string bone, Func<float, Vector3> curve) in turns)
            twin.Turn(Other(bone), course => curve(course) is var turn ? new(turn.x, -turn.y, -turn.z) : default);
        foreach ((string bone, Func<float, Vector3> curve) in shifts)
            twin.Shift(Other(bone), course => Across(curve(course)));
        foreach ((string bone, Func<float, Vector3> curve) in scales)
            twin.Scale(Other(bone), curve);
        foreach ((string foot, Func<float, Step> path) in steps)
            twin.steps[Other(foot)] = course =>
                path(course) is var step ? new(Across(step.Way), step.Pitch, -step.Heading) : default;
        return twin;

        static Vector3 Across(Vector3 way) => way with { x = -way.x };

        static string Other(string bone) =>
            bone[^1] switch
            {
                'R' => bone[..^1] + 'L',
                'L' => bone[..^1] + 'R',
                _ => bone,
            };
    }

    /// <summary>Moves a bone from its resting position, in metres.</summary>
    public Motion Shift(string bone, Func<float, Vector3> curve)
    {
        shifts[bone] = curve;
        return this;
    }

    public Motion Scale(string bone, Func<float, Vector3> curve)
    {
        scales[bone] = curve;
        return this;
    }

    public Motion Foot(char side, Func<float, Step> path)
    {
        steps["Foot" + side] = path;
        return this;
    }

    /// <summary>
    /// Makes the feet run or walk at <see cref="Speed"/>: a foot on the ground moves back exactly as fast as the figure
    /// moves on.
    /// </summary>
    public Motion Stride(float standing, float lift, float ahead = 0f, float spread = 0f)
    {
        Foot('R', course => Stepping(course, spread));
        return Foot('L', course => Stepping(Mathf.Repeat(course + 0.5f, 1f), -spread));

        Step Stepping(float course, float side)
        {
            float reach = Speed * Seconds * standing / 2f;
            if (course < standing)
            {
                float t = course / standing;
                return new(new(side, 0f, ahead + reach * (1f - 2f * t)), 55f * MathF.Max(0f, t - 0.45f) / 0.55f);
            }
            float swing = (course - standing) / (1f - standing);
            float slope = -Speed * Seconds * (1f - standing);
            float z = Hermite(ahead - reach, ahead + reach, slope * 0.7f, slope * 0.5f, swing);
            float high = Mathf.Pow(Mathf.Sin(MathF.PI * Mathf.Pow(swing, 0.8f)), 1.2f) * lift;
            float pitch = Hermite(55f, 0f, 160f, 60f, swing);
            return new(new(side, high, z), pitch);
        }
    }

    internal Vector3 TurnAt(string bone, float course) =>
        turns.TryGetValue(bone, out Func<float, Vector3>? curve) ? curve(course) : default;

    internal Vector3 ShiftAt(string bone, float course) =>
        shifts.TryGetValue(bone, out Func<float, Vector3>? curve) ? curve(course) : default;

    internal Vector3 ScaleAt(string bone, float course) =>
        scales.TryGetValue(bone, out Func<float, Vector3>? curve) ? curve(course) : Vector3.One;

    internal Step StepAt(string foot, float course) =>
        steps.TryGetValue(foot, out Func<float, Step>? path) ? path(course) : default;

    private static Vector3 Stretched(float height) => new(1f / MathF.Sqrt(height), height, 1f / MathF.Sqrt(height));

    /// <summary>A smooth curve through keys without overshooting. A loop's last key leads to the first.</summary>
    private Func<float, float[]> Joined(string text, float slow)
    {
        List<(float Time, float[] Values)> keys = [.. text.Split('|').Select(key => KeyOf(key, slow))];
        if (Loops && keys[^1].Time < Seconds)
            keys.Add((keys[0].Time + Seconds, keys[0].Values));
        return course =>
        {
            float time = course * Seconds;
            int next = keys.FindIndex(key => key.Time > time);
            if (next <= 0)
                return keys[next < 0 ? ^1 : 0].Values;
            (float Time, float[] Values) from = keys[next - 1];
            (float Time, float[] Values) to = keys[next];
            (float Time, float[] Values) before = next > 1 ? keys[next - 2] : Around(-Seconds, keys.Count - 2, from);
            (float Time, float[] Values) after = next + 1 < keys.Count ? keys[next + 1] : Around(Seconds, 1, to);
            float length = to.Time - from.Time;
            var values = new float[from.Values.Length];
            for (int i = 0; i < values.Length; i++)
            {
                float start = Slope(before.Values[i], from.Values[i], to.Values[i], from.Time - before.Time, length);
                float end = Slope(from.Values[i], to.Values[i], after.Values[i], length, after.Time - to.Time);
                values[i] = Hermite(
                    from.Values[i],
                    to.Values[i],
                    start * length,
                    end * length,
                    (time - from.Time) / length
                );
            }
            return values;
        };

        (float, float[]) Around(float later, int index, (float Time, float[] Values) end) =>
            Loops && keys.Count > 2 ? (keys[index].Time + later, keys[index].Values) : end;
    }

    private static (float, float[]) KeyOf(string key, float slow)
    {
        string[] words = key.Split([' ', ':'], StringSplitOptions.RemoveEmptyEntries);
        var values = new float[4];
        for (int i = 1; i < words.Length; i++)
            values[i - 1] = float.Parse(words[i]);
        return (float.Parse(words[0]) * slow, values);
    }

    /// <summary>The steepness at a key: none at a turning point, so that poses hold.</summary>
    private static float Slope(float before, float at, float after, float earlier, float later)
    {
        if (earlier <= 0f || later <= 0f || (at - before) * (after - at) <= 0f)
            return 0f;
        float left = (at - before) / earlier;
        float right = (after - at) / later;
        return 2f * left * right / (left + right);
    }

    private static float Hermite(float from, float to, float slopeFrom, float slopeTo, float t)
    {
        float t2 = t * t;
        float t3 = t2 * t;
        return from * (2f * t3 - 3f * t2 + 1f)
            + to * (3f * t2 - 2f * t3)
            + slopeFrom * (t3 - 2f * t2 + t)
            + slopeTo * (t3 - t2);
    }
}
