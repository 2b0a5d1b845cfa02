using Engine;
using Lockstep;

/// <summary>A button on the screen, and the key that does the same, for a move of the figure in training.</summary>
public class TrainingButton : Component
{
    public BattleKeyType battleKey;
    public Key key;
    public TrainingRoom? room;

    /// <summary>The state whose rest the mask shows.</summary>
    public string stateName = "";
    public Vantrels? machine;

    /// <summary>Covers the button while its move rests.</summary>
    public Sprite? mask;

    private InputManager? Inputs => room?.Inputs;

    public void OnPress(bool pressed) => Inputs?.OnBattleKey(battleKey, Inputs.GetBattleKeyState(pressed));

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(key))
            OnPress(true);
        if (World.Input.IsReleased(key))
            OnPress(false);
        else if (Inputs?.IsBattleKeyUp(battleKey) == true)
            Inputs.OnBattleKey(battleKey, BattleKeyState.KeyNone); // The release has been seen; it means nothing later.
        mask?.FillAmount = FindRest();
    }

    /// <summary>How much of its rest the move has left.</summary>
    private float FindRest() =>
        machine?.GetStateByName(stateName) is CooldownBaseState { cooldownable: true } state
            ? Mathf.Clamp01((state.targetTime - LockstepManager.Time).ToFloat() / state.cooldownTime.ToFloat())
            : 0f;
}
