/*
 * Measures two searches of Targeting over the same list: one from a position and a distance, one
 * that also takes the searcher's facing and the limits in info. Make places the fighters in a
 * grid, and the local functions repeat a search as often as Measure.Report asks.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The search for an opponent, which every fighter does in each step. It must not allocate.</summary>
public class TargetingBenchmark : IBenchmark
{
    private const int Fighters = 40;

    public void Run()
    {
        using var world = new World();
        List<FightableCharacter> characters = [.. Enumerable.Range(0, Fighters).Select(Make)];
        var info = new AutoLockInfo
        {
            lockInAngle = 60,
            lockInDistance = 20,
            lockingPreference = LockingPreference.Angle,
        };
        // Made after the list and not part of it. The number -1 puts it at (-3, 0, 0), 3 away from
        // number 0.
        FightableCharacter self = Make(-1);
        string what = $"one of {Fighters} characters";
        Measure.Report($"{what}: the closest", 100_000, FindClosest);
        Measure.Report($"{what}: the one to turn to", 100_000, FindOpponent);

        void FindClosest(int calls)
        {
            for (int i = 0; i < calls; i++)
                Targeting.FindCharacter(characters, self.transform3D.position, 20);
        }

        void FindOpponent(int calls)
        {
            for (int i = 0; i < calls; i++)
                Targeting.FindOpponentToLock(characters, self, self.transform3D.forward, info);
        }
    }

    private static FightableCharacter Make(int number)
    {
        var figure = new SceneObject($"Figure {number}");
        // Seven to a row, 3 apart. The division by 7 drops the remainder, so number 9 stands at
        // (6, 0, 3).
        figure.Transform.Position = new(number % 7 * 3f, 0f, number / 7 * 3f);
        figure.AddComponent<KvColliderProxy>().allColliderInfos = [new() { radius = 0.5f }];
        return figure.AddComponent<FightableCharacter>();
    }
}
