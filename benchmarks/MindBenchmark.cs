/*
 * Measures a crowd of robots and monsters in the Rivals scene, first in whole steps and then with
 * their state machines alone. Run fills the room, lets the fighters approach each other for 600
 * steps that aren't timed, and only then measures. Both measurements go on from the state that the
 * steps before them left.
 */
using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>The AI of 4 robots and 30 monsters. Goal: less than 0.1 ms per step, without allocations.</summary>
public class MindBenchmark : IBenchmark
{
    private const int Monsters = 30;
    private const int StepsToMeet = 600;

    public void Run()
    {
        using var world = new World();
        DataTable.ClearAll();
        ClientStart.Prepare(world);
        world.Assets.AddPacks(world.Paths.Content);
        world.LoadScene("Rivals");
        world.Step();
        var room = (RivalsRoom)Room.current!;
        room.monsters = 0;
        LockstepManager loop = LockstepManager.Instance!;
        while (room.GetFightableCharacters().Count < room.robots.Length + Monsters)
        {
            LuaManager.Instance!.CallFunction("Rivals.SendMonster");
            // Repeated in each round, as newcomers need it too: nobody may die, or the count would
            // not reach its goal.
            foreach (FightableCharacter fighter in room.GetFightableCharacters())
                fighter.globalInvicibleStatus = fighter.invincibleStatusMask = InvincibleStatusMask.Invincible;
            loop.DoUpdate(); // The next one waits until a gate is free.
        }
        // A copy, so that Think goes through the same fighters in each step.
        FightableCharacter[] fighters = [.. room.GetFightableCharacters()];
        Run(StepsToMeet, loop.DoUpdate);

        Measure.Report($"{fighters.Length} fighters: a step", 300, steps => Run(steps, loop.DoUpdate));
        Measure.Report($"{fighters.Length} fighters: their thoughts in a step", 300, steps => Run(steps, Think));
        loop.OnStageCompleted();

        void Think()
        {
            // Think runs without the loop, so it has to move the clock on itself.
            RoomClock.Advance();
            foreach (FightableCharacter fighter in fighters)
            {
                if (fighter.IsAlive() && fighter.SceneObject.ActiveInHierarchy)
                    fighter.fsm!.OnFixedUpdate();
            }
        }
    }

    private static void Run(int times, Action step)
    {
        for (int i = 0; i < times; i++)
            step();
    }
}
