namespace Engine;

/// <summary>
/// Poses the bones below its object by the current motion, during a fade mixed with the previous one. Events of the
/// clips reach the object as messages.
/// </summary>
[FrameOrder(FrameOrder.Animation)]
public abstract class PosePlayer : Component
{
    private readonly List<AnimationEvent> passed = [];
    private Skeleton? skeleton;
    private IMotion? previous;
    private bool hasPose;
    private float fadeTime;
    private float fadeLength;

    private protected IMotion? Current { get; private set; }

    private protected bool IsFading => fadeTime < fadeLength;

    private protected bool Plays(IMotion motion) => (Current == motion || previous == motion) && !motion.IsOver;

    /// <summary>Fades to a motion. Shows it at once when no pose has been shown yet.</summary>
    private protected void Begin(IMotion next, float seconds)
    {
        bool fades = seconds > 0f && hasPose;
        IMotion? from = fades && !IsFading && next != Current ? Current : null;
        if (fades && from == null)
            skeleton!.Hold();
        if (Current != next && Current != from)
            Current?.Rewind();
        if (previous != next)
            previous?.Rewind();
        if (next.IsOver)
            next.Rewind();

        previous = from;
        Current = next;
        fadeTime = 0f;
        fadeLength = fades ? seconds : 0f;
    }

    /// <summary>Stops all motions; the bones keep their last pose.</summary>
    private protected void End()
    {
        Current?.Rewind();
        previous?.Rewind();
        Current = null;
        previous = null;
        fadeLength = 0f;
    }

    /// <summary>Stops one motion. If another is fading in over it, the fade goes on from the last pose.</summary>
    private protected void End(IMotion motion)
    {
        if (Current == motion)
        {
            End();
        }
        else if (previous == motion)
        {
            skeleton!.Hold();
            previous = null;
            motion.Rewind();
        }
    }

    /// <summary>Called each frame before time advances: may start another motion.</summary>
    private protected abstract void Choose();

    private protected virtual float MotionDelta => World.Clock.Delta;

    protected internal override void OnLateFrame()
    {
        Choose();
        if (Current == null)
            return;
        Advance();
        ShowPose();
        if (Current.IsOver && !IsFading)
            End();
        SendPassed();
    }

    /// <summary>Disabling the component pauses the motion; deactivating the object ends it.</summary>
    protected internal override void OnDisabled()
    {
        if (SceneObject.ActiveInHierarchy)
            return;
        End();
        hasPose = false;
    }

    private void Advance()
    {
        float delta = MotionDelta;
        previous?.Advance(delta, passed);
        Current!.Advance(delta, passed);
        fadeTime += World.Clock.Delta;
        if (IsFading)
            return;
        previous?.Rewind();
        previous = null;
    }

    private void ShowPose()
    {
        skeleton ??= new(Transform);
        skeleton.Clear();
        float share = IsFading ? fadeTime / fadeLength : 1f;
        if (previous != null)
            previous.AddTo(skeleton, 1f - share);
        else if (IsFading)
            skeleton.AddHeld(1f - share);
        Current!.AddTo(skeleton, share);
        skeleton.Show();
        hasPose = true;
    }

    // Sent after the pose: an event's handler sees the bones of this frame, and may start another motion.
    private void SendPassed()
    {
        for (int i = 0; i < passed.Count && !IsDestroyed; i++)
        {
            try
            {
                SceneObject.SendMessage(passed[i].Function, passed[i].Text);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{passed[i].Function} of {this}");
            }
        }
        passed.Clear();
    }
}
