/*
 * Times two loads on the same machines: a plain update and a forced change of state. Run registers
 * a clip, begins the RoomClock, builds the machines with Make and hands Tick and Change to
 * Measure.Report through Times, which turns one run into a loop of as many calls as asked for. The
 * clip has to be in the world before Make looks it up, and both loads run between RoomClock.Begin
 * and End.
 */
using Engine;
using Lockstep;
using Vantrel;

/// <summary>
/// 60 state machines, as in a full arena. Goal: less than 0.05 ms for updating all of them, without allocations.
/// </summary>
public class StateMachineBenchmark : IBenchmark
{
    private const int Machines = 60;
    private const int States = 10;
    private const int Triggers = 30;

    public void Run()
    {
        using var world = new World();
        world.Assets.Add("clip", new AnimationClip("clip", 1f) { WrapMode = WrapMode.Loop });
        RoomClock.Begin();
        Vantrels[] machines = [.. Enumerable.Range(0, Machines).Select(_ => Make(world))];
        string what = $"{Machines} machines with {States} states and {Triggers} triggers each";
        Measure.Report($"{what}: a step", 2000, Times(() => Tick(machines)));
        Measure.Report($"{what}: all change state", 500, Times(() => Change(machines)));
        RoomClock.End();
    }

    /// <summary>
    /// A machine whose triggers are all checked in each update: a third of them belongs to the machine, the others to
    /// the current state.
    /// </summary>
    private static Vantrels Make(World world)
    {
        var figure = new SceneObject("Figure");
        figure.AddComponent<FightableCharacter>();
        figure.AddComponent<ClipPlayer>().AddClip(world.Assets.Find<AnimationClip>("clip")!, "clip");
        var animation = figure.AddComponent<AIAnimationState>();
        animation.name = "clip";
        animation.length = 1;

        var machine = figure.AddComponent<Vantrels>();
        // Set before the triggers are made, since MakeTrigger reads the last state.
        machine.states = [.. Enumerable.Range(0, States).Select(_ => figure.AddComponent<CharacterBaseState>())];
        BaseTrigger[] triggers = [.. Enumerable.Range(0, Triggers).Select(_ => MakeTrigger(machine))];
        // The first 10 of the 30 triggers go to the machine. The states share the other 20, so an
        // update meets 10 + 20 whichever state is current.
        machine.triggers = triggers[..(Triggers / 3)];
        foreach (BaseState state in machine.states)
        {
            state.animationStates = [animation];
            state.triggers = triggers[(Triggers / 3)..];
        }
        machine.initialState = machine.states[0];
        return machine;
    }

    private static TimerTrigger MakeTrigger(Vantrels machine)
    {
        var trigger = machine.SceneObject.AddComponent<TimerTrigger>();
        // Far too long to run out while measuring; a timer that fired would mix a change of state
        // into the plain step.
        trigger.duration = 1_000_000_000;
        trigger.transitionState = machine.states[^1];
        return trigger;
    }

    private static void Tick(Vantrels[] machines)
    {
        RoomClock.Advance();
        foreach (Vantrels machine in machines)
            machine.OnFixedUpdate();
    }

    /// <summary>
    /// The remainder keeps the argument between 0 and 9: an index of 10 gives 0, one of 3 stays 3.
    /// </summary>
    private static void Change(Vantrels[] machines)
    {
        foreach (Vantrels machine in machines)
            machine.ChangeActiveStateByIndex(machine.currentState!.stateIndex % States);
    }

    private static Action<int> Times(Action run) =>
        calls =>
        {
            for (int i = 0; i < calls; i++)
                run();
        };
}
