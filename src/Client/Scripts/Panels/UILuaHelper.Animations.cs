using Engine;

// Animations and their events.
public static partial class UILuaHelper
{
    public static void PlayAnimation(EngineObject? obj, string state) => obj.Part<Animator>()?.Play(state);

    /// <summary>Plays the first clip from its start.</summary>
    public static void PlayDefaultAnimation(EngineObject? obj)
    {
        if (obj.Part<Animator>() is not { } animator || animator.Controller?.Clips.FirstOrDefault() is not { } clip)
            return;
        animator.Enabled = true;
        animator.Play(clip.Name);
    }

    public static void EnableAnimators(EngineObject? root, bool enabled)
    {
        foreach (Animator animator in root.Whole()?.GetComponentsInChildren<Animator>() ?? [])
            animator.Enabled = enabled;
    }

    public static void SetAnimationSpeed(EngineObject? obj, float speed) => obj.Part<Animator>()?.Speed = speed;

    /// <summary>
    /// Adds an event for the <see cref="AnimationEventListener"/> to all clips of an object. Other objects that play
    /// these clips get the event as well.
    /// </summary>
    /// <param name="eventName">Clips that have this event already aren't changed.</param>
    /// <param name="time">
    /// In seconds; below 0 for the clip's end. For a shorter clip and those after it, modulo its length.
    /// </param>
    public static void AddAnimationEvent(EngineObject? root, string eventName, float time)
    {
        if (root.Part<Animator>() is not { Controller: { } controller } animator)
            return;
        animator.Enabled = true;
        float moment = time;
        foreach (AnimationClip clip in controller.Clips)
        {
            if (clip.Events.Any(known => known.Text == eventName))
                continue;
            if (time < 0f)
                moment = clip.Length;
            else if (moment > clip.Length)
                moment = clip.Length > 0f ? moment % clip.Length : 0f;
            clip.AddEvent(nameof(AnimationEventListener.OnAnimationEvent), eventName, moment);
        }
        if (controller.Clips.Any())
            animator.SceneObject.GivePart<AnimationEventListener>();
    }

    /// <summary>Plays the first clip and calls back when it first comes to its end; at once where there is nothing to play.</summary>
    public static void ListenAnimationEventOnce(EngineObject? root, string eventName, Action? callback)
    {
        if (root.Whole() is not { } item)
            return;
        AddAnimationEvent(item, eventName, -1f);
        bool hasClips = item.GetComponent<Animator>()?.Controller?.Clips.Any() == true;
        if (!hasClips || item.GetComponent<AnimationEventListener>() is not { } listener)
        {
            Guard.Tell(callback);
            return;
        }
        listener.onEvent += Relay;
        PlayDefaultAnimation(item);

        void Relay(string name)
        {
            if (name != eventName)
                return;
            listener.onEvent -= Relay;
            Guard.Tell(callback);
        }
    }
}
