using Engine;

/// <summary>
/// A simulated object that has the same network id on all clients. Its state machine runs while the object is out of
/// its pool.
/// </summary>
public class NetObject : GameplayObject, ISyncedCharacter
{
    public int m_networkID;

    public event SyncedCharacterEventOnCurrentStateChanged? OnCurrentStateChangedEvent;

    public int networkID
    {
        get => m_networkID;
        set => m_networkID = value;
    }

    public Transform cachedTransform => Transform;

    string ISyncedCharacter.name => SceneObject.Name;

    /// <summary>True while the object's states are still loading, so that missing ones aren't logged.</summary>
    public virtual bool isBuilding => false;

    /// <summary>Lets the machine run, from its initial state on.</summary>
    public void StartAI()
    {
        fsm?.SetActive(true);
        fsm?.ChangeActiveState(fsm.initialState, null);
    }

    public BaseState? GetCurrentState() => fsm?.currentState;

    /// <summary>Empty before the first state.</summary>
    public string GetCurrentStateName() => fsm?.currentState?.name ?? "";

    /// <summary>Empty before the second state.</summary>
    public string GetPreviousStateName() => fsm?.previousState?.name ?? "";

    public BaseState? GetStateByName(string stateName) => fsm?.GetStateByName(stateName);

    public void ChangeActiveState(BaseState? state) => ForceChangeState(state, null);

    /// <summary>False when there is no such state, which is logged unless <paramref name="nullable"/> allows it.</summary>
    public bool ChangeStateByName(string stateName, bool nullable = false)
    {
        bool isKnown = ForceChangeStateByName(stateName, null);
        if (!isKnown && !nullable && !isBuilding)
            Log.Warning($"Cannot find state [{stateName}] on character [{SceneObject.Name}].");
        return isKnown;
    }

    /// <summary>False when there is no such state.</summary>
    public bool ForceChangeStateByName(string stateName, BaseState.InitParam? param)
    {
        if (fsm?.GetStateByName(stateName) is not { } state)
            return false;
        fsm.ChangeActiveState(state, param);
        return true;
    }

    public void ForceChangeState(BaseState? newState, BaseState.InitParam? param) =>
        fsm?.ChangeActiveState(newState, param);

    /// <summary>Sets the machine's initial state, and can enter it at once if the machine runs already.</summary>
    public void SetInitialStateName(string stateName, bool forceToInitialState)
    {
        if (fsm == null)
            return;
        fsm.initialState = fsm.GetStateByName(stateName);
        if (forceToInitialState && fsm.InitStated)
            fsm.ChangeActiveState(fsm.initialState, null);
    }

    /// <summary>Plays the first animation of a state without entering the state.</summary>
    public void SetInitialAnimation(BaseState state)
    {
        if (
            state.animationStates is [{ } first, ..]
            && GetComponent<ClipPlayer>() is { } player
            && player.GetClip(first.name) is { } clip
        )
        {
            player.Clip = clip;
            player.Play();
        }
    }

    public override void Dump(JsonObject s)
    {
        s["id"] = networkID;
        base.Dump(s);
    }

    public override void OnSpawned(SpawnPool pool)
    {
        base.OnSpawned(pool);
        EnableRender(true);
        EnableCollider(true);
        StartAI();
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        fsm?.stateChangeHandler = ChangeStateHandler;
        ClearFXs();
    }

    /// <summary>Asked before each change of state, see <see cref="Vantrels.StateChangeHandler"/>.</summary>
    protected virtual bool ChangeStateHandler(BaseState? current, BaseState requested, out BaseState? final)
    {
        final = null;
        return false;
    }

    /// <summary>Called after each change of state.</summary>
    protected virtual void OnStateChanged(BaseState newState, BaseState? previousState) =>
        Guard.Tell(OnCurrentStateChangedEvent, newState.name, static (tell, name) => tell(name));

    protected override void OnCreated()
    {
        base.OnCreated();
        fsm?.stateChangeHandler = ChangeStateHandler;
        fsm?.onStateChanged += OnStateChanged;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        fsm?.onStateChanged -= OnStateChanged;
    }
}
