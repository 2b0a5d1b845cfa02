using Lockstep.Math;

namespace Lockstep;

// What the player on this machine does is collected until the next tick.
public partial class LockstepManager
{
    private readonly LockstepFrame curFrame = new();

    // The last input of each key that left, so that a repeated one stays behind.
    private readonly LockstepFrame oldFrame = new();

    /// <summary>Asks for an input of the own player in the next frame that can still take it.</summary>
    public void AddInput(BattleKeyType key, BattleKeyState state, LVector3 dir)
    {
        if (isReplay || !isStarted || this.state == State.ReplayCatchingUp)
            return;
        var input = new LockstepInput(key, state, dir);
        int target = NextOpenFrame();
        // What hasn't left yet moves on to a later frame together with the new input.
        if (!curFrame.bSend && curFrame.frameID != target)
        {
            if (oldFrame.GetSelfPlayer() is { } left && LockstepFrame.IsEquals(left.inputs, input))
                return;
            curFrame.ClearInputs(0);
        }
        LockstepFrame.UpdateInputs(curFrame.GetInputs(0)!, input);
        curFrame.frameID = target;
        curFrame.bSend = true;
    }

    /// <summary>A step that runs has taken its inputs, and others need time to get theirs.</summary>
    private int NextOpenFrame() => frameID + (curRunning ? 1 : 0) + (isLocalPlaying ? 0 : RoomStatic.mframeCount + 1);

    private void FlushInputs()
    {
        if (!isLocalPlaying)
            UploadInputs();
        else if (!isReplay || frames.Count == 0)
            MakeFrame();
    }

    private void MakeFrame()
    {
        LockstepFrame frame = curFrame.bSend ? curFrame : LockstepFrame.DefualtValue;
        frame.frameID = curFrame.frameID = frameID;
        frames.Enqueue(frame);
        oldFrame.UpdateInputs(curFrame);
        curFrame.bSend = false;
    }
}
