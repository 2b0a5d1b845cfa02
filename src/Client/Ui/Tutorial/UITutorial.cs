using Engine;

/// <summary>
/// What the scripts make lessons of. Every sign that they wait for comes as the event "TutorialEvent" with the name that
/// they gave it. Its child "Frame" holds the mask and the pointing fingers.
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

    /// <summary>Lets something that happens to an object raise an event from now on.</summary>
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

    /// <summary>Raises an event when a character enters one of some states for the first time.</summary>
    /// <param name="stateNames">With ";" between them.</param>
    public void ListenCharacterStateEventOnce(string characterName, string stateNames, string tutoEventID)
    {
        if (RoomStatic.GetCharacter(characterName) is not FightableCharacter character)
        {
            Log.Warning($"Cannot find fightable character : {characterName}");
            return;
        }
        string[] states = stateNames.Split(';');
        int life = character.SceneObject.Life;
        character.OnCurrentStateChangedEvent += OnChanged;

        void OnChanged(string state)
        {
            bool isOver = character.SceneObject.Life != life;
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
    /// <param name="maskTarget">What is left bright, where that isn't the target itself.</param>
    /// <param name="finger">The name of the pointing finger; empty for none.</param>
    /// <param name="eventCondition">What has to happen to the target so that it raises the event.</param>
    /// <param name="maskEventID">The event of a click on what is left bright.</param>
    /// <param name="disableWithTarget">Also closes the mask when the target is hidden.</param>
    /// <param name="pause">Stops the game meanwhile.</param>
    /// <param name="fullScreenClick">A click anywhere counts, and none reaches the target.</param>
    /// <param name="pointMaskTarget">Points at what is left bright.</param>
    /// <param name="mt">A <see cref="TutorialMask.MaskType"/>.</param>
    /// <param name="tipTarget">Where the tip stands.</param>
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
        // A condition that doesn't exist must leave nobody in the dark.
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
        fxPlane = UIUtils.PlaneAt(fxDepth);
        tutoRoot = Transform.Find("Frame");
        mask = tutoRoot?.SceneObject.GetComponentInChildren<TutorialMask>(includeInactive: true);
        mask?.Setup();
        Reset();
    }

    /// <summary>Only names count, where the framework would also take numbers and lists.</summary>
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
