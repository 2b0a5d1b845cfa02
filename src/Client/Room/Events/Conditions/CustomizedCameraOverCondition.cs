namespace EventHandler;

/// <summary>Holds from when a camera of its own has shown its scene.</summary>
public class CustomizedCameraOverCondition : BaseCondition
{
    private bool isOver;

    public override void Init() { }

    public override bool Evaluate() => isOver;

    protected override void OnCreated() => this.Listen(MessengerEvents.ON_CUSTOMIZED_CAMERA_OVER, () => isOver = true);
}
