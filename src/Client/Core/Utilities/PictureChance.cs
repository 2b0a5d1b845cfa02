using Engine;
using Lockstep.Math;

/// <summary>Random numbers for what only this client shows. The simulation's generator isn't touched.</summary>
public static class PictureChance
{
    private static readonly System.Random chance = new(1);

    /// <summary>From <paramref name="min"/> to below <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => chance.Next(min, Math.Max(min + 1, max));

    /// <inheritdoc cref="Range(int, int)"/>
    public static LFloat Range(LFloat min, LFloat max) => min + (LFloat)chance.NextSingle() * (max - min);

    /// <summary>A random horizontal direction.</summary>
    public static Vector3 Forward() => Quaternion.AngleAxis(360f * chance.NextSingle(), Vector3.Up) * Vector3.Forward;
}
