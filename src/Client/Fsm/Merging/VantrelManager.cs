using Engine;

/// <summary>
/// Builds a character's state machine from several templates: its own states, one exclusive AI and any number of
/// cooperated ones. Changes wait until all are loaded and <see cref="GoRefresh"/> was called; then one merge applies
/// them.
/// </summary>
public class VantrelManager : Component
{
    private readonly MergedClips clips = new();
    private Vantrels? ai;
    private AnimCurveManager? curveMgr;
    private FightableCharacter? fightableCharacter;
    private Action? onCompleted;
    private bool isDirty;
    private bool readyToRefresh;

    // True from the character's first spawn on.
    private bool wasBorn;

    /// <summary>The main AI. It provides the initial state, the animator's controller and the first curves.</summary>
    public AIDetail exclusiveAiDetail { get; } = new();

    /// <summary>The AIs beside the main one, in the order of the last merge, then as added.</summary>
    public List<AIDetail> cooperatedAiDetails { get; private set; } = [];

    /// <summary>A change waits for its merge.</summary>
    public bool isBuilding => isDirty;

    /// <summary>Finds the components that it works on; others may call it before this one is created.</summary>
    public void DoAwake()
    {
        clips.Player = AnimationBasedState.FindClipPlayer(SceneObject);
        ai = GetComponent<Vantrels>();
        curveMgr = GetComponent<AnimCurveManager>();
        fightableCharacter = GetComponent<FightableCharacter>();
    }

    /// <summary>Replaces the main AI. The callback comes after the merge.</summary>
    public void SetExclusiveAi(SceneObject? template, AnimOverrideInfo[]? overrides, Action? callback)
    {
        if (!IsUsable(template, "set exclusive", callback))
            return;
        if (exclusiveAiDetail.name != template!.Name)
        {
            exclusiveAiDetail.isGuest = wasBorn;
            exclusiveAiDetail.Initialize(SceneObject, template, isRandom: false, order: 0);
        }
        clips.Overrides = overrides ?? [];
        SetDirty(callback);
    }

    /// <summary>Adds an AI, once for each template. The callback comes after the merge.</summary>
    /// <param name="forAllLives">
    /// A pooled character keeps the AI; otherwise one that is added during a life is removed at its end.
    /// </param>
    public void AddCooperatedAi(
        SceneObject? template,
        bool randomState,
        int priority,
        Action? callback,
        bool forAllLives = false
    )
    {
        if (!IsUsable(template, "add cooperated", callback))
            return;
        if (!ContainsCooperatedAi(template!.Name))
        {
            var added = new AIDetail { isGuest = wasBorn && !forAllLives, isLate = wasBorn };
            cooperatedAiDetails.Add(added);
            added.Initialize(SceneObject, template, randomState, priority);
        }
        SetDirty(callback);
    }

    /// <summary>The callback comes after the merge, or at once when there is nothing to remove.</summary>
    public void RemoveCooperatedAi(SceneObject? template, Action? callback)
    {
        if (!template.IsAlive())
            Log.Warning("Cannot remove cooperated ai with a null ai object");
        if (template.IsAlive() && RemoveCooperatedAi(template.Name))
            SetDirty(callback);
        else
            Guard.Tell(callback);
    }

    public bool RemoveCooperatedAi(string name)
    {
        if (cooperatedAiDetails.Find(detail => detail.name == name) is not { } removed)
            return false;
        removed.Release();
        return cooperatedAiDetails.Remove(removed);
    }

    public bool ContainsCooperatedAi(string name) => cooperatedAiDetails.Exists(detail => detail.name == name);

    /// <summary>Requests a merge, which waits for <see cref="GoRefresh"/>.</summary>
    public void SetDirty(Action? callback)
    {
        isDirty = true;
        readyToRefresh = false;
        onCompleted += callback;
    }

    /// <summary>Releases the changes so far: they are merged at once if everything is loaded, else as soon as it is.</summary>
    public void GoRefresh()
    {
        readyToRefresh = isDirty;
        DoUpdate();
    }

    /// <summary>Runs one simulated step.</summary>
    public void DoUpdate()
    {
        if (!isDirty || !readyToRefresh || !IsAllDetailReady())
            return;
        // Changes that the merge or the callbacks request wait for the next merge.
        isDirty = readyToRefresh = false;
        Action? callbacks = onCompleted;
        onCompleted = null;
        Refresh();
        Guard.Tell(callbacks);
    }

    public bool IsAllDetailReady() =>
        IsReady(exclusiveAiDetail) && cooperatedAiDetails.TrueForAll(static detail => IsReady(detail));

    /// <summary>Orders states by name, for lists that people read. The merge has an order of its own.</summary>
    public int StateCompare(BaseState a, BaseState b) => string.CompareOrdinal(a.name, b.name);

    protected override void OnCreated() => DoAwake();

    /// <summary>
    /// The pool has restored the states and clips that the character was created with. AIs that were added later for
    /// all lives, and states drawn at random, are merged into them again.
    /// </summary>
    public void BeginLife()
    {
        wasBorn = true;
        cooperatedAiDetails.ForEach(static detail => detail.ChooseState());
        if (cooperatedAiDetails.Exists(static detail => detail.isLate || detail.randomState))
            Refresh();
        else
            MergeCurves();
    }

    public void EndLife()
    {
        if (exclusiveAiDetail.isGuest)
            exclusiveAiDetail.Release();
        exclusiveAiDetail.isGuest = false;
        foreach (AIDetail guest in cooperatedAiDetails.FindAll(static detail => detail.isGuest))
            RemoveCooperatedAi(guest.name);
        // Who waits for an AI in this life has no business in the next one. What is still loading for all lives is merged
        // there.
        onCompleted = null;
        isDirty = readyToRefresh = isDirty && !IsAllDetailReady();
    }

    private static bool IsReady(AIDetail detail) => !detail.isValid || detail.isReady;

    /// <summary>An unusable template is logged, and the callback runs at once.</summary>
    private static bool IsUsable(SceneObject? template, string what, Action? callback)
    {
        if (!template.IsAlive())
            Log.Warning($"Cannot {what} ai with a null ai object");
        else if (AIDetail.FindFault(template) is { } fault)
            Log.Warning($"Cannot {what} ai [{template.Name}]: {fault}");
        else
            return true;
        Guard.Tell(callback);
        return false;
    }

    /// <summary>
    /// Rebuilds the machine. If names are equal, the first state wins, but the last clip and the last curve.
    /// </summary>
    private void Refresh()
    {
        if (!clips.Player.IsAlive() || !ai.IsAlive())
            return;
        clips.TakeBack();
        cooperatedAiDetails = [.. cooperatedAiDetails.Where(static detail => detail.isValid).Order()];
        MergeCurves();
        string startName = ai.initialState.OrNone()?.name ?? "";
        var states = new List<BaseState>();
        ai.statesObject.OrNone()?.GetComponents(states);

        if (exclusiveAiDetail.isValid)
        {
            startName = exclusiveAiDetail.initialStateName;
            IntegrateAI(exclusiveAiDetail, states);
            TakeController(exclusiveAiDetail);
        }
        cooperatedAiDetails.ForEach(detail => IntegrateAI(detail, states));

        ai.states = [.. states];
        BaseState? start = ai.GetStateByName(startName) ?? ai.GetStateByIndex(0);
        // The former initial state may have been destroyed with its AI.
        if (!ai.InitStated || !ai.initialState.IsAlive())
            ai.initialState = start;
        if (ai.InitStated)
            ai.ChangeActiveState(start, null);
    }

    private void MergeCurves()
    {
        if (!curveMgr.IsAlive())
            return;
        curveMgr.ReturnToOwnCurves();
        if (exclusiveAiDetail.animCurve is { } main)
            curveMgr.ResetCurveData(main);
        foreach (AIDetail detail in cooperatedAiDetails)
        {
            if (detail.animCurve is { } more)
                curveMgr.MergeCurveData(more);
        }
    }

    private void IntegrateAI(AIDetail detail, List<BaseState> states)
    {
        foreach (ClipState animState in detail.animStates)
            clips.Add(animState);
        foreach (BaseState state in detail.states)
        {
            BaseState? first = Vantrels.FindState(states, state.name);
            if (first == null)
                states.Add(state);
            detail.LeadTriggersTo(first ?? state);
        }
    }

    private void TakeController(AIDetail detail)
    {
        if (
            fightableCharacter?.GetComponent<Animator>() is { } own
            && detail.GetAIAnimator()?.Controller is { } controller
        )
            own.Controller = controller;
    }
}
