/*
 * Checks that exceptions in listeners and callbacks don't alter the simulation. Fight runs a state
 * machine for 1000 ticks, with or without failing listeners, and returns the events heard, the
 * random draws, the seed and the machine's dump as a text; equal texts mean an equal course. The
 * events come from TellingState, which broadcasts one in its Init.
 */
using Lockstep;

/// <summary>Event listeners of panels and scripts that throw exceptions during a fight.</summary>
public class FightListenerTests : FsmTest
{
    private const string Event = "OnTalk";

    public FightListenerTests() => Messenger.Cleanup();

    [Fact]
    public void Whoever_fails_the_fight_goes_on_as_without_him()
    {
        string quiet = Fight(isDisturbed: false);
        Assert.Empty(Logged);
        Assert.Equal(quiet, Fight(isDisturbed: true));
        Assert.NotEmpty(Logged);
    }

    private string Fight(bool isDisturbed)
    {
        Messenger.Cleanup();
        // Both fights must start with the same random numbers, since plusOrMinusDuration makes the
        // time of a state change depend on them.
        SimulationRandom.Reset();
        Vantrels machine = MakeFigure(
            """
            "TellingState Idle": { "name": "Idle", "triggers": [".:go"] }, "TellingState Run": { "name": "Run", "triggers": [".:stop"] },
            "TimerTrigger go": { "duration": 0.5, "plusOrMinusDuration": 0.4, "transitionState": ".:Run" },
            "TimerTrigger stop": { "duration": 0.3, "transitionState": ".:Idle" }
            """
        );
        if (isDisturbed)
        {
            Messenger.AddListener(Event, () => throw new InvalidOperationException("a panel of another kind"));
            Messenger.AddListener<int>(Event, _ => throw new InvalidOperationException("broken panel"));
            Messenger.AddListener<string>(Event, _ => { });
            machine.onStateChanged = (_, _) => throw new InvalidOperationException("broken script");
        }
        int heard = 0;
        // This listener is added last, so it hears an event only if the failing ones before it
        // don't stop the broadcast.
        Messenger.AddListener<int>(Event, _ => heard++);
        Tick(machine, times: 1000);
        var dump = new System.Text.StringBuilder($"{heard} {SimulationRandom.Draws} {SimulationRandom.Seed} ");
        machine.DumpBuffer(dump);
        return dump.ToString();
    }

    [Fact]
    public void A_failing_answer_leaves_the_value_as_it_was()
    {
        Func<int, int> shields = damage => damage - 3;
        shields += _ => throw new InvalidOperationException("broken shield");
        shields += damage => damage * 2;
        // 10 - 3 gives 7, the broken shield leaves it at 7, and 7 * 2 gives 14.
        Assert.Equal(14, Engine.Guard.Ask(shields, 10, static (shield, damage) => shield(damage)));
    }

    public class TellingState : NotedState
    {
        public override void Init(Vantrels machine, InitParam? param)
        {
            base.Init(machine, param);
            Messenger.Broadcast(Event, 1);
        }
    }
}
