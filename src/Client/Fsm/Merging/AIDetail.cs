using Engine;

/// <summary>An AI template that was loaded for one character, taken apart for merging.</summary>
public class AIDetail : IComparable<AIDetail>
{
    private readonly List<string> triggerTransStates = [];
    private readonly List<BaseTrigger> triggers = [];
    private BaseState[] choices = [];

    /// <summary>The name of the AI's template.</summary>
    public string name { get; private set; } = "";

    /// <summary>Where the machine begins, if this is the main AI.</summary>
    public string initialStateName { get; private set; } = "";

    public TextAsset? animCurve { get; private set; }
    public IReadOnlyList<ClipState> animStates { get; private set; } = [];
    public List<BaseState> states { get; } = [];

    /// <summary>Takes one of the template's states by chance instead of all.</summary>
    public bool randomState { get; private set; }

    /// <summary>How important the AI is; the highest comes first.</summary>
    public int priority { get; private set; }

    /// <summary>The character's own copy of the template. Its states run in the character's machine.</summary>
    public SceneObject? aiObj { get; private set; }

    public bool isReady { get; private set; }

    /// <summary>The AI is removed at the end of the character's present life.</summary>
    internal bool isGuest { get; set; }

    /// <summary>The AI was added after the character's first spawn.</summary>
    internal bool isLate { get; init; }

    public bool isValid => aiObj.IsAlive();

    /// <summary>What makes a template unfit to be merged, with the place; null for a good one.</summary>
    public static string? FindFault(SceneObject template)
    {
        if (template.GetComponent<Vantrels>() is { } machine)
        {
            if (!machine.statesObject.IsAlive())
                return "Vantrels.statesObject is not set";
            if (
                machine.statesObject.GetComponents<BaseState>().FirstOrDefault(state => state.name == "") is
                { } nameless
            )
                return $"a state of type {nameless.GetType()} has no name";
        }
        return template.GetComponent<AnimCurveLoader>()?.animCurve is { } curves && !AnimCurveManager.CanRead(curves)
            ? $"AnimCurveLoader.animCurve [{curves}] holds no curves"
            : null;
    }

    public void Initialize(SceneObject owner, SceneObject template, bool isRandom, int order)
    {
        Release();
        name = template.Name;
        randomState = isRandom;
        priority = order;
        // The copy is active at first, so that its states run their OnCreated.
        aiObj = template.Copy();
        aiObj.IsGuest = isGuest;
        aiObj.Transform.SetParent(owner.Transform, keepWorldPose: false);
        aiObj.SetActive(false);
        if (!isGuest)
            aiObj.StayWithPooled();

        SceneObject loading = aiObj;
        if (owner.GetComponent<Player>() is { } player && aiObj.GetComponent<PlayerAnimationLoader>() is { } loader)
            loader.Load(player.playerData.careerID, () => OnReady(loading));
        else
            OnReady(loading);
    }

    /// <summary>Called when the animations of a copy are loaded. The copy may have been replaced meanwhile.</summary>
    private void OnReady(SceneObject loaded)
    {
        if (!isValid || loaded != aiObj)
            return;
        animCurve = aiObj!.GetComponent<AnimCurveLoader>()?.animCurve;
        animStates = aiObj.GetComponent<ClipPlayer>()?.States ?? [];
        if (aiObj.GetComponent<Vantrels>() is { } machine)
            Collect(machine);
        isReady = true;
        // A pooled character that is still being created, or is in its pool, draws at its next spawn.
        if (aiObj.Transform.Parent!.SceneObject is { IsSettingUp: false, IsResting: false })
            ChooseState();
    }

    public void Release()
    {
        if (isValid && isLate)
            aiObj!.LeavePooled(); // A new character doesn't have it either.
        else if (isValid)
            aiObj!.Destroy();
        aiObj = null;
        name = "";
        animCurve = null;
        animStates = [];
        states.Clear();
        choices = [];
        triggers.Clear();
        triggerTransStates.Clear();
        isReady = false;
    }

    public Animator? GetAIAnimator() => aiObj?.GetComponent<Animator>();

    public int CompareTo(AIDetail? other) => other == null ? -1 : other.priority.CompareTo(priority);

    /// <summary>
    /// Draws the state to use if <see cref="randomState"/> is set, anew in each life of a pooled character.
    /// </summary>
    internal void ChooseState()
    {
        if (choices.Length == 0)
            return;
        states.Clear();
        states.Add(choices[SimulationRandom.Range(0, choices.Length)]);
    }

    /// <summary>Redirects all triggers that led to a state of the same name to this state.</summary>
    internal void LeadTriggersTo(BaseState state)
    {
        for (int i = 0; i < triggers.Count; i++)
        {
            if (triggerTransStates[i] == state.name)
                triggers[i].transitionState = state;
        }
    }

    private void Collect(Vantrels machine)
    {
        if (machine.initialState.IsAlive())
            initialStateName = machine.initialState.name;
        BaseState[] found = machine.statesObject!.GetComponents<BaseState>();
        if (randomState)
            choices = found;
        else
            Array.ForEach(found, AddState);
        triggers.AddRange(machine.statesObject.GetComponents<BaseTrigger>());
        triggerTransStates.AddRange(triggers.Select(trigger => trigger.transitionState.OrNone()?.name ?? ""));
    }

    private void AddState(BaseState state)
    {
        if (Vantrels.FindState(states, state.name) == null)
            states.Add(state);
        else
            Log.Warning($"Duplicated state name [{state.name}] in AI prefab [{name}]");
    }
}
