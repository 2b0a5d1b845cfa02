// What tools and other rooms may ask of a machine; the game itself doesn't.
public partial class Vantrels
{
    private float damageMultiplier = 1f;

    /// <summary>The first state of exactly that type.</summary>
    public BaseState? GetState(Type type) => Array.Find(states, state => state.GetType() == type);

    public BaseState[] GetStates(Type type) => Array.FindAll(states, state => state.GetType() == type);

    public BaseState[] GetAllStates() => states;

    public void ReplaceStateAtIndex(BaseState newState, int index) => states[index] = newState;

    /// <summary>Stores a number for other rooms. It doesn't affect damage.</summary>
    public virtual void SetDamageMultiplier(float multiplier) => damageMultiplier = multiplier;

    public virtual float GetDamageMultiplier() => damageMultiplier;
}
