using Engine;
using Lockstep;

/// <summary>A button on the screen, and the key that does the same, for one key of the battle.</summary>
public class TrainingButton : Component
{
    public TrainingRoom? room;
    public BattleKeyType battleKey;
    public Key key;

    /// <summary>The state whose rest the mask shows.</summary>
    public string stateName = "";
    public Vantrels? machine;
    public Sprite? mask;

    private bool isHeld;

    // A short tap counts too: it lasts until the simulation has seen it.
    private bool isPending;

    public void OnPress(bool pressed)
    {
        isHeld = pressed;
        isPending |= pressed;
    }

    protected override void OnFrame()
    {
        InputManager inputs = room!.Inputs;
        if (World.Input.IsPressed(key))
            OnPress(true);
        if (World.Input.IsReleased(key))
            OnPress(false);
        bool isDown = inputs.IsBattleKeyDown(battleKey);
        isPending &= !isDown;
        if (isDown != (isHeld || isPending))
            inputs.OnBattleKey(battleKey, inputs.GetBattleKeyState(!isDown));
        mask?.FillAmount = FindRest();
    }

    private float FindRest() =>
        machine?.GetStateByName(stateName) is CooldownBaseState { cooldownable: true } state
            ? Mathf.Clamp01((state.targetTime - LockstepManager.Time).ToFloat() / state.cooldownTime.ToFloat())
            : 0f;
}
