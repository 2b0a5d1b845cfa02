using Engine;

/// <summary>Marks what fades with its panel.</summary>
public class UIFadeAnimationTag : Component
{
    [Unread]
    public bool indecisive;
}
