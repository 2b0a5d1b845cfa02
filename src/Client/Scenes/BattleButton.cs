using Engine;
using Lockstep;

/// <summary>A button on the screen, and the key that does the same, for one key of the battle.</summary>
public abstract class BattleButton : Component
{
    public BattleKeyType battleKey;
    public Key key;

    /// <summary>Covers the button while its move rests.</summary>
    public Sprite? mask;

    protected abstract InputManager? Inputs { get; }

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
    protected abstract float FindRest();
}
