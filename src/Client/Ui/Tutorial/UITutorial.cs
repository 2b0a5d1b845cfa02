using Engine;

/// <summary>
/// The scripts' functions for lessons. What lessons wait for is raised as the event "TutorialEvent", with the name that
/// the scripts chose. The child "Frame" holds the mask and the pointing fingers.
/// </summary>
public partial class UITutorial : Component
{
    private Transform? tutoRoot;
    private TutorialMask? mask;
    private Action? onMaskClosed;

    /// <summary>Hides everything that belongs to the tutorial.</summary>
    public void Reset()
    {
        if (tutoRoot == null)
            return;
        foreach (Transform part in tutoRoot)
            part.SceneObject.SetActive(false);
    }

    /// <summary>Makes a condition on an object raise a tutorial event.</summary>
    /// <param name="condition">The name of a <see cref="TutorialEventTrigger.Condition"/>.</param>
    public void AddEvent(string root, string pos, string condition, string eventID)
    {
        if (FindUIObject(root, pos) is { } item)
            item.GetOrAddComponent<TutorialEventTrigger>().AddTrigger(Parse(condition), eventID);
    }

    public void RemoveEvent(string root, string pos, string condition)
    {
        if (FindUIObject(root, pos) is { } item)
            item.GetComponent<TutorialEventTrigger>()?.RemoveTrigger(Parse(condition));
    }

    /// <summary>Raises a tutorial event once, when a character next enters one of these states.</summary>
    /// <param name="stateNames">Separated by ";".</param>
    public void ListenCharacterStateEventOnce(string characterName, string stateNames, string tutoEventID)
    {
        if (RoomStatic.GetCharacter(characterName) is not FightableCharacter character)
        {
            Log.Warning($"Cannot find fightable character : {characterName}");
            return;
        }
        string[] states = stateNames.Split(';');
        Remembered<FightableCharacter> watched = character;
        character.OnCurrentStateChangedEvent += OnChanged;

        void OnChanged(string state)
        {
            bool isOver = watched.OrNone() == null;
            if (!isOver && !states.Contains(state))
                return;
            character.OnCurrentStateChangedEvent -= OnChanged;
            if (!isOver)
                Messenger.Broadcast(MessengerEvents.TUTORIAL_EVENT, tutoEventID);
        }
    }

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public void ListenCharacterArmorBrokenOnce(string characterName, string tutoEventID) { }

    /// <summary>Darkens all but one widget and points at it, until <see cref="CloseMask"/>.</summary>
    /// <param name="maskTarget">The widget to leave bright, if it isn't the target itself.</param>
    /// <param name="finger">The name of the pointing finger; empty for none.</param>
    /// <param name="eventCondition">The condition on the target that raises <paramref name="eventID"/>.</param>
    /// <param name="maskEventID">The event that a click on the bright part raises.</param>
    /// <param name="disableWithTarget">Also closes the mask when the target is hidden.</param>
    /// <param name="pause">Stops the game meanwhile.</param>
    /// <param name="fullScreenClick">Whether a click anywhere counts. The target gets no clicks then.</param>
    /// <param name="pointMaskTarget">Whether to point at the bright widget instead of the target.</param>
    /// <param name="mt">A <see cref="TutorialMask.MaskType"/>.</param>
    /// <param name="tipTarget">The position of the tip.</param>
    public void ShowMask(
        Transform? target,
        Transform? maskTarget,
        string? finger,
        string? eventCondition,
        string? eventID,
        string? maskEventID,
        bool disableWithTarget,
        bool pause,
        bool fullScreenClick,
        bool pointMaskTarget,
        int mt,
        Transform? tipTarget
    )
    {
        if (!target.IsAlive() || !mask.IsAlive())
        {
            Log.Warning("Cannot show a tutorial mask without a target or without the mask itself.");
            return;
        }
        // Parsed first: an invalid condition throws, which mustn't happen when the screen is dark already.
        TutorialEventTrigger.Condition? condition = string.IsNullOrEmpty(eventID) ? null : Parse(eventCondition);
        if (target.GetComponent<Widget>() is { } widget)
            mask.Open(
                widget,
                maskTarget.OrNone()?.GetComponent<Widget>(),
                tipTarget,
                maskEventID ?? "",
                disableWithTarget,
                pause,
                fullScreenClick,
                mt
            );
        else
            Log.Warning($"Cannot find UIWidget from {target.SceneObject.Name} when show tutorial mask.");
        PointAt(pointMaskTarget ? maskTarget.OrNone() ?? target : target, finger);
        if (condition != null)
            Await(target.SceneObject, condition.Value, eventID!);
    }

    public void CloseMask()
    {
        mask.OrNone()?.Close();
        Action? actions = onMaskClosed;
        onMaskClosed = null;
        Guard.Tell(actions);
    }

    protected override void OnCreated()
    {
        tutoRoot = Transform.Find("Frame");
        mask = tutoRoot?.SceneObject.GetComponentInChildren<TutorialMask>(includeInactive: true);
        mask?.Setup();
        Reset();
    }

    /// <summary>Accepts names only; Enum.Parse would accept numbers and lists as well.</summary>
    private static TutorialEventTrigger.Condition Parse(string? condition)
    {
        int index = Array.IndexOf(Enum.GetNames<TutorialEventTrigger.Condition>(), condition);
        return index >= 0
            ? Enum.GetValues<TutorialEventTrigger.Condition>()[index]
            : throw new ArgumentException($"The tutorial knows no condition '{condition}'");
    }

    private void PointAt(Transform target, string? finger)
    {
        if (string.IsNullOrEmpty(finger) || tutoRoot!.Find(finger) is not { } pointer)
            return;
        pointer.SceneObject.SetActive(true);
        UIUtils.ReplayTween(pointer.SceneObject);
        pointer.SceneObject.GetOrAddComponent<Follower>().ResetTarget(target);
        onMaskClosed += () => pointer.OrNone()?.SceneObject.SetActive(false);
    }

    private void Await(SceneObject target, TutorialEventTrigger.Condition condition, string eventID)
    {
        var trigger = target.GetOrAddComponent<TutorialEventTrigger>();
        trigger.AddTrigger(condition, eventID);
        onMaskClosed += () => trigger.OrNone()?.RemoveTrigger(condition);
    }
}
