using Engine;

/// <summary>Lets the camera follow somebody else with each press of a key.</summary>
public class NextTarget : Component
{
    private int shown;

    public Key key = Key.Space;
    public SceneObject[] targets = [];

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(key))
            GetComponent<FollowCamera>()!.target = targets[++shown % targets.Length];
    }
}
