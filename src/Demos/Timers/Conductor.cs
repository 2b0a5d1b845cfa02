using Engine;

/// <summary>A demo of timers: calls the members of a ring one after another, and turns to each.</summary>
public class Conductor : Component
{
    // How fast the turn approaches the next member, per second.
    private const float TurnSpeed = 12f;

    private long timer;
    private int beats;

    /// <summary>Carries the index of the member whose turn it is.</summary>
    public string beatEvent = "OnBeat";

    /// <summary>Raised at the start of each round except the first.</summary>
    public string roundEvent = "OnRound";

    public int periodMs = 500;
    public int memberCount = 12;

    protected override void OnEnabled() => timer = TimeInfoManager.StartTimer(periodMs, Beat);

    protected override void OnDisabled() => TimeInfoManager.StopTimer(timer);

    protected override void OnFrame()
    {
        var target = Quaternion.Euler(new(0f, 360f * (beats - 1) / memberCount, 0f));
        float share = 1f - Mathf.Exp(-TurnSpeed * World.Clock.Delta);
        Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, target, share);
    }

    private void Beat()
    {
        int member = beats % memberCount;
        if (member == 0 && beats > 0)
            Messenger.Broadcast(roundEvent);
        Messenger.Broadcast(beatEvent, member);
        beats++;
    }
}
