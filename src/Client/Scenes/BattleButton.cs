using Engine;
using Lockstep;

/// <summary>A button on the screen, and the key that does the same, for one key of the battle.</summary>
public abstract class BattleButton : Component
{
    public BattleKeyType battleKey;
    public Key key;

    /// <summary>Covers the button while its move rests.</summary>
    public Sprite? mask;

    private bool isHeld;

    // A short tap counts too: it lasts until the simulation has seen it.
    private bool isPending;

    protected abstract InputManager? Inputs { get; }

    public void OnPress(bool pressed)
    {
        isHeld = pressed;
        isPending |= pressed;
    }

    protected override void OnFrame()
    {
        if (Inputs is not { } inputs)
            return;
        if (World.Input.IsPressed(key))
            OnPress(true);
        if (World.Input.IsReleased(key))
            OnPress(false);
        bool isDown = inputs.IsBattleKeyDown(battleKey);
        isPending &= !isDown;
        if (isDown != (isHeld || isPending))
            inputs.OnBattleKey(battleKey, inputs.GetBattleKeyState(!isDown));
        else if (inputs.IsBattleKeyUp(battleKey))
            inputs.OnBattleKey(battleKey, BattleKeyState.KeyNone); // The release has been seen; it means nothing later.
        mask?.FillAmount = FindRest();
    }

    /// <summary>How much of its rest the move has left.</summary>
    protected abstract float FindRest();
}
