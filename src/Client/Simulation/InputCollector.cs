using Lockstep.Math;

namespace Lockstep;

/// <summary>Collects the inputs of the player on this machine between two ticks.</summary>
internal sealed class InputCollector
{
    // The states sent for keys that aren't pressed. KeyUp ends a run or an attack, but would cast a skill.
    private static readonly (BattleKeyType Key, BattleKeyState Idle)[] lastingKeys =
    [
        (BattleKeyType.Attack, BattleKeyState.KeyUp),
        (BattleKeyType.Move, BattleKeyState.KeyUp),
        (BattleKeyType.Skill, BattleKeyState.KeyNone),
    ];

    // The last sent input of each key. An input equal to it isn't sent again.
    private readonly LockstepFrame sent = new();
    private readonly HeldReleases releases = new();
    private readonly HashSet<BattleKeyType> pressed = [];

    /// <summary>The collected inputs; valid while <see cref="LockstepFrame.bSend"/> is set.</summary>
    public LockstepFrame Frame { get; } = new();

    public void BeginStage(int playerID)
    {
        Frame.AddPlayerInput(playerID);
        // After a reconnection all inputs are sent again, since the last ones may have been lost.
        sent.AddPlayerInput(playerID).inputs.Clear();
    }

    public void Clear()
    {
        Frame.Clear();
        Frame.bSend = false;
        sent.Clear();
        releases.Take();
    }

    /// <summary>Records which keys are held, even while nothing can be sent.</summary>
    public void Note(BattleKeyType key, BattleKeyState state)
    {
        if (state == BattleKeyState.KeyDown)
            pressed.Add(key);
        else
            pressed.Remove(key);
    }

    /// <summary>Adds an input for a frame. Inputs that haven't been sent yet are moved to that frame.</summary>
    public void Add(LockstepInput input, int frameID)
    {
        if (!Frame.bSend)
        {
            if (IsKnown(input))
                return;
            Frame.ClearInputs(0);
        }
        releases.Add(Frame.GetInputs(0)!, input);
        Frame.frameID = frameID;
        Frame.bSend = true;
    }

    /// <summary>Whether an input was just sent. Aims never count, since each skill uses up its own.</summary>
    private bool IsKnown(LockstepInput input) =>
        input.key != BattleKeyType.SkillAxis
        && sent.GetSelfPlayer() is { } left
        && LockstepFrame.IsEquals(left.inputs, input);

    public void AddHeldReleases(int frameID)
    {
        foreach (LockstepInput release in releases.Take())
            Add(release, frameID);
    }

    /// <summary>Sends the current states of the keys, after a time in which inputs were ignored.</summary>
    public void AddPresentStates(int frameID)
    {
        sent.GetSelfPlayer()?.inputs.Clear();
        foreach ((BattleKeyType key, BattleKeyState idle) in lastingKeys)
            Add(new(key, pressed.Contains(key) ? BattleKeyState.KeyDown : idle, LVector3.zero), frameID);
    }

    /// <summary>Called when the simulation has released all keys. Removes unsent taps.</summary>
    public void DropTaps()
    {
        sent.GetSelfPlayer()?.inputs.Clear();
        if (Frame.bSend)
            releases.Clear(Frame.GetInputs(0)!);
    }

    /// <summary>Called when the collected inputs have been sent.</summary>
    public void MarkSent()
    {
        if (Frame.bSend)
            sent.UpdateInputs(Frame);
        Frame.bSend = false;
    }
}
