using System.Reflection;
using System.Runtime.Loader;
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// One of several clients in this process. A client keeps much in static fields, so each of these has the game's
/// assemblies to itself.
/// </summary>
public sealed class OtherClient : AssemblyLoadContext
{
    private static readonly string[] own = ["Engine", "Lockstep", "LuaMachine", "Client", "Demos", "Play.Tests"];

    /// <summary>
    /// Joins a relay's battle. Each step of the enumerator runs a frame and returns the number of the last simulated
    /// one.
    /// </summary>
    public IEnumerator<int> Join(string address, string folder, int seed) =>
        (IEnumerator<int>)
            LoadFromAssemblyName(typeof(OtherClient).Assembly.GetName())
                .GetType(nameof(OtherClient))!
                .GetMethod(nameof(Play))!
                .Invoke(null, [address, folder, seed])!;

    public static IEnumerator<int> Play(string address, string folder, int seed)
    {
        using var world = new World { Paths = GamePaths.Usual with { Personal = folder } };
        ClientStart.Prepare(world);
        Demos.AddTo(world);
        ClientStart.OpenPacks(world);
        SharedKickRoom.Open(world, address);
        LockstepManager loop = world.FindFirst<LockstepManager>()!;
        loop.dumpObjs = true;
        var random = new System.Random(seed);
        while (true)
        {
            PressAnything(world.Input, random);
            loop.AddInput(
                BattleKeyType.SkillAxis,
                BattleKeyState.KeyNone,
                new(random.Next(-5, 5), 0, random.Next(-5, 5))
            );
            world.Step(0.05f);
            yield return loop.frameID;
        }
    }

    protected override Assembly? Load(AssemblyName assemblyName) =>
        own.Contains(assemblyName.Name)
            ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, $"{assemblyName.Name}.dll"))
            : null;

    private static void PressAnything(Input input, System.Random random)
    {
        Key key = random.GetItems([Key.W, Key.A, Key.S, Key.D, Key.Space], 1)[0];
        if (random.Next(10) < 4)
            input.Press(key);
        else
            input.Release(key);
    }
}
