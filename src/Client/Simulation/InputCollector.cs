using Lockstep.Math;

namespace Lockstep;

/// <summary>What the player on this machine does, from one tick to the next.</summary>
internal sealed class InputCollector
{
    // Only the end of a move ends a run, and an attack; of a skill it would cast it.
    private static readonly (BattleKeyType Key, BattleKeyState Idle)[] lastingKeys =
    [
        (BattleKeyType.Attack, BattleKeyState.KeyUp),
        (BattleKeyType.Move, BattleKeyState.KeyUp),
        (BattleKeyType.Skill, BattleKeyState.KeyNone),
    ];

    // The last input of each key that left, so that a repeated one stays behind.
    private readonly LockstepFrame sent = new();
    private readonly HeldReleases releases = new();
    private readonly HashSet<BattleKeyType> pressed = [];

    /// <summary>What has been collected; it counts while <see cref="LockstepFrame.bSend"/> is set.</summary>
    public LockstepFrame Frame { get; } = new();

    public void BeginStage(int playerID)
    {
        Frame.AddPlayerInput(playerID);
        // Who joins again asks again, since the last inputs may have got lost with the connection.
        sent.AddPlayerInput(playerID).inputs.Clear();
    }

    public void Clear()
    {
        Frame.Clear();
        Frame.bSend = false;
        sent.Clear();
        releases.Take();
    }

    /// <summary>Notes which keys are held, also while nothing can be sent.</summary>
    public void Note(BattleKeyType key, BattleKeyState state)
    {
        if (state == BattleKeyState.KeyDown)
            pressed.Add(key);
        else
            pressed.Remove(key);
    }

    /// <summary>Adds an input for a frame. What hasn't left yet moves on to it as well.</summary>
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

    /// <summary>An aim is used up by its skill, so that the next one may be the same.</summary>
    private bool IsKnown(LockstepInput input) =>
        input.key != BattleKeyType.SkillAxis
        && sent.GetSelfPlayer() is { } left
        && LockstepFrame.IsEquals(left.inputs, input);

    public void AddHeldReleases(int frameID)
    {
        foreach (LockstepInput release in releases.Take())
            Add(release, frameID);
    }

    /// <summary>After a time in which nothing counted, tells how the keys are now.</summary>
    public void AddPresentStates(int frameID)
    {
        sent.GetSelfPlayer()?.inputs.Clear();
        foreach ((BattleKeyType key, BattleKeyState idle) in lastingKeys)
            Add(new(key, pressed.Contains(key) ? BattleKeyState.KeyDown : idle, LVector3.zero), frameID);
    }

    /// <summary>The simulation has let go of all keys: none of them counts as sent any more.</summary>
    public void DropTaps()
    {
        sent.GetSelfPlayer()?.inputs.Clear();
        if (Frame.bSend)
            releases.Clear(Frame.GetInputs(0)!);
    }

    /// <summary>The collected inputs are on their way.</summary>
    public void MarkSent()
    {
        if (Frame.bSend)
            sent.UpdateInputs(Frame);
        Frame.bSend = false;
    }
}
