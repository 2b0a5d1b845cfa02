using Engine;
using Lockstep;

/// <summary>A button for a move of the training figure, which a key can press as well.</summary>
public class TrainingButton : Component
{
    public BattleKeyType battleKey;
    public Key key;
    public TrainingRoom? room;

    /// <summary>The state whose cooldown the mask shows.</summary>
    public string stateName = "";
    public Vantrels? machine;

    /// <summary>Covers the button during the cooldown.</summary>
    public Sprite? mask;

    private bool isKeyDown;

    private InputManager? Inputs => room?.Inputs;

    public void OnPress(bool pressed) => Inputs?.OnBattleKey(battleKey, Inputs.GetBattleKeyState(pressed));

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(key) && World.Ui.LeavesKeysTo(SceneObject))
            OnPress(isKeyDown = true);
        if (World.Input.IsReleased(key) && isKeyDown)
            OnPress(isKeyDown = false);
        else if (Inputs?.IsBattleKeyUp(battleKey) == true)
            Inputs.OnBattleKey(battleKey, BattleKeyState.KeyNone); // The release was processed.
        mask?.FillAmount = FindRest();
    }

    /// <summary>The remaining share of the cooldown.</summary>
    private float FindRest() =>
        machine?.GetStateByName(stateName) is CooldownBaseState { cooldownable: true } state
            ? Mathf.Clamp01((state.targetTime - LockstepManager.Time).ToFloat() / state.cooldownTime.ToFloat())
            : 0f;
}
