/// <summary>Does nothing at all, until a trigger leads on.</summary>
public class PlaceholderState : GameObjectBaseState;
